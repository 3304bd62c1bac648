#include "devserver/SyncBattle.h"

#include "core/enumerations.h"
#include "devserver/MoveRange.h"
#include "devserver/Session.h"
#include "devserver/World.h"
#include "engine/fields/json.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/battles.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"

#include <algorithm>

namespace devserver {

bool SyncBattle::Weapon::isHarmful() const {
  return row->Type03 != static_cast<int32_t>(Common::DamageType::Heal) && row->AdditionalPartID == 0;
}
bool SyncBattle::Weapon::isSingle() const { return row->AttackRangeType == 0 && isHarmful(); }
bool SyncBattle::Weapon::reaches(int32_t distance) const {
  return distance >= row->MinRange && distance <= row->MaxRange;
}

SyncBattle::SyncBattle(const DSStuff& tables, BattleResult& record) : tables_(tables), record_(record) {
  engine::fromJson(record.battleBg->LandformDetail, map_);
  using Time = Common::StatusTime;
  momentum_ = row(tables.StatusDSDataList, &StatusDSData::Time, static_cast<int32_t>(Time::Fight_Many_Base));
  for (const auto& status : tables.StatusDSDataList)
    if (status->Time == static_cast<int32_t>(Time::Turn_Base) && status->TimeValue == 1)
      ofOneTurn_.push_back(status->ID);
  for (const auto& unit : record.unitList) {
    fighters_.push_back({.id = unit->battleUnitID,
                         .isPlayers = unit->enemyType == static_cast<int32_t>(Common::UnitType::Team1),
                         .at = {unit->pos_x, unit->pos_y},
                         .hp = unit->robotStartHP,
                         .maxHP = unit->robotMaxHP});
    addWeapons(fighters_.back(), *unit);
  }
  for (const auto& turn : record.battleTurnInfos) {
    acted_ = 0;
    for (const auto& step : turn->battleStpes) {
      const auto& order = turn->battleUnitOrderID;
      while (acted_ < order.size() && order[acted_++] != step->battleUnitID) continue;
      take(*step);
    }
  }
}

// In the slots that the client gives them.
void SyncBattle::addWeapons(Fighter& fighter, const BattleUnitData& unit) const {
  constexpr int32_t bareHands = 1;
  const auto add = [&](int32_t id, int32_t level) {
    if (const auto weapon = row(tables_.WeaponDSDataList, &WeaponDSData::ID, id))
      fighter.weapons.push_back({weapon, level});
  };
  add(unit.weapon1ID_ID, unit.weapon1ID_LV);
  add(unit.weapon2ID_ID, unit.weapon2ID_LV);
  add(unit.weapon3ID_ID, unit.weapon3ID_LV);
  if (std::ranges::all_of(fighter.weapons, [](const Weapon& w) { return w.row->AdditionalPartID != 0; }))
    add(bareHands, 1);
}

SyncBattle::Fighter& SyncBattle::fighter(int32_t id) {
  const auto found = std::ranges::find(fighters_, id, &Fighter::id);
  if (found == fighters_.end())
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD, "There is no such unit."};
  return *found;
}

SyncBattle::Fighter* SyncBattle::due() {
  if (record_.battleTurnInfos.empty()) return nullptr;
  const auto& order = record_.battleTurnInfos.back()->battleUnitOrderID;
  while (acted_ < order.size() && fighter(order[acted_]).hp <= 0) ++acted_;
  return acted_ < order.size() ? &fighter(order[acted_]) : nullptr;
}

bool SyncBattle::isOver() {
  const auto isLeft = [&](bool players) {
    return std::ranges::any_of(fighters_,
                               [&](const Fighter& f) { return f.hp > 0 && f.isPlayers == players; });
  };
  const auto turns = static_cast<int32_t>(record_.battleTurnInfos.size());
  const bool isTooLate = record_.MaxRound > 0 && turns >= record_.MaxRound && !due();
  if (!isLeft(true) || isTooLate)
    record_.battleResult = 2;
  else if (!isLeft(false))
    record_.battleResult = 1;
  return record_.battleResult != 0;
}

void SyncBattle::goOn() {
  while (!isOver()) {
    Fighter* unit = due();
    if (!unit)
      beginTurn();
    else if (unit->isPlayers)
      return;
    else
      act(*unit);
  }
}

void SyncBattle::playOut() {
  while (!isOver())
    if (Fighter* unit = due())
      act(*unit);
    else
      beginTurn();
}

void SyncBattle::beginTurn() {
  const auto turn = make<BattleTurnInfo>({.turn = static_cast<uint8_t>(record_.battleTurnInfos.size() + 1)});
  for (const Fighter& f : fighters_) {
    if (f.hp <= 0) continue;
    turn->battleUnitOrderID.push_back(f.id);
    if (turn->turn > 1) turn->activeStatus.push_back(endOf(ofOneTurn_, f));
  }
  record_.battleTurnInfos.push_back(turn);
  acted_ = 0;
}

