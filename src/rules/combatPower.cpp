// Stats at a level, and the one number (CP) that sums up a pilot, a part, a weapon or a robot.
#include "data/store/DataManager.h"
#include "rules/RobotPower.h"
#include "rules/formulas.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

#include <algorithm>

namespace Common {
namespace {

// From each of these levels on, a level adds so many percent of a pilot's usual growth; the last one has no
// end.
struct GrowthBand {
  // Exclusive: level 50 still has the usual growth, and level 51 is the first to earn 120 percent.
  int32_t after;
  float percent;
  // Caps what a band can contribute. Level 65 draws ten levels from the band after 50 and five
  // from the one after 60, so the bands add up without overlapping.
  int32_t levels;
};
constexpr GrowthBand growthBands[] = {{80, 200, INT32_MAX}, {70, 170, 10}, {60, 140, 10}, {50, 120, 10}};

}  // namespace

// In single precision and in this order: the server rounds the same way.
int32_t levelValue(int32_t val, int32_t upVal, int32_t lv, int32_t growup, int32_t) {
  // `growup` is a percentage, divided out below. With val 100, upVal 10, growup 100 and level 65,
  // growth is 1000; the bands give 70 and 120, the levels up to 50 give 490, and the result is
  // 780.
  float growth = static_cast<float>(upVal) * static_cast<float>(growup);
  float above50 = 0;
  for (const GrowthBand& band : growthBands)
    if (lv > band.after)
      above50 +=
          growth * band.percent / 100 * static_cast<float>(std::min(lv - band.after, band.levels)) / 100;
  // Level 1 has no growth yet, so level 50 counts 49 steps.
  float upTo50 = growth * 100 / 100 * (static_cast<float>(std::min(lv, 50)) - 1) / 100;
  // The fraction is cut off once, after everything has been added.
  return static_cast<int32_t>(static_cast<float>(val) + (above50 + upTo50));
}

// Linear and in whole numbers: level 1 gives `val` itself, and there are no bands as for pilots.
int32_t levelValuePartsWeapon(int32_t val, int32_t upVal, int32_t lv) { return val + upVal * (lv - 1); }

int32_t GetPilotCP(const PilotInstance* PI) {
  if (!PI) return 0;
  auto store = DataManager::instance();
  auto pilot = store->GetPilotDataList().first(&PilotDSData::ID, PI->pilotID);
  auto growth = store->GetPilotGrowDSList().first(&PilotGrowDS::GrowID, PI->GrowType);
  // A row that was not found is caught by the null check of the overload below, which gives 0.
  return GetPilotCP(pilot.get(), growth.get(), PI->LV);
}

int32_t GetPilotCP(const PilotDSData* PIData, const PilotGrowDS* growDS, int32_t lv) {
  if (!PIData || !growDS) return 0;
  const PilotDSData& pilot = *PIData;
  // The six stats are truncated one by one before they are added, and the division by 30 truncates
  // again. Adding first and rounding later could give another number.
  int32_t sum = levelValue(pilot.Melee, pilot.MeleeUP, lv, growDS->MeleeUpPer, 0) +
                levelValue(pilot.Shoot, pilot.ShootUP, lv, growDS->ShootUpPer, 0) +
                levelValue(pilot.CON, pilot.CONUP, lv, growDS->CONUpPer, 0) +
                levelValue(pilot.DEX, pilot.DEXUP, lv, growDS->DEXUpPer, 0) +
                levelValue(pilot.LUK, pilot.LUKUP, lv, growDS->LUKUpPer, 0) +
                levelValue(pilot.MP, pilot.MPUP, lv, growDS->MPUpPer, 0);
  return sum / 30;
}

int32_t GetPartsCP(const RobotPartsInstance* RP, const RobotPartsDSData* RPData) {
  return RP ? GetPartsCP(RP->LV, RPData) : 0;
}

int32_t GetPartsCP(int32_t LV, const RobotPartsDSData* RPData) {
  RobotPower power;
  if (RPData) power.add(*RPData, LV);
  return power.ofParts();
}

int32_t GetWeaponCP(const WeaponInstance* WI, const WeaponDSData* WeaponData) {
  return WI ? GetWeaponCP(WI->LV, WeaponData) : 0;
}

int32_t GetWeaponCP(int32_t LV, const WeaponDSData* WeaponData) {
  if (!WeaponData) return 0;
  int32_t attack = levelValuePartsWeapon(WeaponData->Attack, WeaponData->AttackUP, LV);
  int32_t hit = levelValuePartsWeapon(WeaponData->Hit, WeaponData->HitUP, LV);
  // The first term truncates before the second is added: attack 150 and hit 90 make 13500, which
  // counts as 1. A unit of AttackTime weighs a fifth of what the first term does.
  return attack * hit / 10000 + WeaponData->AttackTime * attack * hit / 50000;
}

int32_t GetRobotCP(const RobotInstance* RI) {
  if (!RI) return 0;
  auto store = DataManager::instance();
  // Collects parts and weapons alike; the final number is formed once all slots have been added.
  RobotPower power;
  for (int64_t uid : {RI->robotPartsLowerBodyUID, RI->robotPartsBodyUID, RI->robotPartsHandUID,
                      RI->robotPartsBackpackUID}) {
    auto part = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, uid);
    // An empty slot or an unknown part adds nothing, and the rest still count.
    if (!part) continue;
    auto row = store->GetRobotPartDataList().first(&RobotPartsDSData::ID, part->robotPartsID);
    if (row) power.add(*row, part->LV);
  }
  for (int64_t uid : {RI->weaponPlace1UID, RI->weaponPlace2UID, RI->weaponPlace3UID}) {
    auto weapon = store->GetWeaponInsList().first(&WeaponInstance::UID, uid);
    if (!weapon) continue;
    auto row = store->GetWeaponDataList().first(&WeaponDSData::ID, weapon->weaponID);
    // A weapon enters the average only when both its instance and its row are found, so an empty
    // place does not pull the average down.
    if (row) power.add(*row, weapon->LV);
  }
  return power.ofAll();
}

}  // namespace Common

void RobotPower::add(const RobotPartsDSData& part, int32_t LV) {
  // The row holds the stats of level 1, so growth counts from the second level on.
  int32_t grown = LV - 1;
  HP += part.HP + grown * part.HPUP;
  defence += part.CSDEF + part.APDEF + part.HEDEF + grown * (part.CSDEFUP + part.APDEFUP + part.HEDEFUP);
  handling += part.Maneuvering + part.Operation + grown * (part.ManeuveringUP + part.OperationUP);
}

void RobotPower::add(const WeaponDSData& weapon, int32_t LV) {
  // Counted along with the sum in `attack`, because ofAll divides one by the other.
  ++weapons;
  attack += Common::GetWeaponCP(LV, &weapon);
}

// Weapons count by their average, not their sum: two with 30 and 50 add 40 to the parts. A robot
// without weapons has no power at all, however good its parts, and this check also keeps the
// division from meeting zero.
int32_t RobotPower::ofAll() const { return weapons == 0 ? 0 : ofParts() + attack / weapons; }
