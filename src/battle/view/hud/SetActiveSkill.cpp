/*
 * Fills a row of skill icons for one side and slides it in and out. SetSkills has to come before
 * Show, as Show and Hide do nothing while activeNum is 0. The icons are shown when the slide in
 * has ended, and the object is switched off when the slide out has.
 */
#include "battle/view/hud/SetActiveSkill.h"

#include "assets/SoundDefine.h"
#include "battle/view/hud/ActiveSkillIcon.h"
#include "battle/view/hud/controls.h"
#include "battle/view/ownerStyle.h"
#include "engine/ui/Sprite.h"
#include "ui/widgets/SlideSet.h"

COMPONENT(SetActiveSkill, setContent, trIcons, spriteText, spriteTextBG, isAttacker)

void SetActiveSkill::onCreated() {
  iconList = ActiveSkillIcon::CreateRow(*trIcons, isAttacker);
  // The opposite signs make the two sides mirror each other.
  tweener = SlideSet::from(object(), {setContent}, {isAttacker ? -1.5f : 1.5f, 0});
  tweener->ended.add(this, &SetActiveSkill::OnTweenFinished);
  Reset();
}

void SetActiveSkill::SetSkills(const std::vector<int32_t>& skillIDs, Common::Owner owner) {
  Reset();
  // Skills beyond the length of the row are dropped: five skills on three icons give 3.
  activeNum = std::min(iconList.size(), skillIDs.size());
  for (size_t i = 0; i < activeNum; ++i) iconList[i]->Setup(skillIDs[i], owner);
  // None does not reach ownerStyle and takes the default colour.
  const engine::Color color = owner == Common::Owner::None ? engine::Color() : ownerStyle(owner).color;
  for (const auto& sprite : {spriteText, spriteTextBG}) sprite->color = color;
}

void SetActiveSkill::Reset() {
  activeNum = 0;
  for (const auto& icon : iconList) icon->Reset();
  tweener->put(false);
  object().setActive(false);
}

void SetActiveSkill::Show() {
  if (activeNum == 0) return;
  object().setActive(true);
  tweener->slide(true);
  controls::playSound(SoundDefine::SE_SKILL_ACTIVE);
}

void SetActiveSkill::Hide() {
  if (activeNum > 0) tweener->slide(false);
}

void SetActiveSkill::OnTweenFinished(bool isIn) {
  if (!isIn) return object().setActive(false);
  for (size_t i = 0; i < activeNum; ++i) iconList[i]->Show();
}
