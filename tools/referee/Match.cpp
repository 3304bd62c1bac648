/*
 * Carries a recorded battle on and writes down what happens in it. `Match` fills the data store,
 * starts a `RefereedBattle` and steps the engine until it runs; `goOn` then starts turns and lets
 * units act until a player's unit is due, whose order goes through `obey`. Both ways of acting end
 * in `act`, which appends a step to the last turn in `told`. `changes` points to the list that
 * status events are written to at the moment, and is null when none are wanted.
 */
#include "tools/referee/Match.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/recorded.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "data/store/DataManager.h"
#include "devserver/ruling.h"
#include "tools/referee/steps.h"
#include "wire/codec.h"
#include "wire/codec/ErrorCode.h"
#include "wire/player/account.h"

#include <stdexcept>

using Common::Side;

// From here on statuses keep their own time, as they do in quests; clients are told of it.
void RefereedBattle::PreBattle() {
  // Comes before the events are hooked up, so what statuses do during the rebuilding reaches
  // neither handler.
  RebuildBattle();
  isCatchingUp = true;
  for (const auto& unit : units()) unit->isSyncBattle = false;
  BattleEvent::unitStatusAffectEvent.add(this, &RefereedBattle::noteAffect);
  BattleEvent::statusCompletedEvent.add(this, &RefereedBattle::noteEnd);
}

void RefereedBattle::noteAffect(Unit& unit, Status&, int32_t change) {
  if (changes && change != 0)
    changes->push_back(
        make<BattleStatusChange>({.battleUnitID = static_cast<uint8_t>(unit.uid), .finalHpChanges = change}));
}

void RefereedBattle::noteEnd(Unit& unit, Status& status) {
  constexpr uint8_t afterTheFight = 2;
  if (!changes) return;
  const auto change = changes->emplace_back(make<BattleStatusChange>(
      {.status_ID_remove = {status.ID()}, .battleUnitID = static_cast<uint8_t>(unit.uid)}));
  // `change` shares its object with the list, so the flag still reaches the entry.
  if (status.Time() == Common::StatusTime::Fight_Many_Base) change->hitFlags = {afterTheFight};
}

bool RefereedBattle::isOver() {
  const auto isLeft = [this](Side side) {
    return std::ranges::any_of(units(),
                               [=](const auto& unit) { return !unit->IsDead() && unit->side == side; });
  };
  // A limit of 0 means none. Otherwise the last turn is played to its end: with a limit of 20,
  // time is up once 20 turns are told and nobody is due. The player's side is tested first, so if
  // both sides are dead the result is 2.
  const bool isTooLate = longest > 0 && std::ssize(told) >= longest && !due();
  if (!isLeft(Side::Player) || isTooLate)
    result = 2;
  else if (!isLeft(Side::Enemy))
    result = 1;
  return result != 0;
}

// Units that died before their action are skipped, not removed.
Ref<Unit> RefereedBattle::due() const {
  for (const auto& order : actions.visible())
    if (const Ref<Unit> unit = GetUnit(order->unitUID); unit && !unit->IsDead()) return unit;
  return nullptr;
}

// With `playsOut` the player's units act by themselves too, so it runs to the end.
void RefereedBattle::goOn(bool playsOut) {
  while (!isOver()) {
    const Ref<Unit> unit = due();
    if (!unit)
      startNextTurn();
    else if (unit->CanControl() && !playsOut)
      return;
    else
      actFreely(*unit);
  }
}

void RefereedBattle::startNextTurn() {
  const auto next = make<BattleTurnInfo>({.turn = static_cast<uint8_t>(told.size() + 1)});
  // Whatever statuses do while the old turn finishes is told as part of the new one.
  changes = &next->activeStatus;
  finishTurn();
  changes = nullptr;
  // `curTurnInfo` is still the old turn here. Its order is taken over after `finishTurn`, so units
  // that died in it drop out.
  for (const int16_t id : curTurnInfo->battleUnitOrderID)
    if (const Ref<Unit> unit = GetUnit(id); unit && !unit->IsDead()) next->battleUnitOrderID.push_back(id);
  told.push_back(next);
  curTurnInfo = next;
  actions.RealClear();
  actions.AddRange(GatherActions());
  beginTurn();
}

