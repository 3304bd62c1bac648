/*
 * Adds up part figures one row at a time; join also settles nation and landform before it hands
 * the row to add.
 */
#include "robots/rules/PartSums.h"

#include "wire/master/parts.h"

#include <utility>

void PartSums::join(const RobotPartsDSData& row, int32_t level) {
  const bool isFirst = !std::exchange(hasParts, true);
  country = isFirst || country == row.Country ? row.Country : 0;
  // A mismatch sticks: landforms 2 and 3 give 1, and a later 2 leaves it at 1.
  landform = isFirst || landform == row.Landform ? row.Landform : 1;
  add(row, level);
}

void PartSums::add(const RobotPartsDSData& row, int32_t level) {
  // Level 1 is the bare row.
  const int32_t grown = level - 1;
  cost += row.Cost;
  move += row.Move;
  load += row.WeaponLoad;
  HP += row.HP + row.HPUP * grown;
  APDEF += row.APDEF + row.APDEFUP * grown;
  CSDEF += row.CSDEF + row.CSDEFUP * grown;
  HEDEF += row.HEDEF + row.HEDEFUP * grown;
  maneuvering += row.Maneuvering + row.ManeuveringUP * grown;
  operation += row.Operation + row.OperationUP * grown;
  for (const int32_t skill : {row.Skill01ID, row.Skill02ID, row.Skill03ID}) skills.push_back(skill);
}
