// Fights from the tap on a target to the end of both units' parts in it.
#include "battle/combat/DamageArea.h"
#include "battle/combat/Status.h"
#include "battle/flow/BattleEvent.h"
#include "battle/view/hud/AttackDetailPanel.h"
#include "battle/view/hud/BattleAutoPanel.h"
#include "battle/view/hud/SetCombatant.h"
#include "engine/animation/Animator.h"
#include "tests/battle/combat/FightTest.h"
#include "wire/master/enemies.h"
#include "wire/master/skills.h"

namespace {

using Common::Side;
using State = BattleBase::BattleState;
using testing::ElementsAre;

// What is told of a fight, without what the flow of the battle adds.
std::vector<std::string> ofFight(const std::vector<std::string>& events) {
  static const std::vector<std::string> names{"ON_ATTACK",
                                              "unitInFightEvent",
                                              "startFightModeEvent",
                                              "unitHPChangeEvent",
                                              "unitHurtEvent",
                                              "endFightModeEvent",
                                              "ACTION_COMPLETED",
                                              "unitAfterFightEvent",
                                              "POST_FIGHT_COMPLETED",
                                              "POST_ACTION_COMPLETED",
                                              "unitActionCompletedEvent",
                                              "DESTROY",
                                              "DEAD"};
  std::vector<std::string> told;
  // Compares the word before the first space. An event without a space is compared whole, since
  // substr then takes all of it.
  for (const auto& event : events)
    if (std::ranges::count(names, event.substr(0, event.find(' '))) > 0) told.push_back(event);
  return told;
}

// Two robots side by side, `a` of the player and `d` of the enemy. They are added first and so are
// units 1 and 2 in the diary. `weapon` and `counter` are the first weapons on their sheets, and a
// test sets them up before the fight is decided. The base depends on Controller, so its members
// must be named by `using` to be found.
template <class Controller>
struct FightsOf : FightTestOf<Controller> {
  using Test = FightTestOf<Controller>;
  using Test::battle, Test::bench, Test::fights, Test::robot;

  Unit& a = bench.add(Side::Player, 2, 2, robot());
  Unit& d = bench.add(Side::Enemy, 3, 2, robot());
  WeaponInfo &weapon = *a.unitInfo->weaponInfos.front(), &counter = *d.unitInfo->weaponInfos.front();

  // Gives `unit` the turn.
  void activate(Unit& unit) {
    // The chosen unit gets speed 2 against 1 and so comes first in the order. The second that
    // follows lets its turn open, and the diary is cleared at the end so that it starts with what
    // the test itself does.
    battle.beginTurn();
    for (Unit* each : {&a, &d})
      each->actionsSpeed = {{std::to_string(each->uid) + "_0", each == &unit ? 2 : 1}};
    battle.OrderAction();
    battle.ActivityUnit(false);
    bench.run(1);
    bench.events.clear();
  }
  // As units do that act by themselves.
  void attack(Unit& by, Unit& on) {
    // Targets are worked out before the preview, and the preview sets up what the confirmation
    // then fights. No tap and no turn of `by` is needed, and the diary is not cleared.
    battle.beginTurn();
    by.CalcValidTarget(true);
    fights.UnitPreviewFight(false, by, on);
    fights.UnitConfirmFight();
  }
  void tap(Unit& target) { battle.clickNode(target.node); }

