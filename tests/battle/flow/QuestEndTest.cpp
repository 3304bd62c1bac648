// What wins a quest battle and what loses it, its bonus goals, and what the server is told.
#include "tests/battle/BattleBench.h"

namespace {

using Common::BattleBonusType;
using Common::Side;
using Common::UWinLoseCondition;
using Outcome = BattleMain::Outcome;
using State = BattleBase::BattleState;

Ptr<UnitInfo> sheet(int32_t hp) {
  auto made = make<UnitInfo>();
  made->baseHp = hp;
  return made;
}

struct QuestEnd : testing::Test {
  BattleBench<> bench{6, 6};
  BattleMain& battle = *bench.battle;
  Ptr<ResponseStartQuest> data = make<ResponseStartQuest>({.quest_ID = 1, .MaxRound = 20});

  QuestEnd() { DataManager::instance()->UpdateQuestData(data); }
  // Counts how often the end of the battle was announced.
  long banners() const { return std::count(bench.events.begin(), bench.events.end(), "endGameEvent"); }
};

TEST(WinLoseCheck, WinningComesBeforeLosing) {
  using C = UWinLoseCondition;
  struct Case {
    std::vector<C> holds, win, lose;
    Outcome outcome;
  };
  // With both conditions met, the win counts. The same TurnOver wins or loses depending on the
  // list it is in. The last two rows have empty lose lists: AllUnitDestroyed and BIG_TURN_OVER
  // lose the battle without being listed.
  for (const Case& c :
       {Case{{}, {C::AllEnemyDestroyed}, {C::TurnOver}, Outcome::open},
        {{C::AllEnemyDestroyed, C::TurnOver}, {C::AllEnemyDestroyed}, {C::TurnOver}, Outcome::won},
        {{C::TurnOver}, {C::AllEnemyDestroyed}, {C::TurnOver}, Outcome::lost},
        {{C::TurnOver}, {C::AllEnemyDestroyed, C::TurnOver}, {}, Outcome::won},
        {{C::AllUnitDestroyed}, {C::AllEnemyDestroyed}, {}, Outcome::lost},
        {{C::BIG_TURN_OVER}, {C::AllEnemyDestroyed}, {}, Outcome::lost}}) {
    BattleMain::WLTable table;
    for (const C id : c.holds) table[id] = true;
    EXPECT_EQ(BattleMain::WinLoseCheck(table, {c.win, c.lose}), c.outcome);
  }
}

TEST_F(QuestEnd, ABattleEndsOnce) {
  bench.add(Side::Player, 0, 0, sheet(100));
  const Unit& enemy = bench.add(Side::Enemy, 5, 5, sheet(100));
  EXPECT_FALSE(battle.EndGame());
  // The end is decided by the count of units on each side, so lowering it is enough; the enemy
  // itself is still on the map.
  battle.addUnitCount(enemy, -1);
  EXPECT_TRUE(battle.EndGame());
  EXPECT_TRUE(battle.isWin);
  const auto request = battle.endGameRequest;
  EXPECT_TRUE(battle.EndGame());  // asked again while the banner is up
  EXPECT_EQ(banners(), 1);
  // The same object, not merely an equal one: a second call must not build a new request.
  EXPECT_EQ(battle.endGameRequest, request);
}

TEST_F(QuestEnd, ABossThatHasJustFallenCountsAsDestroyed) {
  Unit& boss = bench.add(Side::Enemy, 5, 5, sheet(100));
  boss.unitType = Common::UnitType::EnemyBoss;
  // The arguments are the kind of goal, its number, and whether it was already met in an earlier
  // battle.
  battle.AddBonus(static_cast<int32_t>(BattleBonusType::TargetDestroy), 1, false);
  battle.UpdateBonusStatus(battle.bonus[0]);
  EXPECT_FALSE(battle.bonus[0].isValid);
  // The goal has to go by isDead, because a fallen unit is taken off the map only later.
  boss.isDead = true;  // and still on the map
  battle.UpdateBonusStatus(battle.bonus[0]);
  EXPECT_TRUE(battle.bonus[0].isValid);
}

TEST_F(QuestEnd, LosingExactlyTheAllowedShareOfHPIsAllowed) {
  Unit& own = bench.add(Side::Player, 0, 0, sheet(700));
  battle.initPlayerUnitTotalHP = 700;
  battle.AddBonus(static_cast<int32_t>(BattleBonusType::DamageRecevice), 29, false);
  // 29 percent of 700 is 203, so 497 left is just within the goal, while 496 means 204 lost and
  // fails it.
  for (const auto& [hp, isMet] : {std::pair{497, true}, {496, false}}) {
    setHP(own, hp);
    battle.UpdateBonusStatus(battle.bonus[0]);
    EXPECT_EQ(battle.bonus[0].isValid, isMet) << hp;
  }
}

TEST_F(QuestEnd, TheServerIsToldOfGoalsMetNowAndBefore) {
  bench.add(Side::Player, 0, 0, sheet(100));
  battle.AddBonus(static_cast<int32_t>(BattleBonusType::TurnNum), 5, false);
  battle.AddBonus(static_cast<int32_t>(BattleBonusType::DestroyNum), 3, true);
  battle.UpdateBonusStatus(battle.bonus[0]);
  battle.GenerateEndQuestRequest(true);
  // One bit is for the victory and one for each of the two goals. The second was met before and is
  // sent again although nobody was destroyed here.
  EXPECT_EQ(battle.endGameRequest->missionCompeteFlag, 1 | 2 | 4);  // not all of them in this battle
  EXPECT_EQ(battle.endGameRequest->quest_id, 1);
  battle.GenerateEndQuestRequest(false);
  // After a defeat no goal counts, not even one that is met.
  EXPECT_EQ(battle.endGameRequest->missionCompeteFlag, 0);
}

TEST_F(QuestEnd, ADropThatCannotBeShownHoldsNobodyUp) {
  Unit& enemy = bench.add(Side::Enemy, 5, 5, sheet(100));
  battle.SetItemDropEffect(enemy, {.dropItemID = 101, .dropItemType = 4, .dropCount = 1});
  // The count goes up at once and has to come down even if there is nothing to show, or whoever
  // waits for it to reach 0 would wait forever.
  EXPECT_EQ(battle.dropItemEffectCount, 1);
  bench.run(0.1f);
  EXPECT_EQ(battle.dropItemEffectCount, 0);
}

}  // namespace
