// What a weapon reaches, whom it hits, and when it can be used.
#include "battle/units/Weapon.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"

namespace {

using Common::DamageType;
using Common::RangeType;
using Common::Side;
using testing::ElementsAre;

constexpr int32_t healing = static_cast<int32_t>(DamageType::Heal);
constexpr int32_t of(RangeType type) { return static_cast<int32_t>(type); }

struct Weapons : testing::Test {
  BattleBench<> bench{11, 11};

  Unit& add(Side side, int x, int y, std::vector<WeaponDSData> weapons = {}) {
    return bench.add(side, x, y, armedSheet(weapons));
  }
  // Keeps the order and any repeats, so a comparison with this text checks both.
  static std::string listed(const std::vector<TileNode*>& tiles) {
    std::string all;
    for (const TileNode* n : tiles) all += std::to_string(n->gridX) + "," + std::to_string(n->gridY) + " ";
    return all;
  }
  std::vector<int32_t> targets(Unit& unit, int x, int y) {
    std::vector<int32_t> uids;
    for (const auto& target : unit.GetWeapon(0)->GetTargetUnits(bench.tile(x, y)))
      uids.push_back(target->uid);
    return uids;
  }
};

TEST_F(Weapons, CoolDownAndAmmunition) {
  Unit& unit = add(
      Side::Player, 0, 0,
      {{.CDTime = 2}, {.CDTime = 2, .StartCDTime = 1}, {.Time = 2}, {.Time = -1}, {.AdditionalPartID = 7}});
  const auto ready = [&] {
    std::string all;
    for (const auto& weapon : unit.GetWeapons()) all += weapon->isReady() ? '+' : '-';
    return all;
  };
  const auto pass = [&] {
    for (const auto& weapon : unit.GetWeapons()) weapon->UpdataCountDown();
    return ready();
  };
  // The first waits for its full CDTime of 2 and the second for its StartCDTime of 1. The third
  // has two shots. The fourth, with a Time of -1, and the fifth, which belongs to an additional
  // part, are not ready at any point here.
  EXPECT_EQ(ready(), "--+--");
  EXPECT_EQ(pass(), "-++--");
  EXPECT_EQ(pass(), "+++--");
  for (const auto& weapon : unit.GetWeapons()) weapon->UpdateUse();
  EXPECT_EQ(ready(), "--+--");
  // One of the two shots went in the loop above. The first use here takes the last one, and the
  // second finds none: the count stays at 0.
  unit.GetWeapon(2)->UpdateUse();
  unit.GetWeapon(2)->UpdateUse();
  EXPECT_EQ(unit.GetWeapon(2)->remainAmmo(), 0);
  pass();
  EXPECT_EQ(pass(), "++---");
  unit.GetWeapon(2)->Restore();
  EXPECT_EQ(ready(), "+++--");
}

TEST_F(Weapons, RangesAreRingsAndLines) {
  Unit& unit = add(Side::Player, 5, 5,
                   {{.MinRange = 2, .MaxRange = 3},
                    {.MinRange = 2, .MaxRange = 3, .AttackRangeType = of(RangeType::Line)},
                    {.CDTime = 1, .MinRange = 1, .MaxRange = 1}});
  add(Side::Player, 6, 5);
  const std::vector<TileNode*> reached{&bench.tile(5, 5), &bench.tile(6, 5)};  // the second one is held
  for (const auto& weapon : unit.GetWeapons()) weapon->CalcValidAttackArea(reached, false);
  const auto range = [&](int32_t weapon, int x) {
    return unit.GetWeapon(weapon)->GetRangeArea(bench.tile(x, 5));
  };
  // A distance d has 4 * d tiles around it: 8 at distance 2 and 12 at distance 3.
  EXPECT_EQ(range(0, 5).size(), 20u);
  EXPECT_EQ(listed(range(1, 5)), "7,5 3,5 5,7 5,3 8,5 2,5 5,8 5,2 ");
  EXPECT_TRUE(range(0, 6).empty());
  EXPECT_TRUE(range(2, 5).empty());  // cools down
  unit.GetWeapon(2)->CalcValidAttackArea(reached, true);
  // True lets the cooling weapon be counted as well. The tile that the friend holds is part of the
  // ring.
  EXPECT_EQ(range(2, 5).size(), 4u);
}

TEST_F(Weapons, ShapesOfDamageAreas) {
  Unit& unit = add(Side::Player, 2, 2, {{}});
  bench.tile(2, 6).UpdateType(3);  // a rock face
  // Size counts differently by shape. Around a tile it is a distance: 1 gives the tile and its
  // four neighbours. Along a line it is a number of tiles, cut short by the edge of the map or by
  // rock. In a sector aimed straight ahead it is a number of rows, each two tiles wider than the
  // last: 1, 3 and 5 tiles for size 3 aimed at 3,2.
  const struct {
    RangeType type;
    int32_t size;
    int x, y;  // aimed at from 2,2
    const char* area;
  } cases[]{
      {RangeType::None, 3, 2, 4, "2,4 "},
      {RangeType::Target, 1, 2, 4, "2,4 1,4 3,4 2,3 2,5 "},
      {RangeType::Self, 1, 2, 4, "2,2 1,2 3,2 2,1 2,3 "},
      {RangeType::Line, 3, 3, 3, "3,3 4,4 5,5 "},
      {RangeType::Line, 9, 2, 4, "2,4 2,5 "},  // the rock stops it
      {RangeType::Line, 9, 0, 2, "0,2 "},
      {RangeType::SelfLine, 3, 2, 4, "2,2 2,3 2,4 "},
      {RangeType::SelfLine, 3, 2, 2, "2,2 "},
      {RangeType::Sector, 3, 3, 2, "3,2 4,3 4,1 4,2 5,3 5,4 5,1 5,0 5,2 "},
      {RangeType::Sector, 2, 3, 3, "3,3 5,5 4,4 "},  // each tile once
      {RangeType::Sector, 0, 3, 2, ""},
      // However far a server's table says. These two have no direction.
      {RangeType::SelfLine, INT32_MAX, 2, 2, "2,2 "},
      {RangeType::Sector, INT32_MAX, 2, 2, "2,2 "},
  };
  const Ref<Weapon> weapon = unit.GetWeapon(0);
  for (const auto& c : cases) {
    // One weapon serves for all the cases, since GetDamageArea reads the row anew at each call.
    weapon->weaponInfo->dsData->AttackRangeType = of(c.type);
    weapon->weaponInfo->dsData->AttackRangeValue1 = c.size;
    EXPECT_EQ(listed(weapon->GetDamageArea(bench.tile(2, 2), bench.tile(c.x, c.y))->area), c.area);
  }
  weapon->weaponInfo->dsData->AttackRangeType = of(RangeType::Map);
  EXPECT_EQ(weapon->GetDamageArea(bench.tile(2, 2), bench.tile(2, 3))->area.size(), 121u);
  weapon->weaponInfo->dsData->AttackTime = weapon->weaponInfo->dsData->HitTime = INT32_MAX;
  // The product is taken in 64 bits, so that it cannot overflow before it is compared.
  EXPECT_LE(int64_t{weapon->times()} * weapon->hitNum(), 10'000) << "each hit takes memory";
}

TEST_F(Weapons, AnAreaReachesBeyondTheRangeButAimsNoFurther) {
  Unit& unit =
      add(Side::Player, 5, 5,
          {{.MinRange = 1, .MaxRange = 2, .AttackRangeType = of(RangeType::Target), .AttackRangeValue1 = 1}});
  const Unit& near = add(Side::Enemy, 5, 7);
  const Unit& far = add(Side::Enemy, 5, 8);
  add(Side::Player, 4, 7);
  unit.CalcArea();
  unit.CalcValidTarget(false);
  // near stands at distance 2, within the range; far, at 3, cannot be aimed at.
  EXPECT_THAT(targets(unit, 5, 5), ElementsAre(near.uid));
  const Ptr<DamageArea> area = unit.GetDamageArea(near);
  ASSERT_TRUE(area);
  // Aimed at 5,7 with a radius of 1 the area also covers 5,8 and 4,7: far is hit too, while the
  // friend is left out.
  EXPECT_EQ(area->targets.size(), 2u);
  EXPECT_TRUE(unit.IsInDamageArea(near));
  EXPECT_FALSE(unit.IsInDamageArea(far));
  unit.CalcValidTarget(true);
  // With true, whoever the area alone reaches is listed as well.
  EXPECT_THAT(targets(unit, 5, 5), ElementsAre(near.uid, far.uid));
  EXPECT_TRUE(area->area.empty());  // who kept it sees that it is out of date
}

TEST_F(Weapons, HealingIsForFriends) {
  Unit& medic = add(Side::Player, 5, 5, {{.Type03 = healing, .MinRange = 0, .MaxRange = 2}});
  const Unit& hurt = add(Side::Player, 5, 6);
  add(Side::Enemy, 5, 4);
  medic.CalcArea();
  medic.CalcValidTarget(false);
  // Neither the enemy at the same distance nor the medic itself, which stands at distance 0, is
  // listed.
  EXPECT_THAT(targets(medic, 5, 5), ElementsAre(hurt.uid));
}

TEST_F(Weapons, WithoutAnActionShotsAreReportedOnTheNextFrame) {
  Unit& unit = add(Side::Player, 5, 5, {{.ID = 9}});
  Unit& enemy = add(Side::Enemy, 5, 6);
  add(Side::Player, 4, 6);
  std::vector<std::string> told;
  const Ref<Weapon> weapon = unit.GetWeapon(0);
  const auto area = make<DamageArea>();
  area->area = {&bench.tile(4, 6), &bench.tile(5, 6), &bench.tile(6, 6)};
  weapon->Aim(area, 1);
  weapon->Fired(-1, [&](Unit& atk, Unit& def, int32_t shot, const std::string&, const std::string&) {
    EXPECT_EQ(&atk, &unit);
    told.push_back(std::to_string(def.uid) + " " + std::to_string(shot));
  });
  EXPECT_TRUE(told.empty());
  bench.run(0.1f);
  // The friend on 4,6 and the empty tile bring no report; the -1 comes through as it was given.
  EXPECT_THAT(told, ElementsAre(std::to_string(enemy.uid) + " -1"));

  told.clear();
  weapon->Ultimate(
      area, 1, [&](Unit&, Ref<Unit> hit) { told.push_back(hit ? "hit" : "nobody"); },
      [&](Unit&) { told.push_back("over"); });
  EXPECT_TRUE(told.empty());
  bench.run(0.1f);
  // Once the hits are through the first callback gets an empty unit, and only then is the second
  // one called.
  EXPECT_THAT(told, ElementsAre("hit", "hit", "nobody", "over"));
}

}  // namespace
