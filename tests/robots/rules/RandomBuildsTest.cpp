// The rules of builds beside a second, plain reading of them, on thousands of random ones.
#include "battle/units/UnitInfo.h"
#include "robots/rules/AutoAssembly.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/RobotChecking.h"
#include "tests/robots/rules/RobotsTest.h"
#include "wire/battle/battle.h"
#include "wire/master/pilots.h"

#include <random>
#include <set>

namespace {

class RandomBuildsTest : public RobotsTest {
 protected:
  // The seed is fixed, so the numbers of world and build in a failure message lead back to the
  // same build.
  std::mt19937 dice{17};
  // Both ends are included: upTo(9) has ten outcomes. The argument must not be negative, as -1
  // would divide by zero.
  int32_t upTo(int32_t most) { return static_cast<int32_t>(dice() % static_cast<uint32_t>(most + 1)); }
  // Keeps the value in one case out of ten and gives 0 otherwise, which stands for no restriction.
  // Were restrictions common, hardly any random build would be legal.
  int32_t rarely(int32_t value) { return upTo(9) == 0 ? value : 0; }

  // Replaces all master data with a new random world: 24 parts that go round the four slots, so
  // part 7 belongs to slot 3, and nine weapons. It publishes at the end, once all rows are filled.
  void deal() {
    data = make<DSStuff>();
    const int32_t kinds = upTo(1);  // of origins: with one alone, many builds are legal
    for (int32_t id = 1; id <= 24; ++id) {
      RobotPartsDSData& row = addPart(id, (id - 1) % 4 + 1);
      row.Country = 1 + upTo(kinds);
      row.GroupID = 1 + upTo(kinds);
      row.Landform = 1 + upTo(kinds);
      // The value 4 can come up as well, and binds nothing.
      row.Ban = rarely(1 + upTo(3));
      row.Adom = rarely(2);
      row.WeaponLoad = upTo(8);
      row.CSDEF = upTo(99);
      row.CSDEFUP = upTo(9);
      row.Cost = upTo(9);
    }
    for (int32_t id = 1; id <= 9; ++id) {
      WeaponDSData& row = addWeapon(id);
      row.Loading = upTo(9);
      row.List = rarely(2);
      row.RobotType = rarely(1 + upTo(2));
      row.RobotCountry = rarely(1 + upTo(1));
      // Reaches up to 30 while parts end at 24, so some weapons name a part that has no row.
      row.AdditionalPartID = rarely(1 + upTo(29));
      row.Attack = upTo(99);
      row.Type03 = upTo(7);
    }
    data->PilotDSDataList = {make<PilotDSData>({.ID = 1, .Cost = 10})};
    publish();
  }
  // Null for 0 and for IDs beyond the last part, so callers can pass on an additional part without
  // checking it first.
  const RobotPartsDSData* row(int32_t id) {
    return id >= 1 && id <= 24 ? data->RobotPartsDSDataList[static_cast<size_t>(id - 1)].get() : nullptr;
  }

