/*
 * Shows a panel with the values of one weapon. Both Show methods look for the weapon's row first
 * and do nothing without it; then they place the panel and leave the texts and the fade-in to
 * InitVal. Hide plays the same tween backwards, and the handler for its end switches the object
 * off.
 */
#include "robots/garage/UnitWeaponDetail.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UiRoot.h"
#include "pilots/SkillIcon.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(UnitWeaponDetail, labelIndex, labelName, labelPower, labelHit, labelRange, labelAmmo, labelCounter,
          labelWeaponType, labelDamageType, spriteDamageType, spriteWeaponType, skillIcons, tweener)

namespace {

Ptr<WeaponDSData> rowOf(const Ptr<WeaponInstance>& weapon) {
  return weapon ? DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, weapon->weaponID)
                : nullptr;
}

}  // namespace

void UnitWeaponDetail::onFirstActive() {
  tweener->finished.add(this, [this] {
    // The tween also finishes after fading in, so only the backward end may switch the panel off.
    if (tweener->direction() < 0) object().setActive(false);
  });
  const auto own = component<engine::Panel>();
  // The walk starts at the panel itself, which lifts it by one. With depth 2 under panels of 10
  // and 4 it becomes 3, then 11, and stays there.
  for (const Object* above = &object(); above; above = above->parent())  // it lies over them all
    if (const auto* panel = above->existing<engine::Panel>(); panel && panel->depth >= own->depth)
      own->depth = panel->depth + 1;
}

void UnitWeaponDetail::Show(int64_t idx, int32_t pos) {
  const auto weapon = DataManager::instance()->GetWeaponInsList().first(&WeaponInstance::UID, idx);
  if (!rowOf(weapon)) return;
  // Each slot lies 90 lower: slot 0 at 390, slot 2 at 210, where the label reads "03".
  object().setLocalPosition({10, static_cast<float>(390 - 90 * pos), 0});
  labelIndex->text = engine::formatText("{0:00}", pos + 1);
  InitVal(*weapon);
}

void UnitWeaponDetail::Show(const Ptr<WeaponInstance>& WI, engine::Vec3 pos) {
  if (!rowOf(WI)) return;
  object().setLocalPosition(pos + engine::Vec3(0, 60, 0));
  // Needs the position set above, as it corrects from where the panel stands.
  stayOnScreen();
  labelIndex->text = "";
  InitVal(*WI);
}

// Over the outermost buttons it moves inwards.
void UnitWeaponDetail::stayOnScreen() {
  const auto root = componentInParents<engine::UiRoot>();
  const auto ground = componentInChildren<engine::Sprite>(true);
  if (!root || !ground) return;
  // How far the middle of the panel may lie from the middle of the screen. With a root of 1280 and
  // a ground of 400 that is 440, so a panel at 500 moves by -60.
  const float room = (root->size().x - static_cast<float>(*ground->width)) / 2;
  const float x = root->object().toLocal(object().position()).x;
  object().setLocalPosition(object().localPosition() + engine::Vec3(std::clamp(x, -room, room) - x, 0, 0));
}

void UnitWeaponDetail::InitVal(const WeaponInstance& WI) {
  // Not checked for null, because both Show methods have done so.
  const auto row = rowOf(make(WI));
  object().setActive(true);
  tweener->playForward();
  // Level 1 gives the base: 100 with 5 a level is 115 at level 4. With three attacks the power
  // then reads "115x3"; a single attack gets no multiplier.
  const auto grown = [k = WI.LV - 1](int32_t base, int32_t up) { return std::to_string(base + up * k); };
  const auto named = [](const char* key, int32_t number) {
    return Localize::Get(engine::formatText(key, number));
  };
  labelName->text = std::string(row->Name);
  labelPower->text =
      grown(row->Attack, row->AttackUP) + (row->AttackTime > 1 ? "x" + std::to_string(row->AttackTime) : "");
  labelHit->text = grown(row->Hit, row->HitUP);
  labelRange->text = std::to_string(row->MinRange) + " - " + std::to_string(row->MaxRange);
  labelAmmo->text = row->Time >= 1 ? std::to_string(row->Time) : "------";
  labelCounter->text = row->Squelch == 1 ? "O" : "X";
  labelDamageType->text = named("[ET{0:0000}]", row->Type01);
  labelWeaponType->text = named("[WC{0:0000}]", row->BigGroup);
  SkillIcon::showAll(skillIcons, {row->IconID, row->IconID2, row->IconID3});
}

void UnitWeaponDetail::Hide() { tweener->playReverse(); }
