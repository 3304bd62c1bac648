/*
 * Rebuilds the state of a battle by replaying its record, and judges orders against that state.
 * The constructor sets up the fighters, applies the recorded turns and steps, and finds whose turn
 * it is. orderOf() then turns a request into an order or throws a Refusal, and newsOf() compares a
 * later record with the counts kept here to pick out what was added. The state isn't changed after
 * construction, so each order needs a new object made from the current record.
 */
#include "devserver/SyncBattle.h"

#include "core/enumerations.h"
#include "devserver/MoveRange.h"
#include "devserver/Session.h"
#include "devserver/World.h"
#include "devserver/ruling.h"
#include "engine/fields/json.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/battles.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"

#include <algorithm>
#include <map>

namespace devserver {

Refusal ruleBroken(int32_t code) {
  static const std::map<int32_t, std::string> texts{
      {ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD, "It is not this unit's turn."},
      {ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, "Nobody can go there."},
      {ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID, "The target is gone."},
      {ErrorCode::SYNC_BATTLE_FAIL_NO_THIS_WEAPON, "There is no such weapon."},
      {ErrorCode::SYNC_BATTLE_FAIL_WEAPON_CANNOT_USE, "This weapon has to cool down."},
      {ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NO_AMMO, "This weapon is empty."},
      {ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE, "The target is out of reach."}};
  const auto text = texts.find(code);
  return {code, text == texts.end() ? "This is against the rules." : text->second};
}

// Units act in the order of unitList: units 5, 2 and 9 give the order 5, 2, 9. Turns recorded
// before are replaced.
void beginFirstTurn(BattleResult& battle) {
  const auto turn = make<BattleTurnInfo>({.turn = 1});
  for (const auto& unit : battle.unitList) turn->battleUnitOrderID.push_back(unit->battleUnitID);
  battle.battleTurnInfos = {turn};
}

// The tables are held by reference and must outlive this object.
SyncBattle::SyncBattle(const DSStuff& tables, const BattleResult& record)
    : tables_(tables), units_(record.unitList), turns_(record.battleTurnInfos.size()) {
  engine::fromJson(record.battleBg->LandformDetail, map_);
  for (const auto& unit : units_) {
    fighters_.push_back({.id = unit->battleUnitID,
                         .isPlayers = unit->enemyType == static_cast<int32_t>(Common::UnitType::Team1),
                         .at = {unit->pos_x, unit->pos_y},
                         .hp = unit->robotStartHP,
                         .maxHP = unit->robotMaxHP});
    addWeapons(fighters_.back(), *unit);
  }
  // Order and counters are overwritten turn by turn, so those of the last turn remain. Fallen
  // units next in line are passed over at the end: order_[acted_] is then who is due, and acted_
  // equal to the size of order_ means that nobody is left in this turn.
  for (const auto& turn : record.battleTurnInfos) {
    take(turn->activeStatus);
    take(turn->preTurnActiveStatus);
    order_ = turn->battleUnitOrderID;
    steps_ = turn->battleStpes.size();
    acted_ = 0;
    // Moves acted_ just past the entry of the unit that took the step, skipping units that took
    // none. With the order 5, 2, 9 and steps by 5 and 9, acted_ goes to 1 and then to 3.
    for (const auto& step : turn->battleStpes) {
      while (acted_ < order_.size() && order_[acted_++] != step->battleUnitID) continue;
      take(*step);
    }
  }
  while (acted_ < order_.size() && fighter(order_[acted_]).hp <= 0) ++acted_;
}

// In the slots that the client gives them.
void SyncBattle::addWeapons(Fighter& fighter, const BattleUnitData& unit) const {
  constexpr int32_t bareHands = 1;
  // An id without a row takes no slot: if only the second is unknown, the third weapon lands in
  // slot 1.
  const auto add = [&](int32_t id) {
    if (const auto weapon = row(tables_.WeaponDSDataList, &WeaponDSData::ID, id))
      fighter.weapons.push_back(weapon);
  };
  add(unit.weapon1ID_ID);
  add(unit.weapon2ID_ID);
  add(unit.weapon3ID_ID);
  // This also holds for an empty list, so a unit without weapons gets bare hands in slot 0. One
  // weapon whose AdditionalPartID is 0 is enough to leave them out.
  if (std::ranges::all_of(fighter.weapons, [](const auto& weapon) { return weapon->AdditionalPartID != 0; }))
    add(bareHands);
}

const SyncBattle::Fighter& SyncBattle::fighter(int32_t id) const {
  const auto found = std::ranges::find(fighters_, id, &Fighter::id);
  if (found == fighters_.end())
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD, "There is no such unit."};
  return *found;
}

void SyncBattle::take(const BattleStepData& step) {
  const auto unit = std::ranges::find(fighters_, step.battleUnitID, &Fighter::id);
  if (unit != fighters_.end()) unit->at = {step.moveto_pos_x, step.moveto_pos_y};
  take(step.status);
  take(step.stepEndStatusChange);
}