// --- actions ---

static void lookAround(Unit& unit) {
  unit.CalcMovementArea();
  unit.CalcAttackArea(false);
  unit.CalcValidTarget(false);
}

void RefereedBattle::actFreely(Unit& unit) {
  lookAround(unit);
  unit.MakeDecisionByAI();
  // A copy, taken before the decision is cleared, because the move still needs its last tile.
  const std::vector<int32_t> path = unit.GetMovePath();
  unit.ClearAIDecision();
  if (!path.empty()) unit.goAtOnce(*(*MapNav::instance)[path.back()]);
  if (!unit.targetUnit) unit.AIChangeWeaponToDefence();
  act(unit, unit.targetUnit);
}

// Returns 0 or an error code. A free order needs no tile, so it is dealt with before the goal is
// checked.
int32_t RefereedBattle::obey(const devserver::UnitOrder& order) {
  const Ref<Unit> unit = due(), target = order.target == 0 ? nullptr : GetUnit(order.target);
  const Ref<TileNode> goal = MapNav::instance->GetTileNode(order.x, order.y);
  if (!unit || unit->uid != order.unit) return ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD;
  if (order.isFree) return actFreely(*unit), 0;
  if (!goal) return ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD;
  lookAround(*unit);
  // Moving and choosing the weapon come first, so the checks below see the unit on its goal with
  // that weapon. A weapon it does not have leaves the current one in hand.
  unit->goAtOnce(*goal);
  if (unit->GetWeapon(order.weapon)) unit->SelectWeapon(order.weapon, false);
  if (order.target != 0) {
    const Ref<Weapon> weapon = unit->GetCurWeapon();
    if (!target) return ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID;
    if (!weapon) return ErrorCode::SYNC_BATTLE_FAIL_NO_THIS_WEAPON;
    if (!weapon->isReady())
      return weapon->cdTime() > 0 ? ErrorCode::SYNC_BATTLE_FAIL_WEAPON_CANNOT_USE
                                  : ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NO_AMMO;
    if (!unit->IsInDamageArea(*target)) return ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE;
  }
  act(*unit, target);
  return 0;
}

void RefereedBattle::act(Unit& unit, Ref<Unit> target) {
  FightManager& fight = *FightManager::instance;
  if (target) fight.settleUnseen(unit, *target);
  // Without a target, or when the fight has no results, the step is made from the unit alone.
  const auto step = target && !fight.resultList.empty() ? stepOf(unit, fight) : stepOf(unit);
  told.back()->battleStpes.push_back(step);
  List<BattleStatusChange> ends;
  // Collects what ends while the step plays. The pointer is reset before this local list goes
  // away.
  changes = &ends;
  curStepData = step;
  steps.playAtOnce(step, unit);
  changes = nullptr;
  step->stepEndStatusChange = ends;
}

// --- the match ---

Match::Match(const DSStuff& tables, const std::string& content, BattleResult record)
    : engine_(content), record_(std::move(record)) {
  // The store must be filled before the battle is created. It gets copies, so `record_` stays
  // separate.
  const auto store = DataManager::instance();
  store->UpdateStuffData(make(DSStuff(tables)));
  store->UpdateAccountData(make<AccountData>({.UID = record_.team1AcctID}));
  store->UpdateSyncBattleData(0, 0, make(BattleResult(record_)));
  battle_ = Object::make("Battle")->add<RefereedBattle>();
  battle_->told = record_.battleTurnInfos;
  battle_->longest = record_.MaxRound;
  // 3000 frames of 0.02 are 60 seconds of battle time; a record that does not run by then is
  // refused.
  constexpr int mostFrames = 3000;
  for (int i = 0; i < mostFrames && battle_->mainState != BattleBase::MainState::Running; ++i)
    engine_.step(0.02f);
  if (battle_->mainState != BattleBase::MainState::Running) throw std::runtime_error("this is no battle");
}

// Brings the record up to date at each call; the result is 0 while the battle goes on.
const BattleResult& Match::record() {
  record_.battleTurnInfos = battle_->told;
  record_.battleResult = static_cast<uint8_t>(battle_->result);
  return record_;
}