List<BattleStatusChange> SyncBattle::take(const BattleStepData& step) {
  fighter(step.battleUnitID).at = {step.moveto_pos_x, step.moveto_pos_y};
  List<BattleStatusChange> ends;
  for (const auto& change : step.status) {
    Fighter& f = fighter(change->battleUnitID);
    f.hp = std::clamp(f.hp + change->finalHpChanges, 0, f.maxHP);
    const bool isCounter = f.id == step.battleUnitID;
    Fighter& striker = fighter((isCounter ? step.defeners : step.attackers).front());
    if (change->finalHpChanges < 0 && countStrike(striker, isCounter))
      ends.push_back(endOf({momentum_->ID}, striker));
  }
  return ends;
}

// True when that ends its momentum. Its next attack, maybe this one, gives it anew.
bool SyncBattle::countStrike(Fighter& striker, bool isCounter) const {
  if (!momentum_) return false;
  const bool isOver = striker.strikesLeft > 0 && --striker.strikesLeft == 0;
  if (striker.strikesLeft == 0 && !isCounter) striker.strikesLeft = momentum_->TimeValue;
  return isOver;
}

// Clients let their skills give statuses, but end none. Whoever has none of them loses nothing.
Ptr<BattleStatusChange> SyncBattle::endOf(const std::vector<int32_t>& statuses, const Fighter& fighter) {
  constexpr uint8_t afterTheFight = 2;
  return make<BattleStatusChange>(
      {.status_ID_remove = statuses, .battleUnitID = fighter.id, .hitFlags = {afterTheFight}});
}

// The player.

ResponseSyncBattleSendCommand SyncBattle::command(const RequestSyncBattleSendCommand& request) {
  constexpr int32_t givesUp = 1, serverDecides = -1;
  if (request.giveup == givesUp) {
    record_.battleResult = 2;
    return {.battleResult = record_.battleResult};
  }
  Fighter* unit = due();
  if (!unit || unit->id != request.battleUnitID)
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD, "It is not this unit's turn."};
  const size_t turn = record_.battleTurnInfos.size() - 1;
  const auto played = static_cast<std::ptrdiff_t>(record_.battleTurnInfos.back()->battleStpes.size());
  ResponseSyncBattleSendCommand reply{.currentStep = static_cast<int32_t>(acted_)};
  if (request.giveup == serverDecides) {
    act(*unit);
  } else {
    const Tile goal = goalOf(request, *unit);
    Fighter* const target = targetOf(request, *unit, goal);
    const bool isArmed = request.weaponIndex >= 0 && request.weaponIndex < std::ssize(unit->weapons);
    play(*unit, goal, isArmed ? request.weaponIndex : none, target);
  }
  goOn();

  reply.battleResult = record_.battleResult;
  for (size_t i = turn; i < record_.battleTurnInfos.size(); ++i)
    reply.nextTurnInfo.push_back(copyOf(record_.battleTurnInfos[i]));
  auto& steps = reply.nextTurnInfo.front()->battleStpes;
  steps.erase(steps.begin(), steps.begin() + played);
  return reply;
}

SyncBattle::Tile SyncBattle::goalOf(const RequestSyncBattleSendCommand& request, const Fighter& unit) const {
  if (request.movePath.empty()) return unit.at;
  const int32_t index = request.movePath.back();
  const Tile goal{index % map_.width, index / map_.width};
  if (goal == unit.at) return goal;
  if (index < 0 || !isFree(goal, true))
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, "Nobody can go there."};
  const auto comrades = std::ranges::count(fighters_, unit.isPlayers, &Fighter::isPlayers);
  const MoveRange range(tables_, map_, *row(record_.unitList, &BattleUnitData::battleUnitID, unit.id),
                        static_cast<int32_t>(comrades));
  if (!range.reaches(unit.at.x + unit.at.y * map_.width, index))
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, "This is too far to go."};
  return goal;
}

SyncBattle::Fighter* SyncBattle::targetOf(const RequestSyncBattleSendCommand& request, const Fighter& unit,
                                          Tile goal) {
  if (request.targetUnitID == none) return nullptr;
  const auto slot = static_cast<size_t>(request.weaponIndex);
  if (slot >= unit.weapons.size())
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_NO_THIS_WEAPON, "There is no such weapon."};
  Fighter& target = fighter(request.targetUnitID);
  if (target.hp <= 0) throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID, "The target is gone."};
  const WeaponDSData& weapon = *unit.weapons[slot].row;
  if (weapon.AttackRangeType == 0 && !unit.weapons[slot].reaches(goal.distanceTo(target.at)))
    throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE, "The target is out of reach."};
  return &target;
}

// The others.

bool SyncBattle::isFree(Tile tile, bool alsoByAir) const {
  if (tile.x < 0 || tile.y < 0 || tile.x >= map_.width || tile.y >= map_.height) return false;
  const int32_t id = map_.tiles.at(static_cast<size_t>(tile.x + tile.y * map_.width));
  const auto land = row(tables_.LandformDSDataList, &LandformDSData::ID, id);
  if (!land || (land->Land <= 0 && !(alsoByAir && (land->Air > 0 || land->Water > 0)))) return false;
  return std::ranges::none_of(fighters_, [&](const Fighter& f) { return f.hp > 0 && f.at == tile; });
}

