// Who fights: units are built from the start data, put on their tiles, and join in later turns.
#include "battle/flow/BattleBase.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/BattleRecord.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "robots/models/HumanoidModel.h"
#include "robots/models/VehicleModel.h"
#include "wire/battle/battle.h"
#include "wire/master/skills.h"

using Common::Owner;
using Common::Side;
using Common::UnitType;

// Owner and side are separate: a friend fights on the player's side without being the player's
// own. Types not named here are owned by Self, yet only Team1 among them stands on the player's
// side. The account ID plays no part.
void BattleBase::DefineUnitOwnerSide(UnitType unitType, int64_t, Owner& owner, Side& side) {
  switch (unitType) {
    case UnitType::Team2:
    case UnitType::Enemy:
    case UnitType::EnemyBoss:
      owner = Owner::Enemy;
      side = Side::Enemy;
      return;
    case UnitType::Friend:
      owner = Owner::Friend;
      side = Side::Player;
      return;
    default:
      owner = Owner::Self;
      side = unitType == UnitType::Team1 ? Side::Player : Side::Enemy;
  }
}

// The model comes first, since the unit stands on its object. Null for a kind of unit that has none.
Ref<UnitModel> BattleBase::buildModel(const BattleUnitData& row, int32_t actionType) {
  const std::string name = "unit-" + std::to_string(row.enemyType) + "-" + std::to_string(row.battleUnitID);
  Object& root = *ModelCombiner::unitRoot();
  if (actionType == Common::ActionType::Humanoid) {
    const Ref<UnitModel> model = HumanoidModel::Create(root, name, false);
    PrepareRobotPart(row.robotPlace1_ID, *model, 1);
    PrepareRobotPart(row.robotPlace2_ID, *model, 2);
    PrepareRobotPart(row.robotPlace3_ID, *model, 3);
    PrepareRobotPart(row.robotPlace4_ID, *model, 4);
    return model;
  }
  Ref<UnitModel> model;
  if (actionType == Common::ActionType::Turret) model = TurretModel::Create(root, name);
  if (actionType == Common::ActionType::Vehicle) model = VehicleModel::Create(root, name);
  // A turret or vehicle is a single part, taken from the first place and put in slot 0, whereas a
  // humanoid fills slots 1 to 4.
  if (model) PrepareRobotPart(row.robotPlace1_ID, *model, 0);
  return model;
}

// Makes the info, then the model, then the unit on that model, and last its weapons, numbered by
// their position in the info. Null when the info or the model can't be made; PrepareUnits then
// passes over the row.
Ref<Unit> BattleBase::buildUnit(const BattleUnitData& row) {
  const Ptr<UnitInfo> sheet = UnitInfo::Create(row);
  if (!sheet) {
    Debug::LogError("unitInfo == null");
    return nullptr;
  }
  const Ref<UnitModel> model = buildModel(row, sheet->actionType);
  if (!model) return nullptr;

  const auto unitType = static_cast<UnitType>(row.enemyType);
  Owner owner{};
  Side side{};
  DefineUnitOwnerSide(unitType, row.controllerAcctID, owner, side);
  Unit& unit = Unit::Create(sheet->actionType, *model);
  unit.Init(isReplay, isSyncBattle, row.battleUnitID, row.controllerAcctID, sheet, unitType, side, owner,
            row.AI_type, row.robotStartHP, [this](Unit& u, int32_t eventCode) { OnUnitEvent(u, eventCode); });
  for (size_t i = 0; i < sheet->weaponInfos.size(); ++i)
    PrepareWeapon(static_cast<int32_t>(i), sheet->weaponInfos[i]->wID, unit);
  return &unit;
}

namespace {

// In which turn the unit joins, as its row says, or what a resumed battle has made of that.
struct Joining {
  int32_t turn;
  Reinforcement unit;
  // True if the unit enters at once instead of waiting as a reinforcement.
  bool isDue;
};

// A new battle counts as turn 1, so rows with a turn of 1 or less are due. In a battle resumed in
// turn 4, a row for turn 3 is due too, unless the save still lists that unit as waiting.
Joining joiningOf(const Ref<Unit>& unit, const BattleUnitData& row, const BattleRecord* saved) {
  const int32_t now = saved ? saved->roundNum : 1;
  Joining joining{.turn = row.appear_turn,
                  .unit = {row.pos_x, row.pos_y, row.direction, unit, row.specialStatusID},
                  .isDue = row.appear_turn <= now};
  if (!saved) return joining;
  // A saved entry outweighs the row, since SetupReinforcement may have put the unit off to a later
  // turn. Turn, tile and direction come from the save, the special statuses still from the row.
  for (const auto& record : saved->reinforcements) {
    if (record->UID != unit->uid) continue;
    joining.isDue = false;
    joining.turn = record->turn;
    joining.unit.gridX = record->gridX;
    joining.unit.gridY = record->gridY;
    joining.unit.direction = record->direction;
  }
  return joining;
}

}  // namespace

