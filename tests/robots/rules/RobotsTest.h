// A player with parts and weapons of every kind, for the rules of builds.
#pragma once

#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

// Tests add master rows, then `publish` them. Owned things have the id of their row.
class RobotsTest : public StoreTest {
 protected:
  // Each row sits behind its own pointer, so a test can still change one through addPart,
  // addWeapon or part after the lists have grown.
  Ptr<DSStuff> data = make<DSStuff>();

  // Parts 1 to 4 are a legal build that can carry 4 and weighs 4.
  RobotsTest() {
    // ID and place are the same number here, so robot(uid, {1, 2, 3, 4}) takes part 1 as body, 2
    // as lower body, 3 as hand and 4 as backpack. The load of 1 on each of the four adds up to the
    // 4.
    for (int32_t place = 1; place <= 4; ++place) addPart(place, place).WeaponLoad = 1;
  }

  // Gives back the new row, so that the caller sets the few figures his rule is about. A repeated
  // id is not refused, and part() would then find the older row.
  RobotPartsDSData& addPart(int32_t id, int32_t place) {
    data->RobotPartsDSDataList.push_back(make<RobotPartsDSData>({.ID = id,
                                                                 .GroupID = 1,
                                                                 .Name = "part" + std::to_string(id),
                                                                 .Place = place,
                                                                 .Country = 1,
                                                                 .Landform = 1}));
    return *data->RobotPartsDSDataList.back();
  }
  WeaponDSData& addWeapon(int32_t id) {
    data->WeaponDSDataList.push_back(make<WeaponDSData>({.ID = id, .Name = "weapon" + std::to_string(id)}));
    return *data->WeaponDSDataList.back();
  }
  // Throws for an unknown id, so a mistyped number ends the test there and is not taken for an
  // empty row.
  RobotPartsDSData& part(int32_t id) {
    for (const auto& row : data->RobotPartsDSDataList)
      if (row->ID == id) return *row;
    throw std::out_of_range("no such part");
  }

  // Master rows go in first, then one owned instance of level 1 for each. Parts and weapons are
  // separate lists, so a part and a weapon may share a number.
  void publish() {
    store->UpdateStuffData(data);
    List<RobotPartsInstance> parts;
    for (const auto& row : data->RobotPartsDSDataList)
      parts.push_back(make<RobotPartsInstance>({.UID = row->ID, .robotPartsID = row->ID, .LV = 1}));
    List<WeaponInstance> weapons;
    for (const auto& row : data->WeaponDSDataList)
      weapons.push_back(make<WeaponInstance>({.UID = row->ID, .weaponID = row->ID, .LV = 1}));
    store->UpdateRobotPartInsList(ownUID, parts);
    store->UpdateWeaponInsList(ownUID, weapons);
  }

  // UIDs go in by position: body, lower body, hand, backpack, then the three weapon places. A
  // weapon left out stays 0. The robot is only returned; publish does not put it into the store.
  static Ptr<RobotInstance> robot(int64_t uid, std::array<int64_t, 4> parts,
                                  std::array<int64_t, 3> weapons = {}) {
    return make<RobotInstance>({.UID = uid,
                                .robotPartsBodyUID = parts[0],
                                .robotPartsLowerBodyUID = parts[1],
                                .robotPartsHandUID = parts[2],
                                .robotPartsBackpackUID = parts[3],
                                .GroupName = "robot" + std::to_string(uid),
                                .weaponPlace1UID = weapons[0],
                                .weaponPlace2UID = weapons[1],
                                .weaponPlace3UID = weapons[2]});
  }
};