  // Until `event` has come, which may take a minute.
  bool runUntil(const std::string& event) {
    // Searches all that was noted since the diary was last cleared. Whoever waits for the same
    // event a second time must clear it first, or this returns at once.
    for (int i = 0; i < 3000; ++i) {
      if (std::ranges::count(bench.events, event) > 0) return true;
      bench.run(0);
    }
    return false;
  }
};

// The attacker is told of twice with ON_ATTACK: when the fight is settled and when it strikes. Its
// action ends before the defender's part does, so "unitAfterFightEvent 2" is the last line, and
// tests wait for it to have seen the whole fight.
const std::vector<std::string> fightWithCounter{"ON_ATTACK 1",
                                                "unitInFightEvent 1",
                                                "unitInFightEvent 2",
                                                "startFightModeEvent",
                                                "ON_ATTACK 1",
                                                "unitHPChangeEvent 2 -40",
                                                "unitHurtEvent 2",
                                                "ON_ATTACK 2",
                                                "unitHPChangeEvent 1 -17",
                                                "unitHurtEvent 1",
                                                "endFightModeEvent",
                                                "ACTION_COMPLETED 1",
                                                "unitAfterFightEvent 1",
                                                "POST_FIGHT_COMPLETED 1",
                                                "POST_ACTION_COMPLETED 1",
                                                "unitActionCompletedEvent 1",
                                                "POST_FIGHT_COMPLETED 2",
                                                "unitAfterFightEvent 2"};

using Journey = FightsOf<BattleMain>;

TEST_F(Journey, FromTheTapOnTheTargetToTheNextUnitsTurn) {
  constexpr int32_t crackedArmour = 11;
  counter.canCounter = true;
  counter.dsData->ShieldRate = 40;
  counter.dsData->ShieldDEF = 50;
  weapon.dsData->StatusID = crackedArmour;
  weapon.dsData->StatusRate = 30;
  a.unitInfo->baseLuk = 2100;
  // Comes after the weapons and the luck are set, so that the whole turn is played with them.
  activate(a);

  tap(d);
  EXPECT_EQ(battle.GetBattleState(), State::ConfirmUnitTarget);
  EXPECT_EQ(a.curHP, 1000);
  // One number for each roll, in the order in which the rolls are made: four for the attack, three
  // for the counter. 0.395 lies just under the shield's 40 percent and 0.295 just under the
  // status' 30, while 0.995 lets the counter's critical and its block fail. A roll added or moved
  // in the fight shifts the meaning of all that follow.
  bench.draws({0.005f, 0.195f, 0.395f, 0.295f,  // lands, critical, blocked, cracks
               0.005f, 0.995f, 0.995f});
  battle.FightConfirm();
  // The generator is shared, so the script must not stay behind. It can go this early because
  // FightConfirm has already made the rolls; the rest only plays them.
  engine::Random::game().script = nullptr;
  EXPECT_THAT(fights.resultList.front()->atkResult->abnormalStatus, ElementsAre(crackedArmour));
  ASSERT_TRUE(runUntil("unitActiveEvent 2"));
  EXPECT_EQ(ofFight(bench.events), fightWithCounter);
  EXPECT_EQ(d.curHP, 960);  // 67, a fifth more, half of it blocked
  EXPECT_EQ(a.curHP, 983);  // luck defends, too
  EXPECT_EQ(battle.activeUnit, &d);
}

using Fights = FightsOf<Arena>;

// As the server would record the fight that has just been decided.
BattleStepData recorded(const List<FightResult>& results) {
  // Expects at least one result, as attacker and target are taken from the first. All results
  // belong to one attacker.
  BattleStepData step;
  const auto uid = [](const Ref<Unit>& unit) { return static_cast<uint8_t>(unit->uid); };
  const auto changeOf = [&](const Ref<Unit>& unit, const Ptr<AttackResult>& result) {
    auto change = result->generateStatusChange(unit->uid);
    change->battleUnitID = uid(unit);
    change->status_ID = result->abnormalStatus;
    // Written anew from the hits, one flag after the other across all shots, so 2 shots of 3 hits
    // give 6 flags. Bit 0 is a hit, bit 1 a critical, bit 2 a block, and bit 3 is set each time: a
    // blocked critical that lands is 1 + 2 + 4 + 8 = 15, a plain miss is 8.
    change->hitFlags.clear();
    for (const auto& shot : result->hits)
      for (const HitResult& hit : shot)
        change->hitFlags.push_back(
            static_cast<uint8_t>((hit.isMiss ? 0 : 1) | hit.isCri << 1 | result->isBlocked << 2 | 1 << 3));
    return change;
  };
  const Ref<Unit> attacker = results.front()->atk;
  step.battleUnitID = uid(attacker);
  step.attackers = {uid(attacker)};
  // Index 0 and ID 1 are fixed here and for the defenders below, so this only fits fights with the
  // units' first weapons.
  step.attackersWeapon_Index = {0};
  step.attackersWeapon_ID = {1};
  step.targetUnitID = uid(results.front()->def);
  for (const auto& result : results) {
    step.defeners.push_back(uid(result->def));
    step.defenersWeapon_Index.push_back(0);
    step.defenersWeapon_ID.push_back(1);
    step.status.push_back(changeOf(result->def, result->atkResult));
    // The attacker's change follows that of the defender who struck back; one who did not leaves
    // no entry for it.
    if (result->defResult) step.status.push_back(changeOf(attacker, result->defResult));
  }
  return step;
}

// Each test runs twice, with true as a replay and with false as a step of a synchronous battle,
// and must hold for both.
struct RecordedFights : Fights, testing::WithParamInterface<bool> {
  void play(const BattleStepData& step) {
    if (GetParam())
      fights.ReplayUnitPreviewFight(step);
    else
      fights.SyncBattlePreviewFight(step);
  }
};
INSTANTIATE_TEST_SUITE_P(SynchronousAndReplay, RecordedFights, testing::Bool());

TEST_P(RecordedFights, PlayAsTheyWerePlayedHere) {
  counter.canCounter = true;
  // Several shots with several hits, which can miss or be blocked, leave much to chance. Both runs
  // only come out alike if the second follows the record and does not roll again.
  weapon.dsData->AttackTime = 2;
  weapon.dsData->HitTime = 3;
  weapon.baseHit = 400;
  counter.dsData->ShieldRate = counter.dsData->ShieldDEF = 50;
  BattleStepData step;
  // Keeps the step when the attack is announced, as the results are known by then; `step` must
  // outlive the listener's use.
  BattleEvent::unitAttackEvent.add(&battle, [&](Unit&, const List<FightResult>& r) { step = recorded(r); });
  activate(a);
  tap(d);
  battle.FightConfirm();
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  const auto events = ofFight(bench.events);
  const int32_t hpOfA = a.curHP, hpOfD = d.curHP;
  EXPECT_LT(hpOfA, 1000);

  // HP and diary go back to the start, so that the second run can be compared with the first and
  // the wait below does not find the old event.
  setHP(a, 1000);
  setHP(d, 1000);
  bench.events.clear();
  play(step);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  EXPECT_EQ(ofFight(bench.events), events);
  EXPECT_EQ(a.curHP, hpOfA);
  EXPECT_EQ(d.curHP, hpOfD);
}

// Each unit reports the end of its part once.
TEST_P(RecordedFights, WhoIsNamedTwiceIsHitOnce) {
  BattleStepData step;
  BattleEvent::unitAttackEvent.add(&battle, [&](Unit&, const List<FightResult>& r) { step = recorded(r); });
  attack(a, d);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  // Only the list of defenders gets the second entry; there is still one change of status for it.
  step.defeners.push_back(step.defeners.front());
  const float begin = bench.engine.clock.time();
  bench.events.clear();
  play(step);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  // Waiting for a second report from the same unit would drag the fight out, since only one comes.
  EXPECT_LT(bench.engine.clock.time() - begin, 10);
  // HP is not restored in between: 1000 less 67 for the first fight and 67 for the recorded one. A
  // double hit would leave 799.
  EXPECT_EQ(d.curHP, 866);
}

TEST_P(RecordedFights, OneWithoutATargetIsNotPlayed) {
  // There is no unit 9 on the map, so the step names an attacker but nobody to strike.
  play({.battleUnitID = 1, .targetUnitID = 9, .attackers = {1}, .defeners = {9}});
  bench.run(1);
  EXPECT_THAT(bench.events, testing::Not(testing::Contains("startFightModeEvent")));
  // A replay goes on with the next step; the server's battle has lost its course.
  EXPECT_EQ(std::ranges::count(bench.events, "ACTION_COMPLETED 1"), GetParam());
}

TEST_F(Fights, APreviewChangesNobodyAndCanBeTakenBack) {
  activate(a);
  tap(d);
  ASSERT_EQ(battle.GetBattleState(), State::ConfirmUnitTarget);
  // The situations are kept by the defender's uid, and they are there from the preview on, before
  // anything is confirmed.
  const auto& s = *fights.situationMap.at(d.uid);
  EXPECT_EQ(s.atkHit, 100);
  EXPECT_EQ(s.atkFinalDamage, 67);
  fights.UnitCancelFight();
  EXPECT_EQ(battle.GetBattleState(), State::OrderUnit);
  EXPECT_EQ(d.curHP, 1000);
}

// On coming into the woods, staying, changing to others and leaving; for one who knows the woods.
TEST_F(Fights, ThePreviewCountsTheGroundThatItStrikesFrom) {
  constexpr int32_t woods = 2, woodcraft = 115, inCover = 14;
  const auto store = DataManager::instance();
  // A tile holds its ground both as a number and as a row of the master data; the two are changed
  // together so that they agree.
  const auto lay = [&, rows = store->GetLandformDataList()](int x, int y, int32_t landform) {
    bench.tile(x, y).tileType = landform;
    bench.tile(x, y).dsData = rows.first(&LandformDSData::ID, landform);
  };
  const auto sheet = robot();
  // The skill is put on the sheet before the unit is made from it.
  sheet->skillDataMap[Common::SkillType::Landform] = {
      store->GetSkillDataList().first(&SkillDSData::ID, woodcraft)};
  Unit& scout = bench.add(Side::Player, 2, 1, sheet);
  counter.canCounter = true;
  counter.baseHit = 400;  // so that it may miss

  struct Counter {
    int32_t damage, hit;
    bool operator==(const Counter&) const = default;
  };
  // Fights once from the given tile and checks that three counts of the counter agree: the preview
  // that the player sees, the one settled unseen, and the fight itself. The first is read from the
  // final values, the other two from the predicted ones.
  const auto counterAt = [&](int x, int y) {
    // Each call ends in a real fight, so both must be whole again or the later ones would start
    // from what the earlier left.
    setHP(scout, 1000);
    setHP(d, 1000);
    battle.beginTurn();
    scout.goAtOnce(bench.tile(x, y));
    // Must follow the move, as the targets depend on where the scout now stands.
    scout.CalcValidTarget(true);
    const auto statuses = [&] { return std::pair(scout.Get_statusList(), scout.Get_bonus()->robotCSDef); };
    const auto before = statuses();
    fights.UnitPreviewFight(true, scout, d);
    // A copy, because settling the fight again below works on the same map.
    const FightSituation shown = *fights.situationMap.at(d.uid);
    fights.settleUnseen(scout, d);
    const FightSituation unseen = *fights.situationMap.at(d.uid);
    EXPECT_EQ(statuses(), before) << "looking changes nothing";
    fights.UnitPreviewFight(true, scout, d);
    fights.UnitConfirmFight();
    const FightSituation fought = *fights.situationMap.at(d.uid);
    const Counter counted{fought.defPreditDamage, fought.defPreditHit};
    EXPECT_EQ(counted, Counter(shown.defFinalDamage, shown.defHit));
    EXPECT_EQ(counted, Counter(unseen.defPreditDamage, unseen.defPreditHit));
    EXPECT_TRUE(runUntil("fightEndedEvent"));
    // The next call waits for fightEndedEvent as well and must not find this one.
    bench.events.clear();
    return counted;
  };
  lay(3, 1, woods);
  lay(4, 2, woods);
  // All three places are next to the defender at (3, 2), so distance plays no part and only the
  // ground can change the numbers. The visits go into the woods, stay, change to other woods and
  // leave.
  const Counter covered = counterAt(3, 1);
  EXPECT_TRUE(scout.CheckStatus(inCover));
  EXPECT_EQ(counterAt(3, 1), covered) << "cover does not grow";
  EXPECT_EQ(counterAt(4, 2), covered);
  const Counter open = counterAt(3, 3);
  EXPECT_GT(open.damage, covered.damage);
  EXPECT_GT(open.hit, covered.hit);
}

TEST_F(Fights, OnlyTheFirstAnswerCounts) {
  activate(a);
  tap(d);
  battle.FightConfirm();
  const auto decided = fights.resultList;
  // The fight is already running, so a second confirmation must not roll again, nor may the cancel
  // bring back the choice of orders.
  battle.FightConfirm();
  fights.UnitCancelFight();
  EXPECT_EQ(fights.resultList, decided);
  EXPECT_EQ(battle.GetBattleState(), State::UnitFight);
}

TEST_F(Fights, PanelsComeAndGoWithTheAttack) {
  battle.isAutoBattle = true;
  BattleAutoPanel& banner = *BattleAutoPanel::instance;
  banner.Show();
  const Object& numbers = AttackDetailPanel::instance->setAttack->object();
  // The banner of the auto mode comes first, the numbers of the attack second. They take turns:
  // the banner gives way once the strike starts and is back after the fight.
  const auto shown = [&] { return std::pair(banner.DisplayGO->isActiveSelf(), numbers.isActiveSelf()); };
  attack(a, d);
  EXPECT_EQ(shown(), std::pair(true, false));
  ASSERT_TRUE(runUntil("strikeStartedEvent"));
  bench.run(0.4f);
  EXPECT_EQ(shown(), std::pair(false, true));
  ASSERT_TRUE(runUntil("fightEndedEvent"));
  bench.run(0.4f);
  EXPECT_EQ(shown(), std::pair(true, false));
}

TEST_F(Fights, WhoCanHitNobodyEndsItsAction) {
  // Moves the defender out of reach before the attack. The action must still be closed in full, or
  // the turn would never pass on; unit 2 is not told of anything.
  d.LinkWith(&bench.tile(7, 7), true, false);
  attack(a, d);
  EXPECT_THAT(ofFight(bench.events),
              ElementsAre("ON_ATTACK 1", "ACTION_COMPLETED 1", "unitAfterFightEvent 1",
                          "POST_FIGHT_COMPLETED 1", "POST_ACTION_COMPLETED 1", "unitActionCompletedEvent 1"));
}

TEST_F(Fights, AWeaponThatHasJustCooledDownStrikesBack) {
  counter.canCounter = true;
  counter.dsData->CDTime = 1;
  // The use starts the cooling, and activate() then begins the next turn. With a CDTime of 1 that
  // is enough for the weapon to be ready.
  d.GetWeapon(0)->UpdateUse();
  activate(a);  // in the next turn
  tap(d);
  EXPECT_TRUE(fights.situationMap.at(d.uid)->defCounter);
}

TEST_F(Fights, WhoFallsDoesNotStrikeBack) {
  counter.canCounter = true;
  // 60 is less than the 67 that the attack does. The wait is for "DEAD 2", since one who falls
  // never reaches "unitAfterFightEvent 2".
  setHP(d, 60);
  activate(a);
  tap(d);
  battle.FightConfirm();
  ASSERT_TRUE(runUntil("DEAD 2"));
  EXPECT_EQ(a.curHP, 1000);
  ASSERT_EQ(battle.mvpRecord.size(), 1U);
  EXPECT_EQ(battle.mvpRecord.front()->unitUID, a.uid);
  EXPECT_THAT(ofFight(bench.events), testing::Not(testing::Contains("unitAfterFightEvent 2")));
}

// A short line ends before him, and a burst around the defender can be smaller than its reach.
TEST_F(Fights, ACounterWhoseShapeMissesTheAttackerHitsHimAllTheSame) {
  counter.canCounter = true;
  counter.dsData->AttackRangeType = static_cast<int32_t>(Common::RangeType::SelfLine);
  counter.dsData->AttackRangeValue1 = 1;
  activate(a);
  tap(d);
  battle.FightConfirm();
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  EXPECT_LT(a.curHP, 1000);
}

TEST_F(Fights, ACounterHitsTheAttackerAloneAndOnce) {
  counter.canCounter = true;
  counter.dsData->AttackRangeType = static_cast<int32_t>(Common::RangeType::Target);
  counter.dsData->AttackRangeValue1 = 1;
  // Stands next to the attacker, within the burst of the counter, but is not part of this fight.
  // The attacker loses 67 once and is left with 933.
  const Unit& friendOfA = bench.add(Side::Player, 2, 3, robot());
  attack(a, d);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  EXPECT_EQ(a.curHP, 933);
  EXPECT_EQ(friendOfA.curHP, 1000);
}

// The player's units take leave one after the other before they go.
TEST_F(Fights, AnUltimateEndsWhenAllItsVictimsHaveTakenLeave) {
  Unit& friendOfA = bench.add(Side::Player, 2, 3, robot());
  // One hit of 67 fells either of them, and the burst around the first reaches the second, who is
  // unit 3.
  setHP(a, 10);
  setHP(friendOfA, 10);
  counter.isUltimate = true;
  counter.dsData->AttackRangeType = static_cast<int32_t>(Common::RangeType::Target);
  counter.dsData->AttackRangeValue1 = 1;
  attack(d, a);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  // An event that never came is found at the end, behind endFightModeEvent, so a victim who does
  // not fall fails the checks as well.
  const auto at = [&](const char* event) { return std::ranges::find(bench.events, event); };
  EXPECT_LT(at("DEAD 1"), at("endFightModeEvent"));
  EXPECT_LT(at("DEAD 3"), at("endFightModeEvent"));
  EXPECT_EQ(battle.retreatUnits.size(), 2U);
}

TEST_F(Fights, AHitIsPlayedThoughTheIdleClipEndsWithIt) {
  attack(a, d);
  ASSERT_TRUE(runUntil("unitHurtEvent 2"));
  // Called by hand just as the hit begins, as if the idle clip had run out at that moment. The hit
  // must not get lost over it, which the short limit below would show.
  d.OnIdleCompleted();
  const float begin = bench.engine.clock.time();
  ASSERT_TRUE(runUntil("fightEndedEvent"));
  EXPECT_LT(bench.engine.clock.time() - begin, 5);
}

// Without its animator a unit never tells how far it is.
struct StalledFights : Fights {
  // Switches off only the animator; the unit still stands on its tile, can be hit and takes part
  // in the battle.
  static void stall(Unit& unit) { unit.component<engine::Animator>()->setEnabled(false); }
};

TEST_F(StalledFights, AnAttackIsPushedOn) {
  stall(a);
  attack(a, d);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  EXPECT_EQ(d.curHP, 933);
}

TEST_F(StalledFights, AnUltimateThatHasHitDoesNotHitAgain) {
  stall(a);
  weapon.isUltimate = true;
  attack(a, d);
  weapon.isUltimate = false;  // so that nothing else tells of its end
  bench.run(2.5f);            // the camera is there
  // The strike is set off by hand, since the stalled attacker never does it, and takes 67 at once.
  // When the fight is later pushed on to its end, the HP must still be 933 and not 866.
  fights.UnitUltimateFired(a, &d);
  EXPECT_EQ(d.curHP, 933);
  ASSERT_TRUE(runUntil("unitAfterFightEvent 2"));
  EXPECT_EQ(d.curHP, 933);
}

TEST_F(StalledFights, WhoNeverGoesDownLeavesTheMapAllTheSame) {
  stall(d);
  // The hit fells it, but its animator will never report the fall as finished. Both its leaving
  // and the end of the attacker's action must come without that.
  setHP(d, 10);
  attack(a, d);
  EXPECT_TRUE(runUntil("DEAD 2"));
  EXPECT_TRUE(runUntil("ACTION_COMPLETED 1"));
}

TEST_F(StalledFights, OneWhoseAttackerHasGoneEndsAllTheSame) {
  attack(a, d);
  ASSERT_TRUE(runUntil("strikeStartedEvent"));
  // The attacker leaves the map in the middle of its strike, so no further report can come from
  // it. The fight must end without one.
  bench.battle->takeOff(a, true);
  a.Destoryed(true);
  EXPECT_TRUE(runUntil("fightEndedEvent"));
}

}  // namespace