// Builds every unit and parts those who enter now from those who wait. It has to run before
// SetupUnits, which only finds units that exist already.
void BattleBase::PrepareUnits(const List<BattleUnitData>& rows) {
  for (const auto& row : rows) {
    const Ref<Unit> unit = buildUnit(*row);
    if (!unit) continue;
    // This total is what the goal for received damage is measured against. A resumed battle must
    // not add to it here.
    if (unit->owner == Owner::Self && !journal) initPlayerUnitTotalHP += unit->unitInfo->baseHp;

    // The first of each side leads it, even if it joins later.
    const bool isPlayers = unit->owner == Owner::Self && unit->side == Side::Player;
    const bool isEnemys = unit->owner == Owner::Enemy;
    // For a unit of neither kind this refers to enemyLeader, but the condition below keeps it from
    // being touched.
    Ref<Unit>& leader = isPlayers ? playerLeader : enemyLeader;
    if ((isPlayers || isEnemys) && !leader) {
      leader = unit;
      unit->isLeader = true;
    }

    // A waiting unit is built but not entered; ReinforceUnit enters it when its turn comes.
    if (auto joining = joiningOf(unit, *row, journal.get()); !joining.isDue) {
      AddReinforcement(joining.turn, std::move(joining.unit));
      unit->Unavaible();
      continue;
    }
    if (isPlayers && row->isHelper == 1) {
      unit->isSupporter = true;
      supporter = unit;
    }
    enter(*unit);
  }
}

// Puts the available units on the map, from their start rows in a new battle or from the saved
// records in a resumed one. The saved list decides, so a journal without units leads to placeUnit
// as well.
void BattleBase::SetupUnits() {
  const List<BattleUnitRecord> saved = journal ? journal->GetUnits() : List<BattleUnitRecord>();
  for (const auto& row : List<BattleUnitData>(unitDatas)) {
    const Ref<Unit> unit = GetUnit(row->battleUnitID);
    if (!unit) continue;
    Debug::Log("SetupUnits: ", unit->name());
    unit->UpdateAnimator();
    if (!unit->isAvailable) continue;
    if (saved.empty())
      placeUnit(*unit, *row);
    else
      restoreUnit(*unit, saved);
  }
  if (saved.empty()) {
    // Afterwards the unit of the last row comes first, and taking from the end gives the order of
    // the rows.
    std::reverse(unitArrivedList.begin(), unitArrivedList.end());
  } else if (!isReplay) {
    // Done in a loop of its own, so that every unit already stands on its tile when the first
    // skill opens.
    for (const auto& unit : units())
      if (unit && unit->node) unit->OpenUpEnchantmentSkills(*unit->node, true);
  }
}

// Each has a tile of its own. Without one a unit cannot take part, and a side that lacks all of its units has
// lost: who stands off the map, or on somebody else, gets the closest free tile. Null when none is left.
Ref<TileNode> BattleBase::tileFor(Unit& unit, int32_t gridX, int32_t gridY) {
  const MapNav& map = *MapNav::instance;
  if (const Ref<TileNode> tile = map.GetTileNode(gridX, gridY); tile && !tile->unit) return tile;
  Debug::LogError("unit ", unit.uid, " has no tile of its own: ", gridX, ",", gridY);
  // Distance in steps along the grid. If 4,4 is wanted, the tile 4,2 is 2 away and 5,6 is 3 away,
  // so 4,2 wins. On a tie the tile that comes first in the map's list stays.
  const auto wayTo = [&](const TileNode& tile) {
    return std::abs(tile.gridX - gridX) + std::abs(tile.gridY - gridY);
  };
  TileNode* closest = nullptr;
  for (TileNode* tile : map.nodes)
    if (unit.CanStandOn(tile) && (!closest || wayTo(*tile) < wayTo(*closest))) closest = tile;
  return closest;
}

