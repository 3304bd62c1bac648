// What the server makes of a battle's end.
#include "devserver/rewards.h"
#include "home/HomeMenu.h"
#include "rules/formulas.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/quests.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

struct QuestResults : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  std::string name = "a device";
  QuestResults() {
    // Done before the login. Every level gets the same reward group with the chance 100, so that
    // the results do not hang on the level or on a draw.
    server.world.change([](DSStuff& tables) {
      for (const auto& levels : tables.RewardLvDSList)
        levels->groupReward01 = 101, levels->groupRewardChance01 = 100;
    });
    client.send(RequestJPLogin{.loginName = name});
    client.receive();
  }

  const Player& player() const { return client.session->player(); }
  ResponseStartQuest start(int32_t quest = 1001) {
    return client.ask<ResponseStartQuest>(RequestStartQuest{.quest_id = quest, .team_id = 1});
  }
  // The flag is a set of bits, one for each goal: 1 is the victory, and 0 means defeat.
  ResponseEndQuest end(int32_t flag, int32_t quest = 1001) {
    return client.ask<ResponseEndQuest>(
        RequestEndQuest{.quest_id = quest, .team_id = 1, .missionCompeteFlag = flag});
  }
  // The battle has to be started each time, because the server refuses an end for which it knows
  // no battle.
  ResponseEndQuest win(int32_t flag) {
    start();
    return end(flag);
  }
  int32_t refusal(const RequestEndQuest& request) { return client.ask<ErrorCodeData>(request).code; }
};

TEST_F(QuestResults, AVictoryPaysPlayerAndPilotsAndThenSendsWhatHasChanged) {
  const auto battle = start();
  RequestEndQuest request{.quest_id = 1001, .team_id = 1, .missionCompeteFlag = 1};
  // The best pilot is the second unit and not the leader, so that the two bonuses can be told
  // apart.
  request.mvpPilotUID = battle.unitList[1]->pilotUID;
  for (const auto& unit : battle.unitList)
    if (unit->dropItem) request.dropItemList.push_back(unit->dropItem);
  const size_t carried = request.dropItemList.size();
  // Without anything carried, the later comparison of the drops would prove little.
  ASSERT_GT(carried, 0u);
  // An item that no unit carried is added to the claim; the server must leave it out and still pay
  // the rest.
  request.dropItemList.push_back(make<DropItem>({.dropItemID = 4001, .dropItemType = 3, .dropCount = 9}));
  // A copy, since the account itself changes with the victory.
  const AccountData before = *player().account;
  const int32_t leaderBefore = player().pilots[0]->EXP;

  // Uses send and receive instead of ask, because the order and names of all the records are
  // checked and not just the answer.
  client.send(request);
  const std::vector<WireRecord> replies = client.receive();
  ASSERT_EQ(replies.front().name, "ResponseEndQuest");  // screens count up from what the client knows
  ResponseEndQuest result;
  decode(replies.front().body, result);
  EXPECT_EQ(result.dropItemList.size(), carried);  // not what nobody has dropped
  EXPECT_EQ(result.leaderPilotUID, player().pilots[0]->UID);
  EXPECT_EQ(result.mvpUnitPilotUID, player().pilots[1]->UID);
  EXPECT_GT(result.mvpExpBonus, 0);
  EXPECT_EQ(result.questHistroy->rewardFlag, 1);
  EXPECT_EQ(player().pilots[0]->EXP, leaderBefore + result.pilotExp + result.leaderExpBonus);

  // The first victory brings the first new level, and with it new strength.
  const AccountData& now = *player().account;
  EXPECT_EQ(now.Money, before.Money + result.money + 1000);  // with the reward for the first time
  EXPECT_EQ(now.LV, 2);
  EXPECT_EQ(now.AP, 22);
  std::vector<std::string> names;
  for (const WireRecord& reply : replies) names.push_back(reply.name);
  EXPECT_THAT(names, testing::IsSupersetOf({"AccountData", "AccountCalcAttri", "PilotInsList", "ItemInsList",
                                            "MissionRecordList"}));
}

