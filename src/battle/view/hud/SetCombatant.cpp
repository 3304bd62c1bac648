/*
 * Shows one side of a fight: its owner's style, its pilot, its skills, and the predicted damage
 * and hit rate, which then run to their final values. Setup clears and fills it, Show slides it
 * in, and the end of that slide calls UpdateDetail, which shows the icons and starts the count
 * that onStep carries out. While a unit is linked, its unitHurtEvent makes the mask flash. Hide
 * slides it out, and the object is then switched off.
 */
#include "battle/view/hud/SetCombatant.h"

#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/hud/ActiveSkillIcon.h"
#include "battle/view/ownerStyle.h"
#include "battle/view/pilotPicture.h"
#include "engine/core/Engine.h"
#include "engine/tween/motions.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "ui/widgets/SlideSet.h"
#include "wire/master/pilots.h"

#include <cmath>

COMPONENT(SetCombatant, setContent, spriteText, spriteDamageBG, spriteDamageText, spriteHitRate,
          spriteFramework, setDamage, setPilot, labelDamage, labelHitRate, texturePilot, textureMask,
          trPilotTexture, trSkills, isAttacker)

void SetCombatant::onCreated() {
  iconList = ActiveSkillIcon::CreateRow(*trSkills, isAttacker);
  tweener = SlideSet::from(object(), {setContent}, {isAttacker ? -1.0f : 1.0f, 0});
  tweener->ended.add(this, &SetCombatant::OnTweenFinished);
  BattleEvent::unitHurtEvent.add(this, &SetCombatant::OnUnitHurt);
  Reset();
}

void SetCombatant::Reset() {
  activeNum = 0;
  for (const auto& icon : iconList) icon->Reset();
  tweener->put(false);
  // A flash may still be running and would go on changing the alpha that is set next.
  engine::stopMotions(textureMask->object());
  textureMask->setAlpha(0);
  isUpdated = false;
  updateTime = 0;
  setDamage->setActive(false);
  linkedUnit = nullptr;
  object().setActive(false);
}

void SetCombatant::Setup(Unit& u, bool isArea, bool isHeal, Course numbers,
                         const std::vector<int32_t>& skillIDs) {
  // Comes first, since it would otherwise wipe the link and the icons that are set below.
  Reset();
  linkedUnit = &u;
  course = numbers;
  labelDamage->text = std::to_string(course.predicted.damage);
  labelHitRate->text = std::to_string(course.predicted.hitRate) + "%";
  activeNum = std::min(iconList.size(), skillIDs.size());
  for (size_t i = 0; i < activeNum; ++i) iconList[i]->Setup(skillIDs[i], u.owner);
  UpdateOwner(u);
  UpdatePilotTexture(u);
  // The damage is left out for area attacks and when the prediction is NO_DAMAGE.
  setDamage->setActive(course.predicted.damage != NO_DAMAGE && !isArea);
  spriteText->object().setActive(!isHeal);
}

void SetCombatant::UpdateOwner(const Unit& u) {
  const OwnerStyle& style = ownerStyle(u.owner);
  spriteText->color = style.color;
  spriteDamageBG->sprite = style.damageBar;
  spriteDamageText->sprite = style.damageCaption;
  spriteHitRate->sprite = style.hitRate;
  spriteFramework->sprite = style.pilotFrame;
}

void SetCombatant::UpdatePilotTexture(const Unit& u) {
  const Ptr<PilotDSData> p = u.unitInfo->pilotData;
  const auto portrait = p ? BattleResourceManager::GetPilotImage(p->ID) : nullptr;
  texturePilot->object().setActive(portrait != nullptr);
  setPortrait(*texturePilot, portrait);
  // Without pilot data the portrait is already switched off, and its scale and position stay as
  // they were.
  if (!p) return;
  // The two ratios plus 1 count in ten-thousandths: 7999 and 2000 give a scale of 1.
  const float k = static_cast<float>(p->ScalingRatio + p->ScalingRatio2 + 1) / 10000;
  trPilotTexture->setLocalScale({k, k, 1});
  // Mind the signs: XaxisSet is subtracted, while the other three are added.
  trPilotTexture->setLocalPosition({p->XaxisSet2 - p->XaxisSet, p->YaxisSet + p->YaxisSet2, 1});
}

void SetCombatant::Show(bool isUltimate) {
  object().setActive(true);
  setPilot->setActive(!isUltimate);
  tweener->slide(true);
}

void SetCombatant::Hide() { tweener->slide(false); }

void SetCombatant::OnTweenFinished(bool isIn) {
  if (isIn)
    UpdateDetail();
  else
    object().setActive(false);
}

void SetCombatant::UpdateDetail() {
  // Only Reset clears the flag, so sliding in again after the same Setup does not repeat the
  // count.
  if (std::exchange(isUpdated, true)) return;
  for (size_t i = 0; i < activeNum; ++i) iconList[i]->Show();
  const auto& [from, to] = course;
  if (from.damage != to.damage || from.hitRate != to.hitRate) updateTime = UPDATE_DURATION;
}

void SetCombatant::onStep() {
  if (updateTime <= 0) return;
  // Held at 0, so the last step has a share of exactly 1 and writes the final values.
  updateTime = std::max(0.0f, updateTime - engine::Engine::get().clock.delta());
  labelDamage->text = std::to_string(UpdateValue(course.predicted.damage, course.final.damage));
  labelHitRate->text = std::to_string(UpdateValue(course.predicted.hitRate, course.final.hitRate)) + "%";
}

// Goes from curNum to newNum by the share of time that has passed. floor rounds down in both
// directions: halfway from 100 to 51 it gives 100 - 25 = 75, and halfway from 51 to 100 it gives
// 51 + 24 = 75.
int32_t SetCombatant::UpdateValue(int32_t curNum, int32_t newNum) const {
  const float share = 1 - updateTime / UPDATE_DURATION;
  return curNum + static_cast<int32_t>(std::floor(static_cast<float>(newNum - curNum) * share));
}

void SetCombatant::OnUnitHurt(Unit& unit) {
  // The event tells of other units too; after Reset the link is null and no unit matches.
  if (linkedUnit != &unit) return;
  const Ref<Object> mask = &textureMask->object();
  constexpr float seconds = 0.2f;
  // The mask rises to half its alpha in 0.2 seconds and the end handler takes it back to 0 in
  // another 0.2.
  engine::fadeTo(mask, 0.5f, {.seconds = seconds, .ease = engine::Ease::linear, .end = [mask] {
                                engine::fadeTo(mask, 0, {.seconds = seconds, .ease = engine::Ease::linear});
                              }});
}
