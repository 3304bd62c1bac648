/*
 * Turns a robot or a set of uids into master ids and tests these against the rules of the tables.
 * `FromRobotInstance` reads the uids out of the slots and hands them to `FromRobotUIDs`, which
 * fills the two id arrays that the checks work on. `CheckValid` first judges the parts, then adds
 * up the capacity and judges the weapons against it, stopping at the first error. `getCountry` and
 * `getLandform` only compare the parts and don't ask whether the build is legal.
 */
#include "rules/robots/RobotChecking.h"

#include "data/store/DataManager.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "wire/master/parts.h"

#include <set>

using Common::RobotError;

namespace {

using Values = std::set<int32_t>;

// What a part may ask of all four, by its `Ban`: 1, 2 or 3.
struct Restriction {
  int32_t RobotPartsDSData::*shared;
  RobotError error;
};
// Indexed by `Ban - 1`, so the order must follow RobotPartsAssemblyRestrict: a `Ban` of 2 picks
// the row for `GroupID`.
constexpr Restriction restrictions[] = {{&RobotPartsDSData::Country, RobotError::PARTS_NOTSAME_COUNTRY},
                                        {&RobotPartsDSData::GroupID, RobotError::PARTS_NOTSAME_GRP},
                                        {&RobotPartsDSData::Landform, RobotError::PARTS_NOTSAME_LANDSCAPE}};

Ptr<RobotPartsDSData> partRow(int32_t id) {
  return DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, id);
}

// The set drops duplicates, so a size of 1 means that all parts agree; no parts give an empty set.
Values valuesOf(const List<RobotPartsDSData>& parts, int32_t RobotPartsDSData::*field) {
  Values values;
  for (const auto& part : parts) values.insert((*part).*field);
  return values;
}

// The ids must come in slot order, since `place` counts from 1 to 4 and each row's `Place` has to
// match it. An id without a row ends the check, so a legal build needs all four parts. On an error
// `parts` may be filled only in part.
RobotError checkParts(const std::array<int32_t, 4>& ids, List<RobotPartsDSData>& parts) {
  for (int32_t place = 1; const int32_t id : ids) {
    const auto part = partRow(id);
    if (!part) return RobotError::PARTS_NOT_FOUND;
    if (part->Adom == Common::RobotAdom::OverLimit) return RobotError::OVER_LIMIT_ITEM;
    if (part->Place != place++) return RobotError::PART_NOT_CORRECT_PLACE;
    parts.push_back(part);
  }
  // This waits until all four are collected, because the demand of one part binds the others.
  // Countries 1, 1, 2, 1 fail as soon as any of the parts has a `Ban` of 1.
  for (const auto& part : parts) {
    if (part->Ban < 1 || part->Ban > 3) continue;
    const Restriction& restriction = restrictions[part->Ban - 1];
    if (valuesOf(parts, restriction.shared).size() > 1) return restriction.error;
  }
  return RobotError::None;
}

// Parts without a row are skipped, so two known parts of country 3 give 3 even if the other slots
// are empty. Differing values, or no part at all, give 0.
int32_t sharedValue(const std::array<int32_t, 4>& ids, int32_t RobotPartsDSData::*field) {
  List<RobotPartsDSData> parts;
  for (const int32_t id : ids)
    if (const auto part = partRow(id)) parts.push_back(part);
  const Values values = valuesOf(parts, field);
  return values.size() == 1 ? *values.begin() : 0;
}

}  // namespace

RobotChecking RobotChecking::FromRobotUIDs(const std::array<int64_t, 4>& partsUIDs,
                                           const std::array<int64_t, 3>& weaponUIDs) {
  RobotChecking build;
  const auto store = DataManager::instance();
  for (size_t i = 0; i < partsUIDs.size(); ++i)
    if (const auto part = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, partsUIDs[i]))
      build.robotPlaceParts[i] = part->robotPartsID;
  for (size_t i = 0; i < weaponUIDs.size(); ++i)
    if (const auto weapon = store->GetWeaponInsList().first(&WeaponInstance::UID, weaponUIDs[i]))
      build.robotWeapon[i] = weapon->weaponID;
  return build;
}

RobotChecking RobotChecking::FromRobotInstance(const Ptr<RobotInstance>& RI) {
  if (!RI) return {};
  std::array<int64_t, 4> parts;
  std::array<int64_t, 3> weapons;
  for (size_t i = 0; i < parts.size(); ++i) parts[i] = (*RI).*robotPartSlots[i];
  for (size_t i = 0; i < weapons.size(); ++i) weapons[i] = (*RI).*robotWeaponSlots[i];
  return FromRobotUIDs(parts, weapons);
}

RobotError RobotChecking::CheckValid() const {
  List<RobotPartsDSData> parts;
  if (const RobotError error = checkParts(robotPlaceParts, parts); error != RobotError::None) return error;
  int32_t capacity = 0;
  for (const auto& part : parts) capacity += part->WeaponLoad;

  // All weapons are gathered before any is judged, because their additional parts raise the
  // capacity, and the category depends on the full sum.
  List<WeaponDSData> weapons;
  for (const int32_t id : robotWeapon) {
    if (id == 0) continue;
    const auto weapon = DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, id);
    if (!weapon) return RobotError::WEAPON_NOT_FOUND;
    if (weapon->AdditionalPartID != 0)
      if (const auto part = partRow(weapon->AdditionalPartID)) capacity += part->WeaponLoad;
    weapons.push_back(weapon);
  }

  const int32_t category = Common::GetRobotCategory(capacity);
  const Values countries = valuesOf(parts, &RobotPartsDSData::Country);
  int32_t load = 0;
  for (const auto& weapon : weapons) {
    if (weapon->List == Common::WeaponList::OverLimit) return RobotError::OVER_LIMIT_ITEM_WEAPON;
    if (weapon->RobotType != 0 && weapon->RobotType != category)
      return RobotError::WEAPON_ROBOT_TYPE_MISMATCH;
    load += weapon->Loading;
    // The parts must have this one country and no other: with countries 1 and 2 mixed, a weapon
    // for country 1 is refused.
    if (weapon->RobotCountry != 0 && countries != Values{weapon->RobotCountry})
      return RobotError::WEAPON_ROBOT_COUNTRY_MISMATCH;
  }
  // A load equal to the capacity is still legal: 300 of 300 passes, 301 does not.
  return load > capacity ? RobotError::WEAPON_OVERLOADING : RobotError::None;
}

int32_t RobotChecking::getCountry() const { return sharedValue(robotPlaceParts, &RobotPartsDSData::Country); }
int32_t RobotChecking::getLandform() const {
  return sharedValue(robotPlaceParts, &RobotPartsDSData::Landform);
}
