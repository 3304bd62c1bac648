/*
 * Shows a unit's HP as a share of its base HP, and previews what an attack or heal would make of
 * it. Three sliders share the work: green for what remains, yellow and blue for the part lost or
 * gained. Setup and Reset bracket the time with one unit, so that a pooled bar carries nothing
 * over to the next.
 */
#include "battle/view/hud/UnitHPBar.h"

#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

COMPONENT(UnitHPBar, sliderGreen, sliderBlue, sliderYellow, labelText)

Ref<UnitHPBar> UnitHPBar::Create(Object& parent) {
  const auto bar = GetOrAddComponent<UnitHPBar>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/Unit HP Bar", &parent));
  bar->Init();
  return bar;
}

void UnitHPBar::Init() {
  sliderBlue->value = sliderYellow->value = 0;
  sliderGreen->value = 1;
  labelText->text = "";
  labelText->object().setActive(false);
}

void UnitHPBar::Setup(Unit& unit) {
  constexpr engine::Color ownFill{0.36f, 0.88f, 0.54f, 1}, enemyFill{1, 0.36f, 0.29f, 1};
  link(unit);
  if (sliderGreen->foreground)
    sliderGreen->foreground->color = unit.side == Common::Side::Enemy ? enemyFill : ownFill;
  BattleEvent::unitHPChangeEvent.add(this, &UnitHPBar::OnUnitHPChanged);
  UpdateHPDisplay();
}

void UnitHPBar::Reset() {
  BattleEvent::unitHPChangeEvent.remove(this, &UnitHPBar::OnUnitHPChanged);
  unlink();
  Init();
}

void UnitHPBar::Show(bool isShow, bool needUpdate) {
  // Returns before the update as well: a dead unit's bar is neither shown nor refreshed.
  if (isShow && linkedUnit && linkedUnit->isDead) return;
  show(isShow);
  if (needUpdate) UpdateHPDisplay();
}

namespace {
float partOf(int32_t hp, const Unit& unit) {
  // The divisor is at least 1, so a base HP of 0 does not divide by zero.
  return static_cast<float>(hp) / static_cast<float>(std::max(1, unit.unitInfo->baseHp));
}
}  // namespace

void UnitHPBar::UpdateHPDisplay() {
  if (linkedUnit) sliderGreen->value = partOf(linkedUnit->curHP, *linkedUnit);
}

void UnitHPBar::ShowHPChangePreview(bool isHeal, bool isArea, int32_t damage, int32_t hitRate) {
  if (!linkedUnit) return;
  // With 600 of 1000 HP, a heal of 300 puts blue at 0.9 behind green at 0.6; an attack of 200 puts
  // yellow at 0.6 and green at 0.4. An attack of 700 stops at 0.
  const int32_t after = std::max(linkedUnit->curHP + (isHeal ? damage : -damage), 0);
  const float ratio = partOf(after, *linkedUnit);
  if (isHeal) {
    sliderBlue->value = ratio;
    labelText->text = std::to_string(damage);
  } else {
    // Yellow takes over green's value before green shrinks. Green must still stand at the current
    // HP here, or the lost part comes out too short.
    sliderYellow->value = *sliderGreen->value;
    sliderGreen->value = ratio;
    labelText->text = std::to_string(hitRate) + "%";
  }
  // The hit rate of an attack on a single target is written but not switched on here.
  if (isHeal || isArea) labelText->object().setActive(true);
}

void UnitHPBar::HideHPChangePreview() {
  sliderBlue->value = sliderYellow->value = 0;
  labelText->object().setActive(false);
  // Brings green back from the unit's real HP, as an attack preview has lowered it.
  UpdateHPDisplay();
}

void UnitHPBar::OnUnitHPChanged(Unit& unit, int32_t) {
  if (linkedUnit == &unit) UpdateHPDisplay();
}