// The unit is counted only once it has a tile, so the way out without one has no count to take
// back.
void BattleBase::placeUnit(Unit& unit, const BattleUnitData& row) {
  const Ref<TileNode> tile = tileFor(unit, row.pos_x, row.pos_y);
  if (!tile) {
    takeOff(unit, true);
    return unit.Destoryed(true);
  }
  addUnitCount(unit, 1);
  unit.Setup();
  SetupUnitSpecialStatus(unit, row.specialStatusID);
  unit.LinkWith(tile, true, false);
  unit.RotateToDirection(row.direction);
  // In a resumed battle nobody arrives anew, so the unit stays available and off the arrival list.
  if (journal) return;
  unitArrivedList.push_back(&unit);
  unit.Unavaible();
}

// Counts the unit at first and takes that back at the end if it has no record, is dead or finds no
// tile. Only a living unit with a tile returns early and stays counted.
void BattleBase::restoreUnit(Unit& unit, const List<BattleUnitRecord>& saved) {
  addUnitCount(unit, 1);
  unit.Setup();
  const auto held =
      std::find_if(saved.begin(), saved.end(), [&](const auto& r) { return r->UID == unit.uid; });
  if (held != saved.end()) {
    const BattleUnitRecord& record = **held;
    unit.ProcessSavedData(record);
    // PrepareUnits chose the leaders by the order of the rows. Once the saved data is loaded, the
    // unit marked as leader takes that place.
    if (unit.isLeader) (unit.side == Side::Player ? playerLeader : enemyLeader) = &unit;
    if (unit.isSupporter && unit.side == Side::Player) supporter = &unit;
    if (unit.IsDead()) {  // where it may rise again; by now somebody else can stand there
      unit.curNode = MapNav::instance->GetTileNode(record.gridX, record.gridY);
    } else if (const Ref<TileNode> tile = tileFor(unit, record.gridX, record.gridY)) {
      unit.LinkWith(tile, true, true);
      return unit.RotateToDirection(record.dirX, record.dirY, record.dirZ);
    }
  }
  addUnitCount(unit, -1);
  // takeOff runs first, and its answer, reversed, is what Destoryed gets.
  unit.Destoryed(!takeOff(unit));
}

// Each status is passive and has the unit itself as its causer. IDs without a row are skipped.
void BattleBase::SetupUnitSpecialStatus(Unit& u, const std::vector<int32_t>& specialStatus) {
  const auto rows = DataManager::instance()->GetStatusDataList();
  for (int32_t id : specialStatus)
    if (const auto row = rows.first(&StatusDSData::ID, id))
      u.AddStatus(Common::StatusCategory::Passive, u, row,
                  static_cast<int32_t>(Common::StatusCauserType::Special), u.unitInfo->uName, "",
                  "SpecialStatus");
}

// True if somebody is on the arrival list afterwards, which ReinforceUnit fills. DelayStartTurn
// then shows the arrivals before it starts the turn. If all who were due had to be put off, nobody
// is added.
bool BattleBase::SetupReinforcement(const UnitReinforce& unitReinforce) {
  const std::vector<Reinforcement> joining = takeReinforcements(turnNum);
  if (joining.empty()) return false;
  for (const Reinforcement& next : joining) {
    Ref<TileNode> tile = MapNav::instance->GetTileNode(next.gridX, next.gridY);
    if (!tile || !next.unit) continue;
    if (tile->unit) {
      // Takes the first free tile within 3 steps on which the unit can stand.
      const auto near = tile->GetNeighboursBFS(3);
      const auto free = std::find_if(near.begin(), near.end(), [&](const TileNode* n) {
        return !n->unit && n->CanStandOn(next.unit->moveType);
      });
      if (free == near.end()) {
        // Put off by one turn with the tile it first wanted: a unit due at 2,5 in turn 3 tries 2,5
        // again in turn 4.
        AddReinforcement(turnNum + 1, next);
        continue;
      }
      tile = *free;
    }
    unitReinforce(*next.unit, *tile, next.direction);
    SetupUnitSpecialStatus(*next.unit, next.specialStatusID);
  }
  return !unitArrivedList.empty();
}

bool BattleBase::reinforce() {
  return SetupReinforcement(
      [this](Unit& u, TileNode& n, int32_t direction) { ReinforceUnit(u, n, direction); });
}

// Does for a late unit what PrepareUnits and placeUnit do for the others: it gets its tile,
// enters, is counted and joins the arrival list.
void BattleBase::ReinforceUnit(Unit& u, TileNode& n, int32_t direction) {
  u.LinkWith(&n, true, false);
  u.StartUp(false);
  ExecuteEnvironmentSkill(u);
  u.RotateToDirection(direction);
  enter(u);
  addUnitCount(u, 1);
  unitArrivedList.push_back(&u);
}
