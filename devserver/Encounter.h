// What only the server knows of a battle: the map, and who stands where.
#pragma once

#include "wire/record.h"

namespace devserver {

struct BattleMap {
  int32_t ID{};
  Text Name{};
  Text terrainName{};         // the scene that shows it
  std::vector<Text> tiles{};  // a text for each row, a digit for each tile: the ID of its terrain
};
RECORD(BattleMap, ID, Name, terrainName, tiles)

// Where a unit of the player's enters: the four of the team, then the helper.
struct StartPlace {
  int32_t x{}, y{};
  int32_t direction{};  // in quarter turns
  int32_t turn{};       // negative for one that takes no part
};
RECORD(StartPlace, x, y, direction, turn)

struct EnemyPlace {
  int32_t enemyID{};
  int32_t kind{};   // Common::UnitType: 4 an enemy, 5 a boss
  int32_t group{};  // of the battle's reward row: its levels and what it drops
  int32_t AI{};
  int32_t x{}, y{};
  int32_t direction{};
  int32_t turn{};
};
RECORD(EnemyPlace, enemyID, kind, group, AI, x, y, direction, turn)

// BattleDetailDS::EnemyAndBGID names it.
struct Encounter {
  int32_t ID{};
  int32_t map{};
  List<StartPlace> places{};
  List<EnemyPlace> enemies{};
};
RECORD(Encounter, ID, map, places, enemies)

struct Battles {
  List<BattleMap> maps{};
  List<Encounter> encounters{};
};
RECORD(Battles, maps, encounters)

}  // namespace devserver