// Clamping after each change keeps excess damage from being carried on: 30 of 100 points, changed
// by -50 and then by +20, end at 20 and not at 0.
void SyncBattle::take(const List<BattleStatusChange>& changes) {
  for (const auto& change : changes)
    for (Fighter& f : fighters_)
      if (f.id == change->battleUnitID) f.hp = std::clamp(f.hp + change->finalHpChanges, 0, f.maxHP);
}

// --- orders ---

Ptr<UnitOrder> SyncBattle::orderOf(const RequestSyncBattleSendCommand& request) const {
  constexpr int32_t serverDecides = -1, nobody = -1;
  // The size is compared first, since order_ has no entry at acted_ when the turn is over.
  if (acted_ == order_.size() || order_[acted_] != request.battleUnitID)
    throw ruleBroken(ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD);
  const Fighter& unit = fighter(request.battleUnitID);
  if (request.giveup == serverDecides) return make<UnitOrder>({.unit = unit.id, .isFree = true});
  // The goal comes before the target because reach is measured from where the unit will stand.
  const Tile goal = goalOf(request, unit);
  if (request.targetUnitID != nobody) checkTarget(request, unit, goal);
  return make<UnitOrder>({.unit = unit.id,
                          .x = goal.x,
                          .y = goal.y,
                          .weapon = request.weaponIndex,
                          .target = std::max(0, request.targetUnitID)});
}

// Only the last tile of the path counts; whether it can be reached is worked out here. Tiles are
// numbered row by row: on a map 10 wide, 23 is x 3, y 2.
SyncBattle::Tile SyncBattle::goalOf(const RequestSyncBattleSendCommand& request, const Fighter& unit) const {
  if (request.movePath.empty()) return unit.at;
  const int32_t index = request.movePath.back();
  const Tile goal{index % map_.width, index / map_.width};
  // Staying must be allowed before isFree() is asked, which would find the tile taken by the unit
  // itself.
  if (goal == unit.at) return goal;
  if (index < 0 || !isFree(goal)) throw ruleBroken(ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD);
  // Counts the unit itself and the fallen of its side too.
  const auto comrades = std::ranges::count(fighters_, unit.isPlayers, &Fighter::isPlayers);
  const MoveRange range(tables_, map_, *row(units_, &BattleUnitData::battleUnitID, unit.id),
                        static_cast<int32_t>(comrades));
  if (!range.reaches(unit.at.x + unit.at.y * map_.width, index))
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, "This is too far to go."};
  return goal;
}

bool SyncBattle::isFree(Tile tile) const {
  // Without this check an x beyond the edge would name a tile of the next row.
  if (tile.x < 0 || tile.y < 0 || tile.x >= map_.width || tile.y >= map_.height) return false;
  const int32_t id = map_.tiles.at(static_cast<size_t>(tile.x + tile.y * map_.width));
  const auto land = row(tables_.LandformDSDataList, &LandformDSData::ID, id);
  if (!land || (land->Land <= 0 && land->Air <= 0 && land->Water <= 0)) return false;
  // The fallen don't block a tile.
  return std::ranges::none_of(fighters_, [&](const Fighter& f) { return f.hp > 0 && f.at == tile; });
}

void SyncBattle::checkTarget(const RequestSyncBattleSendCommand& request, const Fighter& unit,
                             Tile goal) const {
  // A negative index becomes a huge number here, so the one comparison below refuses it too.
  const auto slot = static_cast<size_t>(request.weaponIndex);
  if (slot >= unit.weapons.size()) throw ruleBroken(ErrorCode::SYNC_BATTLE_FAIL_NO_THIS_WEAPON);
  const Fighter& target = fighter(request.targetUnitID);
  if (target.hp <= 0) throw ruleBroken(ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID);
  const WeaponDSData& weapon = *unit.weapons[slot];
  const int32_t distance = goal.distanceTo(target.at);
  // Both limits are within reach: with a range of 2 to 4, a target 3 tiles across and 1 down is
  // hit, one at distance 5 is refused. Other range types aren't measured here.
  if (weapon.AttackRangeType == 0 && (distance < weapon.MinRange || distance > weapon.MaxRange))
    throw ruleBroken(ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE);
}

ResponseSyncBattleSendCommand SyncBattle::newsOf(const BattleResult& now) const {
  ResponseSyncBattleSendCommand news{.battleResult = now.battleResult,
                                     .currentStep = static_cast<int32_t>(acted_)};
  // Starts with the last turn already known, since steps may have been added to it. If 3 turns
  // were known, the third with 2 steps, and now there are 4, the third with 5, the news is the
  // last 3 steps of the third and the whole fourth. The turns are copied because the known steps
  // are cut out below, and the record must keep them.
  for (size_t i = turns_ - 1; i < now.battleTurnInfos.size(); ++i)
    news.nextTurnInfo.push_back(copyOf(now.battleTurnInfos[i]));
  if (news.nextTurnInfo.empty()) return news;
  auto& steps = news.nextTurnInfo.front()->battleStpes;
  steps.erase(steps.begin(), steps.begin() + static_cast<std::ptrdiff_t>(std::min(steps_, steps.size())));
  return news;
}

}  // namespace devserver
