// The turns of a battle: who acts when, and what comes between two turns.
//
// The way of one action, in which each calls or leads to the next:
//   ActivityUnit          the next unit of the order has the turn, and the camera goes to it
//   OnCameraEvent         the camera is there: the unit is selected, and the player or its AI decides
//   Unit::ConfirmAction   it stays or has moved; or FightManager::UnitConfirmFight, and the fight is played
//   Unit::ActionComplete  tells the battle, then lets skills and statuses have their say
//   unitCompleted         takes the action off the order
//   goOn                  after the drops: ActiveNextAction, for the next unit or the turn's end
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/units/Unit.h"
#include "battle/view/banners/StartTurnEffect.h"
#include "battle/view/hud/UnitInfoPanel.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Debug.h"

int32_t BattleBase::CompareOrder(const ActionOrder& a, const ActionOrder& b) {
  if (a.speed != b.speed) return a.speed > b.speed ? -1 : 1;
  return a.unitUID == b.unitUID ? 0 : a.unitUID < b.unitUID ? -1 : 1;
}

BattleBase::Orders BattleBase::GatherActions() { return {}; }

BattleBase::Orders BattleMain::GatherActions() {
  Orders orders;
  for (const auto& [uid, unit] : unitMap) {
    if (!unit || unit->isActed || unit->IsDead()) continue;
    int32_t index = 0;
    for (const auto& [key, speed] : unit->actionsSpeed)
      orders.push_back(make<ActionOrder>({.key = key, .unitUID = uid, .speed = speed, .index = index++}));
  }
  std::stable_sort(orders.begin(), orders.end(),
                   [](const auto& a, const auto& b) { return CompareOrder(*a, *b) < 0; });
  return orders;
}

void BattleBase::OrderAction() {
  actions.RealClear();
  actions.AddRange(GatherActions());
  BattleEvent::FireActionOrderedEvent();
}

void BattleBase::removeOrders(const Unit& unit) {
  const auto isItsOwn = [&](const Ptr<ActionOrder>& order) { return order->unitUID == unit.uid; };
  for (const auto& order : actions.visible())
    if (isItsOwn(order)) BattleEvent::FireActionRemovedEvent(order->key);
  actions.RemoveAll(isItsOwn);
}

void BattleMain::StartTurn(const Orders* orders) {
  ChangeBattleState(BattleState::TurnStart, false);
  BattleBase::StartTurn(orders);
}

void BattleBase::StartTurn(const Orders* orders) {
  if (orders) prepareUnits(true);  // their turn has begun already, and a lost battle may go on
  if (EndGame()) return;
  if (orders && !orders->empty()) {
    actions.Clear();
    actions.AddRange(*orders);
  } else {
    OrderAction();
  }
  if (!orders) beginTurn();

  if (!orders && turnNum == 1) return StartUpTurn();
  StartTurnEffect::ShowEffect(turnNum, whileAlive([this] { OnStartTurnEffectFinished(); }));
  BattleEvent::FireTurnStartedEvent(turnNum);
}

void BattleBase::beginTurn() { prepareUnits(false); }
void BattleBase::prepareUnits(bool isLoad) {
  for (const auto& unit : units())
    if (unit) unit->Prepare(isLoad);
}

void BattleBase::OnStartTurnEffectFinished() {}
void BattleMain::OnStartTurnEffectFinished() { ActivityUnit(false); }

void BattleMain::ActivityUnit(bool needNotify) {
  Debug::Log("ActivityUnit needNotify = ", needNotify);
  if (battleState == BattleState::BattleEnd) return;
  if (actions.Count() > 0) {
    ChangeBattleState(BattleState::OrderUnit, false);
    // Those who have left the field since the order was made are passed over.
    while (actions.Count() > 0 && !GetUnit(actions[0]->unitUID)) actions.RemoveAt(0);
  }
  if (actions.Count() == 0) {
    if (!EndGame()) EndTurn();
    return;
  }
  activeUnit = GetUnit(actions[0]->unitUID);
  if (selectedUnit) DeselectUnit();  // it acts when it is selected, and could be so since its last action
  activeUnit->Activity();
  BattleEvent::FireActiveActionEvent();
  LookAtUnit(*activeUnit, true, false);
  UnitInfoPanel::instance->SetupInfo(activeUnit);
  showTutorial();
}

void BattleMain::ActiveNextAction() {
  if (EndGame() || battleState == BattleState::BattleEnd) return;
  allowInput = false;
  waitForNext = false;
  if (actions.Count() == 0)
    EndTurn();
  else
    ActivityUnit(true);
}

void BattleMain::EndTurn() {
  ChangeBattleState(BattleState::TurnEnd, false);
  BattleBase::EndTurn();
}

void BattleBase::EndTurn() {
  for (const auto& unit : units())
    if (unit) ModelCombiner::SwitchUnitToNormal(*unit);
  finishTurn();
  run(DelayStartTurn());
}

void BattleBase::finishTurn() {
  ++turnNum;
  for (const auto& unit : units())
    if (unit) unit->Reset();
  BattleEvent::FireTurnEndedEvent();
}

Task BattleBase::DelayStartTurn() {
  co_await engine::seconds(0.3f);
  if (reinforce())
    PlaceUnit(true);
  else
    StartTurn(nullptr);
}

void BattleMain::ReorderAction(Unit& unit) {
  const auto place = [this](const std::string& key) {
    return actions.FindIndex([&](const Ptr<ActionOrder>& order) { return order->key == key; });
  };
  std::vector<int32_t> former;
  for (const auto& [key, speed] : unit.actionsSpeed) {
    const int32_t index = former.emplace_back(place(key));
    if (index < 0) continue;
    Ptr<ActionOrder> order = actions[index];
    actions.RemoveAt(index);
    order->speed = speed;
    actions.Insert(0, order);
  }
  actions.Sort([](const auto& a, const auto& b) { return CompareOrder(*a, *b); });
  for (size_t i = 0; i < former.size(); ++i) {
    const std::string& key = unit.actionsSpeed[i].Key;
    const int32_t index = place(key);
    if (index >= 0 && former[i] >= 0 && index != former[i]) BattleEvent::FireActionReorderedEvent(key, index);
  }
}
