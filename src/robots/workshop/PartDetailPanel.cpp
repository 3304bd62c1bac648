/*
 * Fills the catalogue page of a part from `partData`, which must be set before `init` runs. The
 * shared figures come first, at level 1, and the page then adds its own captions, marks, skills
 * and icon.
 */
#include "robots/workshop/PartDetailPanel.h"

#include "core/sprites.h"
#include "pilots/SkillGrid.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/formulas.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"

COMPONENT(PartDetailPanel, BackButton, nameLabel, rankSprite, mainIcon, gridObject, landSprite, nationLabel,
          nationCaption, landCaption, costLabel, hpLabel, posLabel, affordLabel, mobileLabel, compLabel,
          moveLabel, apLabel, aeLabel, csfLabel, hpCaption, posCaption, affordCaption, mobileCaption,
          compCaption, moveCaption, apCaption, aeCaption, csCaption, init)

void PartDetailPanel::init() {
  // Set before the check below, because `HidePanel` closes whatever `instance` holds.
  instance = this;
  if (!partData) return HidePanel();
  const RobotPartsDSData& row = *partData;
  // Must come before the load is written below: it puts the bare number into `affordLabel`, which
  // the worded text then replaces.
  showFigures(row, 1);
  caption(landCaption, "[20258]");
  caption(nationCaption, "[20259]");
  caption(affordCaption, "[20260]");
  constexpr std::array loads{"[10166]", "[10166]", "[10167]", "[10168]"};  // by the robots that carry so much
  // The category is the index: 0 and 1 share a text, 2 takes "[10167]" and 3 "[10168]". Any other
  // value makes `at` throw.
  caption(affordLabel, loads.at(static_cast<size_t>(Common::GetRobotCategory(row.WeaponLoad))),
          row.WeaponLoad);
  writeOn(nameLabel, row.Name);
  writeOn(costLabel, std::to_string(row.Cost));
  caption(nationLabel, engine::formatText("[N{0:0000}]", row.Country));
  showSprite(rankSprite, spriteOf(Common::RareText, row.Rare));
  showSprite(landSprite, Common::GetRobotLandformIcon(row.Landform));
  SkillGrid skills;
  skills.grid = gridObject;
  skills.clear();
  for (const int32_t id : {row.Skill01ID, row.Skill02ID, row.Skill03ID}) skills.add(id);
  mainIcon->SetIcon(GiftRelatedStaticFunc::Robot_Part, row.ID, 1, false, false);
  ScreenManager::instance()->HideLoading(0);
}