std::vector<SyncBattle::Tile> SyncBattle::tilesNear(const Fighter& unit) const {
  constexpr int32_t stride = 3;
  std::vector<Tile> found{unit.at};
  size_t seen = 0;
  for (int32_t i = 0; i < stride; ++i)
    for (const size_t ring = found.size(); seen < ring; ++seen) {
      const Tile from = found[seen];
      for (const Tile next :
           {Tile{from.x - 1, from.y}, {from.x + 1, from.y}, {from.x, from.y - 1}, {from.x, from.y + 1}})
        if (isFree(next, false) && std::ranges::find(found, next) == found.end()) found.push_back(next);
    }
  return found;
}

void SyncBattle::act(Fighter& unit) {
  std::vector<Fighter*> enemies;
  for (Fighter& f : fighters_)
    if (f.hp > 0 && f.isPlayers != unit.isPlayers) enemies.push_back(&f);
  const auto distance = [&](const Fighter* f) { return f->at.distanceTo(unit.at); };
  Fighter& target = **std::ranges::min_element(enemies, {}, distance);
  const std::vector<Tile> tiles = tilesNear(unit);
  const auto isFit =
      std::ranges::any_of(unit.weapons, &Weapon::isSingle) ? &Weapon::isSingle : &Weapon::isHarmful;
  for (size_t slot = 0; slot < unit.weapons.size(); ++slot)
    for (const Tile tile : tiles)
      if ((unit.weapons[slot].*isFit)() && unit.weapons[slot].reaches(tile.distanceTo(target.at)))
        return play(unit, tile, static_cast<int32_t>(slot), &target);
  const auto closeness = [&](Tile tile) { return tile.distanceTo(target.at); };
  play(unit, *std::ranges::min_element(tiles, {}, closeness), none, nullptr);
}

// Steps.

void SyncBattle::play(Fighter& unit, Tile goal, int32_t slot, Fighter* target) {
  unit.at = goal;
  const auto step = make<BattleStepData>({.battleUnitID = unit.id,
                                          .moveto_pos_x = static_cast<uint8_t>(goal.x),
                                          .moveto_pos_y = static_cast<uint8_t>(goal.y)});
  if (slot != none) step->attackersWeapon_Index = {slot};
  if (target) fight(*step, unit, slot, *target);
  record_.battleTurnInfos.back()->battleStpes.push_back(step);
  ++acted_;
  step->stepEndStatusChange = take(*step);
}

void SyncBattle::fight(BattleStepData& step, const Fighter& unit, int32_t slot, const Fighter& target) {
  const Weapon& weapon = unit.weapons[static_cast<size_t>(slot)];
  step.targetUnitID = target.id;
  step.attackers = {unit.id};
  step.defeners = {target.id};
  step.attackersWeapon_ID = {weapon.row->ID};
  step.status = {hit(weapon, target)};
  const bool survives = target.hp + step.status.front()->finalHpChanges > 0;
  const int32_t counter = survives ? counterOf(unit, slot, target, unit.at.distanceTo(target.at)) : none;
  step.defenersWeapon_Index = {counter};
  step.defenersWeapon_ID = {0};
  if (counter == none) return;
  const Weapon& answer = target.weapons[static_cast<size_t>(counter)];
  step.defenersWeapon_ID = {answer.row->ID};
  step.status.push_back(hit(answer, unit));
}

int32_t SyncBattle::counterOf(const Fighter& unit, int32_t slot, const Fighter& target, int32_t distance) {
  constexpr int32_t strikesBack = 1, cannotBeCountered = 2;
  const Weapon& weapon = unit.weapons[static_cast<size_t>(slot)];
  if (!weapon.isSingle() || weapon.row->Squelch == cannotBeCountered) return none;
  const auto found = std::ranges::find_if(target.weapons, [&](const Weapon& w) {
    return w.isSingle() && w.row->Squelch == strikesBack && w.reaches(distance);
  });
  return found == target.weapons.end() ? none : static_cast<int32_t>(found - target.weapons.begin());
}

// The weapon's power, in equal parts for each of its hits.
Ptr<BattleStatusChange> SyncBattle::hit(const Weapon& weapon, const Fighter& target) {
  constexpr uint8_t landed = 1;
  const WeaponDSData& row = *weapon.row;
  const bool heals = row.Type03 == static_cast<int32_t>(Common::DamageType::Heal);
  const int32_t hits = std::max(1, row.AttackTime) * std::max(1, row.HitTime);
  const int32_t power = row.Attack + row.AttackUP * (weapon.level - 1);
  const int32_t each = std::max(1, power / hits) * (heals ? 1 : -1);
  return make<BattleStatusChange>({.battleUnitID = target.id,
                                   .hpChanges = std::vector(static_cast<size_t>(hits), each),
                                   .hitFlags = std::vector(static_cast<size_t>(hits), landed),
                                   .finalHpChanges = each * hits,
                                   .preHitRate = 100,
                                   .preDamage = std::abs(each),
                                   .finalHitRate = 100,
                                   .finalDamge = std::abs(each)});
}

}  // namespace devserver
