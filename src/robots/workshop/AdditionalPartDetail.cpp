/*
 * Fills the details of a part: the shared base shows its figures, then captions and skills are
 * added here.
 */
#include "robots/workshop/AdditionalPartDetail.h"

#include "pilots/SkillGrid.h"
#include "ui/widgets/captions.h"
#include "wire/master/parts.h"

COMPONENT(AdditionalPartDetail, gridObject, hpLabel, posLabel, affordLabel, mobileLabel, compLabel, moveLabel,
          apLabel, aeLabel, csfLabel, hpCaption, posCaption, landCaption, nationCaption, costCaption,
          affordCaption, mobileCaption, compCaption, moveCaption, apCaption, aeCaption, csCaption)

void AdditionalPartDetail::setup(const RobotPartsDSData& part, int32_t level) {
  showFigures(part, level);
  caption(affordCaption, "[20260A]");
  // A template may lack these three captions, so each is tested first.
  if (landCaption) caption(landCaption, "[20266B]");
  if (nationCaption) caption(nationCaption, "[20266C]");
  if (costCaption) caption(costCaption, "[20266A]");
  SkillGrid skills;
  skills.grid = gridObject;
  // Without this, skills from an earlier setup would stay beside the new ones.
  skills.clear();
  for (const int32_t id : {part.Skill01ID, part.Skill02ID, part.Skill03ID}) skills.add(id);
}