  // The plain reading of the rules, giving the same numbers as CheckValid. The order of the checks
  // is part of the rule: a build with several faults gets the code of the first one met, and 0
  // means legal.
  int verdict(const std::array<int32_t, 4>& parts, const std::array<int32_t, 3>& weapons) {
    int capacity = 0, load = 0;
    std::vector<int32_t> bans;
    // Indexed by the kind of ban: 1 for countries, 2 for groups, 3 for landforms. A set with more
    // than one entry means that the parts differ.
    std::set<int32_t> shared[4];
    for (int32_t slot = 1; slot <= 4; ++slot) {
      const auto* part = row(parts[static_cast<size_t>(slot - 1)]);
      if (!part) return 4;
      if (part->Adom == 2) return 2;
      if (part->Place != slot) return 3;
      bans.push_back(part->Ban);
      shared[1].insert(part->Country);
      shared[2].insert(part->GroupID);
      shared[3].insert(part->Landform);
      capacity += part->WeaponLoad;
    }
    // Runs only after all four parts are read, because a ban on any part binds the earlier ones as
    // well. The codes are 5 to 7.
    for (const int32_t ban : bans)
      if (ban >= 1 && ban <= 3 && shared[ban].size() > 1) return 4 + ban;
    std::vector<WeaponDSData*> mounted;
    for (const int32_t id : weapons) {
      if (id == 0) continue;
      if (id > 9) return 8;
      mounted.push_back(data->WeaponDSDataList[static_cast<size_t>(id - 1)].get());
      // Weapons can bring a part that adds capacity. All of them are mounted before any is judged,
      // since the weight class below depends on the full sum.
      if (const auto* added = row(mounted.back()->AdditionalPartID)) capacity += added->WeaponLoad;
    }
    // The limits belong to the lower class: 13 is still class 1, 14 is class 2, and 23 is class 3.
    const int weight = capacity <= 0 ? 0 : capacity <= 13 ? 1 : capacity <= 22 ? 2 : 3;
    for (const auto* weapon : mounted) {
      if (weapon->List == 2) return 9;
      if (weapon->RobotType != 0 && weapon->RobotType != weight) return 10;
      load += weapon->Loading;
      // All four parts have to share one country, and it has to be the weapon's.
      if (weapon->RobotCountry != 0 && (shared[1].size() > 1 || !shared[1].contains(weapon->RobotCountry)))
        return 11;
    }
    // A load equal to the capacity is still legal.
    return load > capacity ? 12 : 0;
  }
};

TEST_F(RandomBuildsTest, VerdictsAgree) {
  std::map<int, int> seen;
  for (int world = 0; world < 60; ++world) {
    deal();
    for (int build = 0; build < 300; ++build) {
      RobotChecking check;
      for (int32_t slot = 0; slot < 4; ++slot)
        check.robotPlaceParts[static_cast<size_t>(slot)] =
            upTo(40) == 0 ? upTo(30) : 4 * upTo(5) + slot + 1;  // mostly one that belongs there
      for (int32_t& weapon : check.robotWeapon) weapon = upTo(60) == 0 ? 99 : upTo(9);
      const int expected = verdict(check.robotPlaceParts, check.robotWeapon);
      ASSERT_EQ(static_cast<int>(check.CheckValid()), expected) << world << " " << build;
      ++seen[expected];
    }
  }
  // The codes are 0 and 2 to 12. Without this, a rule that the random builds never touched would
  // seem to agree.
  EXPECT_EQ(seen.size(), 12u);  // each was reached
}

TEST_F(RandomBuildsTest, SheetsAgree) {
  for (int world = 0; world < 40; ++world) {
    deal();
    for (int build = 0; build < 100; ++build) {
      BattleUnitData unit{.enemyType = static_cast<int32_t>(Common::UnitType::Team1)};
      unit.pilot_ID = unit.pilot_LV = 1;
      unit.pilotReinNum = upTo(5);
      int32_t BattleUnitData::*const ids[] = {
          &BattleUnitData::robotPlace1_ID, &BattleUnitData::robotPlace2_ID, &BattleUnitData::robotPlace3_ID,
          &BattleUnitData::robotPlace4_ID};
      int16_t BattleUnitData::*const levels[] = {
          &BattleUnitData::robotPlace1_LV, &BattleUnitData::robotPlace2_LV, &BattleUnitData::robotPlace3_LV,
          &BattleUnitData::robotPlace4_LV};
      // The pilot costs 10, less one for each point of pilotReinNum.
      int32_t armour = 0, cost = 10 - unit.pilotReinNum, weight = 0;
      for (int32_t slot = 0; slot < 4; ++slot) {
        // The assignment inside the call stores the ID in the unit and passes it on, so sheet and
        // expectation use the same part.
        const auto& part = *row(unit.*ids[slot] = 4 * upTo(5) + slot + 1);
        // Growth counts from level 2 on: with 50, a growth of 3 and level 11, the part gives 80.
        armour += part.CSDEF + part.CSDEFUP * ((unit.*levels[slot] = static_cast<int16_t>(1 + upTo(98))) - 1);
        cost += part.Cost;
        // Counts the four parts only, unlike the capacity in verdict(), which includes the parts
        // that weapons bring.
        weight += part.WeaponLoad;
      }
      const int32_t weapons[] = {unit.weapon1ID_ID = upTo(9), unit.weapon2ID_ID = upTo(9),
                                 unit.weapon3ID_ID = upTo(9)};
      unit.weapon1ID_LV = unit.weapon2ID_LV = unit.weapon3ID_LV = 3;
      // Stays true if no mounted weapon lacks an additional part, and so also with no weapon at
      // all. An ID without a row still counts as having one.
      bool needsDefault = true;
      for (const int32_t id : weapons) {
        if (id == 0) continue;
        const int32_t additional = data->WeaponDSDataList[static_cast<size_t>(id - 1)]->AdditionalPartID;
        needsDefault = needsDefault && additional != 0;
        // Weapons are at level 3, which makes two steps of growth.
        if (const auto* added = row(additional)) armour += added->CSDEF + added->CSDEFUP * 2;
      }
      // The additional part of weapon 1 then counts too, at its base value without growth.
      if (needsDefault)
        if (const auto* added = row(data->WeaponDSDataList[0]->AdditionalPartID)) armour += added->CSDEF;
      const auto sheet = UnitInfo::Create(unit);
      ASSERT_EQ(sheet->baseCSDef, armour) << world << " " << build;
      ASSERT_EQ(sheet->cost, cost);
      ASSERT_EQ(sheet->baseWeigth, weight);
    }
  }
}

TEST_F(RandomBuildsTest, ProposalsTakeTheBestThatFits) {
  const auto panel = Object::make("Rules")->add<AutoAssembly>();
  panel->object().setActive(false);
  for (int world = 0; world < 500; ++world) {
    deal();
    panel->RiftbornsCondition = 3;
    panel->WeaponCondition = 1;
    // Either 1, which refuses parts of country 2, or 11, which admits both.
    panel->Country = upTo(1) * 10 + 1;
    panel->Type03 = 1000 * upTo(1) + 100 * upTo(1) + 10 * upTo(1) + upTo(1);
    // Robot 8 holds parts 1 to 4 and weapon 1, but part 1 is also on the original robot and so
    // stays available.
    const auto other = robot(8, {1, 2, 3, 4}, {1, 0, 0}), original = robot(9, {1, 0, 0, 0});
    const auto build = panel->propose(*robot(9, {}), *original, {other});

    // Limits are indexed by the kind of ban, and 0 means that none is set yet. They bind only the
    // slots that follow, so a ban on the backpack changes nothing here.
    int32_t limits[4] = {}, budget = 0;
    std::array<int64_t, 4> parts{};
    for (int32_t slot = 1; slot <= 4; ++slot) {
      const RobotPartsDSData* best = nullptr;
      for (const auto& part : data->RobotPartsDSDataList) {
        const bool isUsed = part->ID <= 4 && part->ID != 1;
        if (part->Place != slot || isUsed || part->Adom == 2 || (panel->Country == 1 && part->Country == 2) ||
            (limits[1] && limits[1] != part->Country) || (limits[2] && limits[2] != part->GroupID) ||
            (limits[3] && limits[3] != part->Landform))
          continue;
        // Strictly greater, so among equals the lowest ID stays.
        if (!best || part->CSDEF > best->CSDEF) best = part.get();
      }
      if (!best) continue;
      parts[static_cast<size_t>(slot - 1)] = best->ID;
      budget += best->WeaponLoad;
      if (best->Ban == 1) limits[1] = best->Country;
      if (best->Ban == 2) limits[2] = best->GroupID;
      if (best->Ban == 3) limits[3] = best->Landform;
    }
    ASSERT_EQ((std::array{build->robotPartsBodyUID, build->robotPartsLowerBodyUID, build->robotPartsHandUID,
                          build->robotPartsBackpackUID}),
              parts)
        << world;

    auto weapons = data->WeaponDSDataList;
    // Has to be stable: weapons of equal attack are expected in the order of their IDs.
    std::stable_sort(weapons.begin(), weapons.end(),
                     [](const auto& a, const auto& b) { return a->Attack > b->Attack; });
    std::vector<int64_t> taken;
    for (const auto& weapon : weapons) {
      // Kind 5 shares the digit of kind 4, kind 0 is admitted by the leading 1, and kinds above 5
      // have no digit and pass. Type03 of 1010 admits kinds 2, 4 and 5 but refuses 1 and 3.
      const int32_t kind = weapon->Type03 == 5 ? 4 : weapon->Type03;
      const int32_t digits[] = {1, panel->Type03 % 10, panel->Type03 / 10 % 10, panel->Type03 / 100 % 10,
                                panel->Type03 / 1000};
      if (weapon->ID == 1 || weapon->List == 2 || (kind <= 4 && digits[kind] == 0)) continue;
      // Goes on instead of stopping, because a weaker weapon further down may be light enough for
      // what is left.
      if (taken.size() == 3 || weapon->Loading > budget) continue;
      budget -= weapon->Loading;
      taken.push_back(weapon->ID);
    }
    // Fills the places without a weapon with 0, as the proposal does.
    taken.resize(3);
    ASSERT_EQ((std::vector{build->weaponPlace1UID, build->weaponPlace2UID, build->weaponPlace3UID}), taken)
        << world;
  }
}

}  // namespace
