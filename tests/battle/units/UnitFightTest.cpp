// A unit's weapons, what hits it, and how the kinds of units play their attacks.
#include "battle/combat/StartAttackResult.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "engine/animation/Animator.h"
#include "robots/models/TurretModel.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"

namespace {

using Common::Side;
using testing::ElementsAre;

// Puts units on a small board and plays shots and attacks on them step by step. What the battle
// reports is gathered in bench.events, where told() looks for it.
struct UnitFight : testing::Test {
  BattleBench<> bench{8, 8};

  Unit& add(Side side, int x, int y, std::vector<WeaponDSData> weapons = {{}}) {
    return bench.add(side, x, y, armedSheet(weapons));
  }
  // One hit in each shot.
  static AttackResult shots(std::vector<int32_t> damages) {
    AttackResult result;
    result.isMiss = false;
    for (int32_t damage : damages) result.hits.push_back({HitResult{.realDamage = damage}});
    return result;
  }
  // Compares whole strings, so the uid has to fit as well: "DESTROY 1" is about the first unit
  // that was added.
  bool told(const std::string& event) const {
    return std::find(bench.events.begin(), bench.events.end(), event) != bench.events.end();
  }
};

TEST_F(UnitFight, TheFirstWeaponThatIsReadyIsTaken) {
  const WeaponDSData ready{}, cooling{.CDTime = 1}, part{.AdditionalPartID = 5};
  // A weapon that only brings an additional part is passed over, and one that cools down is taken
  // only if none is ready: the first case skips places 0 and 1 and ends at 2. Where nothing fits,
  // or the list is empty, the index is 0.
  const std::pair<std::vector<WeaponDSData>, int32_t> cases[]{
      {{part, cooling, ready, ready}, 2}, {{part, cooling}, 1}, {{part, part}, 0}, {{}, 0}};
  int y = 0;
  for (const auto& [weapons, index] : cases) EXPECT_EQ(add(Side::Player, 0, y++, weapons).equipIndex, index);
}

TEST_F(UnitFight, AnAreaThatBeginsOnTheTargetIsPreferred) {
  constexpr auto line = static_cast<int32_t>(Common::RangeType::Line);
  Unit& unit = add(Side::Player, 0, 0,
                   {{.MinRange = 1, .MaxRange = 4, .AttackRangeType = line, .AttackRangeValue1 = 4}});
  // The enemies stand in one row, so an area that begins on a nearer one could take in those
  // behind it too. For each target the area that begins on its own tile has to win.
  add(Side::Enemy, 1, 0);
  const Unit& second = add(Side::Enemy, 2, 0);
  const Unit& third = add(Side::Enemy, 3, 0);
  unit.CalcArea();
  unit.CalcValidTarget(false);
  EXPECT_EQ(unit.GetDamageArea(second)->beginNode, second.node);
  EXPECT_EQ(unit.GetDamageArea(third)->beginNode, third.node);
}

TEST_F(UnitFight, ItFallsOnTheLastShotAlone) {
  Unit& unit = add(Side::Enemy, 2, 2);
  // The first shot alone takes all the 1000 HP. The unit must stay up with 0 HP until the last
  // shot has landed, or the rest would hit nobody.
  AttackResult result = shots({1000, 50, 50});
  result.abnormalStatus = {11};
  unit.StartDefend(false);
  unit.DoHurt(result, 0);
  EXPECT_EQ(unit.curHP, 0);
  EXPECT_FALSE(unit.IsDead());
  unit.DoHurt(result, -1);  // all that are left
  EXPECT_TRUE(unit.IsDead());
  // The tile is free as soon as the unit falls, while "DEAD" is reported only after it has gone
  // down. The status that came with the attack is not put on a unit that fell.
  EXPECT_FALSE(bench.tile(2, 2).unit);
  EXPECT_FALSE(unit.CheckStatus(11));
  EXPECT_TRUE(told("DESTROY 1"));
  const size_t events = bench.events.size();
  // Hits on a unit that is already dead must not report its end a second time.
  unit.DoHurt(result, -1);
  EXPECT_EQ(bench.events.size(), events);
  bench.run(1.2f);
  EXPECT_TRUE(told("DEAD 1"));  // once it is down
}

// Or the fight would go on, and the defender strike back, once for each of them.
TEST_F(UnitFight, AReactionThatIsOverDoesNotCountForTheNextShot) {
  Unit& unit = add(Side::Enemy, 2, 2);
  int reports = 0;
  // The sink is global and holds a reference to `reports`, so the former one has to come back
  // before the test ends. A failed ASSERT in between would leave the test early and skip that.
  const auto former =
      Debug::setSink([&](auto, const auto& text) { reports += text.starts_with("UnitHurt :"); });
  const AttackResult result = shots({10, 10});
  unit.StartDefend(false);
  unit.DoHurt(result, 0);
  // Long enough for the reaction to the first shot to be over. No report may come yet, as a second
  // shot is still to land.
  bench.run(0.7f);
  unit.DoHurt(result, -1);
  EXPECT_EQ(reports, 0);
  bench.run(0.7f);
  EXPECT_EQ(reports, 1);
  Debug::setSink(former);
}

TEST_F(UnitFight, EachShotOfAHealGivesItsOwnHits) {
  Unit& unit = add(Side::Player, 2, 2);
  setHP(unit, 100);
  AttackResult result = shots({30, 20, 40});
  result.isHeal = true;
  unit.StartDefend(false);
  // The first shot gives 30, from 100 to 130. The next call has -1 for all that are left, 20 + 40,
  // which makes 190.
  unit.DoHeal(result, 0);
  EXPECT_EQ(unit.curHP, 130);
  unit.DoHeal(result, -1);
  EXPECT_EQ(unit.curHP, 190);
  // More than the unit can have is cut to its full HP.
  unit.UpdateHP(5000);
  EXPECT_EQ(unit.curHP, 1000);
}

// What its clips call, whether they are there or not.
TEST_F(UnitFight, AHumanoidFiresWhenItsClipSaysSo) {
  for (const char* clip : {"attack_melee", "nobody has made it"}) {
    auto sheet = armedSheet({{.Time = 1}});
    sheet->weaponInfos[0]->atkActionID = clip;
    sheet->weaponInfos[0]->isCombat = true;
    Unit& unit = bench.add(Side::Player, 1, 1, sheet);
    unit.UpdateAnimator();
    // A clip that does not exist gets the same length as the one that does, so an attack without
    // its clip runs through the same steps.
    EXPECT_FLOAT_EQ(unit.getAnimateLength("ClipAttack"), 1.2f);
    unit.SetupAttack(0, unit);
    unit.StartAttack(bench.tile(2, 1), {});
    // waitingEvent names what is still to come: after 0.35 seconds the weapon is ready and the
    // shot is awaited, after 0.65 the shot is done, and after 1.35 nothing is left. The only round
    // is already spent before the shot is fired.
    EXPECT_EQ(unit.waitingEvent, Unit::AniEvents::WeaponReady);
    bench.run(0.35f);
    EXPECT_EQ(unit.waitingEvent, Unit::AniEvents::WeaponFired);
    EXPECT_EQ(unit.GetWeapon(0)->remainAmmo(), 0);
    bench.run(0.3f);
    EXPECT_EQ(unit.waitingEvent, Unit::AniEvents::ActionComplete);
    bench.run(0.7f);
    EXPECT_EQ(unit.waitingEvent, Unit::AniEvents::None);
  }
}

TEST_F(UnitFight, IdlesNeverRepeatThemselvesAndDrawNothingFromTheBattle) {
  Unit& unit = add(Side::Player, 1, 1);
  bench.draws({});
  const auto animator = unit.component<engine::Animator>();
  const auto idle = [&] {
    std::string flags;
    // Each key has seven letters, so a length of seven means that exactly one of the flags is set.
    for (const char* key : {"isIdleA", "isIdleB", "isIdleC", "isIdleD"})
      if (animator->get(key) == engine::Json(true)) flags += key;
    return flags;
  };
  std::string last;
  for (int i = 0; i < 50; ++i) {
    unit.PlayIdleAnim();
    EXPECT_EQ(idle().size(), 7u);
    EXPECT_NE(idle(), last);
    last = idle();
  }
  // A dead unit starts no new idle, so its flags stay as they were.
  unit.isDead = true;
  unit.PlayIdleAnim();
  EXPECT_EQ(idle(), last);
}

TEST_F(UnitFight, ATurretStaysOnItsTileAndFiresByTheClock) {
  // The turret is made by hand and not by bench.add, so the grid may still be missing, and
  // LinkWith needs a tile from it.
  if (!MapNav::instance) bench.layGrid();
  const auto sheet = armedSheet({{.AttackTime = 3, .Time = 5}});
  Unit& turret = Unit::Create(static_cast<int32_t>(Common::ActionType::Turret),
                              *TurretModel::Create(*ModelCombiner::unitRoot(), "turret"));
  turret.Init(false, false, 7, 0, sheet, Common::UnitType::Enemy, Side::Enemy, Common::Owner::Enemy, 0, 100,
              [](Unit&, int32_t) {});
  turret.EquipWeapon(0);
  turret.Setup();
  turret.LinkWith(&bench.tile(3, 3), true, false);
  turret.CalcMovementArea();
  EXPECT_THAT(turret.moveArea(), ElementsAre(&bench.tile(3, 3)));

  turret.StartAttack(bench.tile(4, 3), {});
  bench.run(0.1f);
  // One attack takes one of the five rounds, although AttackTime is 3.
  EXPECT_EQ(turret.GetWeapon(0)->remainAmmo(), 4);
  EXPECT_EQ(turret.waitingEvent, Unit::AniEvents::WeaponReady);
  bench.run(0.5f);
  EXPECT_EQ(turret.waitingEvent, Unit::AniEvents::None);  // or the fight would have it fire again
  EXPECT_EQ(turret.GetWeapon(0)->remainAmmo(), 4);

  turret.PlayDown();
  bench.run(0.5f);
  turret.Destoryed(false);
  turret.SetActive(true);
  bench.run(0.7f);  // it has no tile to go back to
  EXPECT_EQ(turret.node, nullptr);
}

}  // namespace
