/*
 * Feeds both combatants' displays and damage totals from the fight's events. The start of fight
 * mode fills them, a strike shows them, and a cut-in or the end of fight mode hides them. The
 * flags kept by Setup decide whether the defender's side takes part, so Setup must come before
 * Show and Hide.
 */
#include "battle/view/hud/AttackDetailPanel.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/SetCombatant.h"
#include "battle/view/hud/TotalDamageNum.h"

COMPONENT(AttackDetailPanel, setAttack, setDefend, setAtkDamage, setDefDamage)

void AttackDetailPanel::onCreated() {
  OnePerScene::onCreated();
  BattleEvent::HurtNumShowEvent.add(this, &AttackDetailPanel::OnHurtNumShow);
  BattleEvent::startFightModeEvent.add(this, [this] {
    const FightManager& fight = *FightManager::instance;
    // The first situation supplies the numbers, so the map must not be empty here.
    Setup(fight.isArea, fight.isHeal, *fight.situationMap.begin()->second);
  });
  BattleEvent::strikeStartedEvent.add(this, [this](bool, bool isUltimate) { Show(isUltimate); });
  for (auto* event : {&BattleEvent::cutInStartedEvent, &BattleEvent::endFightModeEvent})
    event->add(this, &AttackDetailPanel::Hide);
}

void AttackDetailPanel::Setup(bool area, bool heal, const FightSituation& fight) {
  // This also clears the defender's side, which an area attack or a heal does not fill again
  // below.
  Reset();
  isArea = area;
  isHeal = heal;
  attacker = fight.atk;
  setAttack->Setup(*fight.atk, area, heal,
                   {.predicted = {fight.atkPreditDamage, fight.atkPreditHit},
                    .final = {fight.atkFinalDamage, fight.atkHit}},
                   fight.atkActiveSkillIDs);
  if (area || heal) return;
  setDefend->Setup(
      *fight.def, false, false,
      {.predicted = {fight.defCounter ? fight.defPreditDamage : SetCombatant::NO_DAMAGE, fight.defPreditHit},
       .final = {fight.defFinalDamage, fight.defHit}},
      fight.defActiveSkillIDs);
}

void AttackDetailPanel::Show(bool isUltimate) {
  setAttack->Show(isUltimate);
  if (!isArea && !isHeal) setDefend->Show(isUltimate);
}

void AttackDetailPanel::Hide() {
  setAttack->Hide();
  if (!isArea && !isHeal) setDefend->Hide();
}

void AttackDetailPanel::Reset() {
  isArea = isHeal = false;
  attacker = nullptr;
  for (const auto& side : {setAttack, setDefend}) side->Reset();
  for (const auto& total : {setAtkDamage, setDefDamage}) total->Reset();
}

// What shows over the attacker was dealt by the defender.
void AttackDetailPanel::OnHurtNumShow(Unit& owner, int32_t amount) {
  // A heal on a single unit adds to no total, while an area heal counts for the attacker.
  if (isHeal && !isArea) return;
  // In an area fight every amount goes to the attacker's total, whoever it shows over.
  const bool isCounter = !isArea && attacker == &owner;
  (isCounter ? setDefDamage : setAtkDamage)->AddDamage(amount);
}