TEST_F(QuestResults, TheLevelOfTheWarBringsItsNews) {
  AccountData& account = *player().account;
  account.LV = HomeMenu::LIMIT_LV - 1;
  // One point short of the next level, so the first victory is sure to reach the limit. In the
  // second round the player is already there, and the news must not come again.
  account.EXP = Common::GetPlayerNextExp(account.LV) - 1;
  for (const bool isReached : {true, false}) {  // once
    start();
    client.send(RequestEndQuest{.quest_id = 1001, .team_id = 1, .missionCompeteFlag = 1});
    EXPECT_EQ(std::ranges::count(client.receive(), "CB_LastWeekWorldWarResult", &WireRecord::name),
              isReached);
  }
}

TEST_F(QuestResults, EachGoalIsRewardedOnce) {
  const auto diamonds = [&] { return player().crystals->TFreeMoney; };
  const int32_t money = player().account->Money, before = diamonds();
  // The flags 1 and 2 give 3. The pay excludes the 1000 for the first victory, which is added
  // separately in the next line.
  const int32_t pay = win(1 | 2).money;
  EXPECT_EQ(player().account->Money, money + pay + 1000);
  EXPECT_EQ(diamonds(), before);
  // The goals are gathered over several battles: 3 from before joined with 13 gives 15, although
  // goal 2 was not reached this time. The 5 diamonds come now and not again in the third battle.
  EXPECT_EQ(win(1 | 4 | 8).questHistroy->rewardFlag, 15);  // together with the first one
  EXPECT_EQ(diamonds(), before + 5);
  EXPECT_EQ(win(15).questHistroy->competeCount, 3);
  EXPECT_EQ(diamonds(), before + 5);
  // The usual pay comes three times but the 1000 only once.
  EXPECT_EQ(player().account->Money, money + 3 * pay + 1000);
  std::vector<int32_t> counted;
  for (const auto& mission : player().missions)
    if (mission->condType == questsWon) counted.push_back(mission->count);
  // The list must not be empty, as Each would also hold for an empty one.
  EXPECT_THAT(counted, testing::AllOf(testing::Not(testing::IsEmpty()), testing::Each(3)));
}

TEST_F(QuestResults, ADefeatBringsNothingAndNoHistory) {
  start();
  // Read after the start, so that only the end of the battle is measured.
  const int32_t money = player().account->Money;
  EXPECT_FALSE(end(0).questHistroy);
  EXPECT_EQ(player().account->Money, money);
  EXPECT_TRUE(player().quests.empty());
}

// The answer may have been lost with the connection.
TEST_F(QuestResults, OnlyTheSameRequestIsAnsweredAgain) {
  const RequestEndQuest victory{.quest_id = 1001, .team_id = 1, .missionCompeteFlag = 1};
  // No battle has been started yet, so there is neither one to end nor an answer to repeat.
  EXPECT_EQ(refusal(victory), ErrorCode::QUEST_RECORD_NOT_FOUND);
  const ResponseEndQuest first = win(1);
  const int32_t money = player().account->Money;
  // A second connection to the same account, made while the first client still exists; player()
  // goes on reading through the first.
  TinyClient again{server};
  std::string password = client.session->password();
  again.send(RequestJPLogin{.password = password, .loginName = name});
  again.receive();
  // No new battle is started here, so this is the earlier answer repeated, and the money below
  // stays as it was.
  EXPECT_EQ(encode(again.ask<ResponseEndQuest>(victory)), encode(first));
  EXPECT_EQ(player().account->Money, money);
  // First the same quest with other goals, then another quest with the same ones: either
  // difference makes it a new request, for which no battle is open.
  for (const auto& [quest, flag] : {std::pair{1001, 3}, {1002, 1}})
    EXPECT_EQ(refusal({.quest_id = quest, .team_id = 1, .missionCompeteFlag = flag}),
              ErrorCode::QUEST_RECORD_NOT_FOUND);
}

}  // namespace
}  // namespace devserver
