/*
 * Turns stored robots, borrowed leaders and placed enemies into the unit records of one battle,
 * and a map of digits into its background. Each public add method first checks that its unit can
 * take part and only then lets addUnit append it, so a refused one leaves no gap in the numbering.
 * Robots with a pilot pass through addPiloted, which fills in pilot, skills and behaviour. Parts
 * and weapons then raise robotMaxHP step by step, so the starting HP has to be worked out last.
 * Everything gathers in units, in the order of the calls.
 */
#include "devserver/LineUp.h"

#include "battle/flow/MapDefine.h"
#include "core/enumerations.h"
#include "engine/fields/json.h"
#include "rules/robots/robotSlots.h"
#include "rules/teams/tactics.h"
#include "wire/master/battles.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/quests.h"

#include <algorithm>

namespace devserver {
namespace {

// The first three are levels, reward is the ID of an item, and rewardChance is held against a draw
// between 0 and 100.
struct Group {
  int32_t pilot, robot, weapon, reward, rewardChance;
};
// Picks one of the six numbered column sets of a reward row. A number outside 1 to 6 takes the
// nearest set: 0 reads the first, 9 the sixth.
Group groupOf(const RewardLvDSData& r, int32_t number) {
  const Group groups[]{
      {r.groupPilotLv01, r.groupRobotLv01, r.groupWeaponLV01, r.groupReward01, r.groupRewardChance01},
      {r.groupPilotLv02, r.groupRobotLv02, r.groupWeaponLV02, r.groupReward02, r.groupRewardChance02},
      {r.groupPilotLv03, r.groupRobotLv03, r.groupWeaponLV03, r.groupReward03, r.groupRewardChance03},
      {r.groupPilotLv04, r.groupRobotLv04, r.groupWeaponLV04, r.groupReward04, r.groupRewardChance04},
      {r.groupPilotLv05, r.groupRobotLv05, r.groupWeaponLV05, r.groupReward05, r.groupRewardChance05},
      {r.groupPilotLv06, r.groupRobotLv06, r.groupWeaponLV06, r.groupReward06, r.groupRewardChance06}};
  return groups[std::clamp(number, 1, 6) - 1];
}

}  // namespace

// The map needs at least one line, and the first line sets the width for all, so the others must
// be as long. Tiles are laid out row by row: on a map 10 wide, the tile at x 3, y 2 has index 23.
Ptr<BattleBGDS> backgroundOf(const BattleMap& map) {
  MapDefine define{.terrainName = map.terrainName,
                   .width = static_cast<int32_t>(map.tiles.front().size()),
                   .height = static_cast<int32_t>(map.tiles.size())};
  // Each character is one digit, so '3' becomes landform 3.
  for (const Text& line : map.tiles)
    for (const char landform : line) define.tiles.push_back(landform - '0');
  return make<BattleBGDS>({.ID = map.ID, .Name = map.Name, .LandformDetail = engine::toJson(define)});
}

// Adds nothing when the slot's robot or pilot is not among the player's own, or when the place has
// a negative turn.
void LineUp::addRobot(const TeamSlot& slot, const StartPlace& place) {
  const Ptr<RobotInstance> robot = find(player_.robots, slot.robotID);
  const Ptr<PilotInstance> pilot = find(player_.pilots, slot.pilotUID);
  if (!robot || !pilot || place.turn < 0) return;
  BattleUnitData& unit = addPiloted(*pilot, place, slot.AIType);
  unit.nickName = player_.account->nickName;
  unit.team_id = static_cast<uint8_t>(slot.teamNumber);
  unit.pilotUID = pilot->UID;
  unit.robotID = robot->UID;

  // Counts empty places as well, so a missing part does not move the later ones forward.
  int32_t partPlace = 0;
  for (const auto part : robotPartSlots) {
    ++partPlace;
    if (const auto held = find(player_.parts, (*robot).*part)) setPart(unit, partPlace, *held);
  }
  // A slot without a weapon keeps ID 0, which setWeapons skips.
  Weapons weapons{};
  for (size_t i = 0; i < weapons.size(); ++i)
    if (const auto weapon = find(player_.weapons, (*robot).*robotWeaponSlots[i]))
      weapons[i] = {weapon->weaponID, weapon->LV};
  setWeapons(unit, weapons);
  // Must follow setPart and setWeapons, since both add to robotMaxHP. The division rounds down and
  // the result is at least 1: 1250 HP at 50 percent start with 625, while 30 HP at 3 percent would
  // give 0 and start with 1.
  unit.robotStartHP = std::max(1, unit.robotMaxHP * robot->HPPercent / 100);
}

// Adds nothing when there is no lender, when the lender is the player himself, when he has no
// complete leader, or when the turn is negative. The unit is still commanded by the player,
// because addPiloted enters his account.
void LineUp::addHelper(const Ptr<const Player>& lender, const StartPlace& place) {
  const auto leader = lender && lender->id() != player_.id() ? leaderOf(*lender) : nullptr;
  if (!leader || place.turn < 0) return;
  const HelperRobot& robot = *leader;
  BattleUnitData& unit = addPiloted(*robot.pilot, place);
  unit.nickName = robot.Nickname;
  unit.isHelper = 1;
  // The two lists run side by side. The position says where a part belongs, as leaderOf leaves out
  // places without one.
  for (size_t i = 0; i < std::min(robot.robotParts.size(), robot.robotPartsPosition.size()); ++i)
    setPart(unit, robot.robotPartsPosition[i], *robot.robotParts[i]);
  Weapons weapons{};
  for (size_t i = 0; i < std::min(robot.weaponParts.size(), weapons.size()); ++i)
    weapons[i] = {robot.weaponParts[i]->weaponID, robot.weaponParts[i]->LV};
  setWeapons(unit, weapons);
  // A borrowed robot starts undamaged, whatever its owner's HPPercent is.
  unit.robotStartHP = unit.robotMaxHP;
}

// One bit for each skill: a pilot learns them with his levels, and in quests of his own.
int32_t LineUp::openedSkills(const PilotInstance& pilot) const {
  // A pilot without a row in the tables has no skills open.
  const auto known = row(tables_.PilotDSDataList, &PilotDSData::ID, pilot.pilotID);
  if (!known) return 0;
  const std::pair<int32_t, int32_t> conditions[] = {{known->Skill01ConLV, known->Skill01ConQuest},
                                                    {known->Skill02ConLV, known->Skill02ConQuest},
                                                    {known->Skill03ConLV, known->Skill03ConQuest},
                                                    {known->Skill04ConLV, known->Skill04ConQuest},
                                                    {known->Skill05ConLV, known->Skill05ConQuest}};
  int32_t flags = 0, bit = 1;
  for (const auto& [level, quest] : conditions) {
    // Quest 0 asks for no quest. Otherwise the player's list must hold a quest of the Pilot type
    // with this ID, as the ID alone is not enough.
    const bool isCleared =
        quest == 0 || std::ranges::any_of(player_.quests, [quest = quest](const auto& one) {
          return one->questType == Common::QuestType::Pilot && one->questID == quest;
        });
    if (pilot.LV >= level && isCleared) flags |= bit;
    // Moves on for closed skills, too, so each skill keeps its own bit: with only the first and
    // third open, the result is 1 + 4 = 5.
    bit <<= 1;
  }
  return flags;
}

// One whom the player commands.
BattleUnitData& LineUp::addPiloted(const PilotInstance& pilot, const StartPlace& place, int32_t tactic) {
  // The reference stays good while units grows, because the list holds pointers and not the
  // records themselves.
  BattleUnitData& unit = addUnit(place, team_);
  unit.pilot_ID = pilot.pilotID;
  unit.pilot_LV = static_cast<int16_t>(pilot.LV);
  unit.growType = pilot.GrowType;
  unit.pilotReinNum = pilot.ReinNum;
  unit.skillUnlockFlag = openedSkills(pilot);
  // Without a row for the pilot, AI_type keeps its default and the tactic has no effect.
  if (const auto known = row(tables_.PilotDSDataList, &PilotDSData::ID, pilot.pilotID))
    unit.AI_type = static_cast<uint8_t>(behaviourOf(*known, tactic));
  unit.controllerAcctID = player_.id();
  return unit;
}

// Fills the three fields of one place through member pointers and adds the part's HP to the
// maximum. Places count from 1 to 4, and any other is ignored. Filling a place twice would count
// the HP of both parts.
void LineUp::setPart(BattleUnitData& unit, int32_t place, const RobotPartsInstance& part) {
  using Unit = BattleUnitData;
  struct Slot {
    int32_t Unit::*id;
    int16_t Unit::*level;
    uint8_t Unit::*style;
  };
  constexpr Slot slots[] = {{&Unit::robotPlace1_ID, &Unit::robotPlace1_LV, &Unit::robotPlace1_Style},
                            {&Unit::robotPlace2_ID, &Unit::robotPlace2_LV, &Unit::robotPlace2_Style},
                            {&Unit::robotPlace3_ID, &Unit::robotPlace3_LV, &Unit::robotPlace3_Style},
                            {&Unit::robotPlace4_ID, &Unit::robotPlace4_LV, &Unit::robotPlace4_Style}};
  if (place < 1 || place > static_cast<int32_t>(std::size(slots))) return;
  const Slot& slot = slots[place - 1];
  unit.*slot.id = part.robotPartsID;
  unit.*slot.level = static_cast<int16_t>(part.LV);
  unit.*slot.style = static_cast<uint8_t>(part.style);
  unit.robotMaxHP += partHP(part.robotPartsID, part.LV);
}

// An enemy missing from the tables is left out. Its levels come from the group that its place
// names, not from its own row.
void LineUp::addEnemy(const EnemyPlace& place, const RewardLvDSData& levels) {
  const Ptr<EnemyDSData> enemy = row(tables_.EnemyDSDataList, &EnemyDSData::ID, place.enemyID);
  if (!enemy) return;
  const Group group = groupOf(levels, place.group);
  const auto level = static_cast<int16_t>(group.robot);
  BattleUnitData& unit =
      addUnit({place.x, place.y, place.direction, place.turn}, static_cast<Common::UnitType>(place.kind));
  unit.AI_type = static_cast<uint8_t>(place.AI);
  unit.enemyID = enemy->ID;
  unit.pilot_ID = enemy->PilotID;
  unit.pilot_LV = static_cast<int16_t>(group.pilot);
  unit.growType = enemy->PilotType;
  unit.robotPlace1_ID = enemy->RobotPlace1_ID;
  unit.robotPlace2_ID = enemy->RobotPlace2_ID;
  unit.robotPlace3_ID = enemy->RobotPlace3_ID;
  unit.robotPlace4_ID = enemy->RobotPlace4_ID;
  unit.robotPlace1_LV = unit.robotPlace2_LV = unit.robotPlace3_LV = unit.robotPlace4_LV = level;
  // The row gives the HP of the whole robot, so its four parts add none here. With HP 1000, HPUP
  // 50 and level 5 this is 1200. It is an assignment and has to stand before setWeapons, which
  // adds to it.
  unit.robotMaxHP = enemy->HP + enemy->HPUP * (level - 1);
  setWeapons(unit, {std::pair{enemy->Weapon1ID, group.weapon},
                    {enemy->Weapon2ID, group.weapon},
                    {enemy->Weapon3ID, group.weapon}});
  unit.robotStartHP = unit.robotMaxHP;
  // Whether the item drops is settled now, before the battle. Luck is drawn only for groups that
  // have a reward.
  if (group.reward && luck_.range(0, 100) < group.rewardChance)
    unit.dropItem = make<DropItem>({.dropItemID = group.reward,
                                    .dropItemType = static_cast<int16_t>(Common::RewardType::Item),
                                    .dropCount = 1});
}

// Units are numbered from 1 in the order in which they are added. The number has to fit into one
// byte, so it is unique for up to 255 units.
BattleUnitData& LineUp::addUnit(const StartPlace& place, Common::UnitType type) {
  units.push_back(make<BattleUnitData>({.battleUnitID = static_cast<uint8_t>(units.size() + 1),
                                        .pos_x = static_cast<uint8_t>(place.x),
                                        .pos_y = static_cast<uint8_t>(place.y),
                                        .appear_turn = static_cast<uint8_t>(place.turn),
                                        .direction = static_cast<uint8_t>(place.direction),
                                        .enemyType = static_cast<int32_t>(type)}));
  return *units.back();
}

// Level 1 gives the plain HP and each further level adds HPUP once. An unknown part counts as 0.
int32_t LineUp::partHP(int32_t id, int32_t level) const {
  const auto part = row(tables_.RobotPartsDSDataList, &RobotPartsDSData::ID, id);
  return part ? part->HP + part->HPUP * (level - 1) : 0;
}

// Some weapons are parts, too, and make their robot tougher.
void LineUp::setWeapons(BattleUnitData& unit, const Weapons& weapons) {
  int32_t BattleUnitData::*const ids[] = {&BattleUnitData::weapon1ID_ID, &BattleUnitData::weapon2ID_ID,
                                          &BattleUnitData::weapon3ID_ID};
  int16_t BattleUnitData::*const levels[] = {&BattleUnitData::weapon1ID_LV, &BattleUnitData::weapon2ID_LV,
                                             &BattleUnitData::weapon3ID_LV};
  for (size_t i = 0; i < weapons.size(); ++i) {
    const auto& [id, level] = weapons[i];
    // An empty slot is passed over without closing the gap: a weapon in the third slot stays the
    // third.
    if (!id) continue;
    unit.*ids[i] = id;
    unit.*levels[i] = static_cast<int16_t>(level);
    const auto weapon = row(tables_.WeaponDSDataList, &WeaponDSData::ID, id);
    // The part that belongs to a weapon has no level of its own and takes the weapon's.
    if (weapon && weapon->AdditionalPartID > 0) unit.robotMaxHP += partHP(weapon->AdditionalPartID, level);
  }
}

}  // namespace devserver
