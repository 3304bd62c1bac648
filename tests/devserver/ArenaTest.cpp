// The arena as the server runs it.
#include "devserver/arena.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/battle/replays.h"
#include "wire/player/mail.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace devserver {
namespace {

// A server and two clients in one process. The tests reach behind the protocol into the players
// and the ladder to set up a case, then act through requests and look at both the answers and the
// server's own data.
struct ArenaOfTheServer : testing::Test {
  Server server{{.world = worldFolder}};
  engine::DateTime now = server.utcNow();
  TinyClient client{server}, rival{server};

  ArenaOfTheServer() {
    // The server reads the fixture's variable at each call, so a test moves time on by assigning
    // to now.
    server.utcNow = [this] { return now; };
    server.poll();
    // The rival logs in first and so ranks directly above the client, which the first test relies
    // on.
    for (const auto& [each, name] : {std::pair{&rival, "a rival"}, {&client, "a device"}}) {
      each->send(RequestJPLogin{.loginName = name});
      each->send(RequestMyAssets());
      // Takes in the answers to the login, so that later calls don't find them.
      each->receive();
    }
  }

  Player& player() const { return client.session->changePlayer(); }
  Player& other() const { return rival.session->changePlayer(); }
  // The points are held as an item; a player who has never got some has no row for it, which
  // counts as 0.
  int32_t points() const {
    const auto held = row(player().items, &ItemInstance::ItemID, 46003);
    return held ? static_cast<int32_t>(held->Count) : 0;
  }
  ResponsePvpFightResult fight(int64_t opponent) {
    return client.ask<ResponsePvpFightResult>(RequestPvpFight{.acctID = opponent});
  }
  // The tests use type 0 for the opponents on offer, 2 for the ranks around the player and 3 for
  // the ranking of the last day.
  List<PvpRankInfo> ranking(int32_t type) {
    return client.ask<ResponsePvpRankInfoList>(RequestPvpRankInfo{type}).ranklist;
  }
  // One robot stays, and it is weak.
  static void weaken(Player& defender) {
    // Team 20 is the defence, the one that others fight in the arena. Its first place is left, so
    // that there is still somebody to beat.
    erase_if(defender.teams, [](const auto& slot) { return slot->teamNumber == 20 && slot->teamIndex > 0; });
    const auto robot = find(defender.robots, row(defender.teams, &TeamSlot::teamNumber, 20)->robotID);
    robot->HPPercent = 1;
  }
};

TEST_F(ArenaOfTheServer, WhoeverBeatsABetterRankTakesItsPlace) {
  weaken(other());
  const int32_t above = rankOf(server, other().id());
  // The ranks checked below hold for neighbours only: the winner takes the rank above, and the
  // loser falls to the one the winner had.
  ASSERT_EQ(rankOf(server, player().id()), above + 1);
  const auto result = fight(other().id());
  EXPECT_TRUE(result.win);
  EXPECT_EQ(rankOf(server, player().id()), above);
  EXPECT_EQ(rankOf(server, other().id()), above + 1);
  // A player starts with 3 fights, and this one has cost him 1.
  EXPECT_EQ(player().account->PvpAP, 2);
  // Neither renown nor points were there before, so the whole amount must equal the prize of this
  // fight.
  EXPECT_EQ(player().account->Renown, result.pvpExp);
  EXPECT_EQ(points(), result.pvpPoint);

  // The rival is there, and hears of it at once.
  BattleRecordList attack;
  for (const auto& record : rival.receive())
    if (record.name == "BattleRecordList") decode(record.body, attack);
  ASSERT_EQ(attack.list.size(), 1u);
  EXPECT_EQ(attack.list.front()->targetUID, other().id());
  EXPECT_EQ(attack.list.front()->result, 1);
  // The UID of the record is also the key to the replay, in which the attacked player is the
  // second team.
  const auto battle = client.ask<BattleResult>(RequestBattleReplay{attack.list.front()->UID});
  EXPECT_EQ(battle.team2AcctID, other().id());

  // Beating him again, from above, changes no ranks.
  fight(other().id());
  EXPECT_EQ(rankOf(server, player().id()), above);
}

TEST_F(ArenaOfTheServer, RefusesFightsThatCannotBe) {
  const auto refusal = [this](int64_t opponent) {
    return client.ask<ErrorCodeData>(RequestPvpFight{.acctID = opponent}).description;
  };
  EXPECT_EQ(refusal(player().id()), "There is no such opponent.");
  EXPECT_EQ(refusal(99), "There is no such opponent.");
  // Both refusals come before the fight is paid for, so all 3 are left.
  EXPECT_EQ(player().account->PvpAP, 3);
  player().account->PvpAP = 0;
  EXPECT_EQ(refusal(other().id()), "You have no arena fight left.");
  // Half an hour brings back exactly one: the next fight takes place, and the one after it is
  // refused again.
  now = now + engine::TimeSpan(0, 30, 0);  // one has grown back
  fight(other().id());
  EXPECT_EQ(refusal(other().id()), "You have no arena fight left.");
}

// But ranks may have moved since he was shown his opponents.
TEST_F(ArenaOfTheServer, NobodyClimbsToTheTopInOneFight) {
  // This is the server's own ladder, best rank first, and not a copy: the swap below changes the
  // ranks for real.
  auto& ladder = ladderOf(server);
  const auto offered = ranking(0);
  // Both are copied as numbers now, since the swap puts somebody else into the first place.
  const int64_t first = ladder[0], shown = offered.front()->UID;
  const auto refusal = client.ask<ErrorCodeData>(RequestPvpFight{.acctID = first});
  EXPECT_EQ(refusal.description, "Your ranks are too far apart.");
  EXPECT_EQ(player().account->PvpAP, 3);
  // The opponent on offer now stands at the top, as far away as the one who was just refused.
  // Because he was shown to the player before, the fight is allowed and paid for.
  std::iter_swap(ladder.begin(), std::ranges::find(ladder, shown));
  fight(shown);
  EXPECT_EQ(player().account->PvpAP, 2);
}

// The lessons take back a robot and its pilot, whom he also had there.
TEST_F(ArenaOfTheServer, ABeginnersDefenceIsHisOwn) {
  const std::string folder = testing::TempDir() + "/beginners";
  // A beginner left over from an earlier run would not be a newcomer.
  std::filesystem::remove_all(folder);
  // Sends the defence back as the server holds it, which it has to accept. The third place must be
  // empty, with neither robot nor pilot, while the second is still filled.
  const auto changeDefence = [](TinyClient& beginner) {
    RequestAssignTeam defence;
    for (const auto& place : beginner.session->player().teams)
      if (place->teamNumber == 20) defence.teamSlotList.push_back(make(*place));
    EXPECT_EQ(defence.teamSlotList.size(), 4u);
    EXPECT_EQ(defence.teamSlotList[2]->robotID, 0);
    EXPECT_EQ(defence.teamSlotList[2]->pilotUID, 0);
    EXPECT_NE(defence.teamSlotList[1]->robotID, 0);
    beginner.ask<TeamSlotList>(defence);
  };
  AccountData account;
  {
    // The first server has to be gone before another one opens the same folder, hence the block
    // around it.
    Server school({.world = worldFolder, .data = folder});
    school.teachNewcomers();
    TinyClient beginner(school);
    account = beginner.ask<AccountData>(RequestJPLogin{.loginName = "a beginner"});
    changeDefence(beginner);
    // Puts a robot and a pilot back into the place that the lessons have emptied; the later server
    // has to clear it again before the same check can pass.
    for (const auto& place : beginner.session->changePlayer().teams)  // as it was saved once
      if (place->teamNumber == 20 && place->teamIndex == 2) place->robotID = place->pilotUID = 5;
    school.save();
  }
  Server later({.world = worldFolder, .data = folder});
  TinyClient beginner(later);
  // The password from the first login leads to the same account instead of a new one.
  beginner.send(RequestJPLogin{.password = account.password, .loginName = "a beginner"});
  beginner.receive();
  changeDefence(beginner);
}

// A client may skip what others ask for after a login.
TEST_F(ArenaOfTheServer, WhoeverFightsHasARank) {
  // Unlike the clients of the fixture, this one doesn't send RequestMyAssets before it fights.
  TinyClient hasty(server);
  hasty.send(RequestJPLogin{.loginName = "hasty"});
  hasty.receive();
  // The rank is read before the fight, which gives it to the winner.
  const int64_t weakest = server.world.people().front()->id(), above = rankOf(server, weakest);
  EXPECT_TRUE(hasty.ask<ResponsePvpFightResult>(RequestPvpFight{.acctID = weakest}).win);
  EXPECT_EQ(rankOf(server, hasty.session->player().id()), above);
}

TEST_F(ArenaOfTheServer, OffersOpponentsNearHisRank) {
  // The top, the place below it, one in the middle and the very last: at the ends of the ladder,
  // opponents can come from one side only.
  for (const size_t place : {size_t{0}, size_t{1}, size_t{50}, ladderOf(server).size() - 1}) {
    auto& ladder = ladderOf(server);
    std::swap(*std::ranges::find(ladder, player().id()), ladder[place]);
    const auto offered = ranking(0);
    ASSERT_EQ(offered.size(), 3u);
    // Ranks count from 1, so 0 lies before the first. Each opponent must rank below the one before
    // him in the list, which also rules out duplicates.
    int32_t before = 0;
    for (const auto& opponent : offered) {
      EXPECT_NE(opponent->UID, player().id());
      EXPECT_GT(opponent->rank, before);
      EXPECT_LE(std::abs(opponent->rank - rankOf(server, player().id())), 6);
      before = opponent->rank;
    }
    // At least one opponent is better than the player, except when he leads the ladder himself.
    EXPECT_TRUE(place == 0 || offered.front()->rank < rankOf(server, player().id()));
    const auto nearby = ranking(2);
    EXPECT_EQ(nearby.size(), 30u);
    EXPECT_TRUE(row(nearby, &PvpRankInfo::UID, player().id()));
  }
}

// Whoever is away finds the prize at his next login. A better rank also earns what the others do.
TEST_F(ArenaOfTheServer, ANewDayPaysTheRanksOfTheLast) {
  EXPECT_TRUE(ranking(3).empty());
  auto& ladder = ladderOf(server);
  std::swap(*std::ranges::find(ladder, player().id()), ladder[0]);
  rival.session->close();
  other().mail.clear();
  player().mail.clear();
  // The day is still the same, so this poll must not pay anything.
  server.poll();
  EXPECT_TRUE(player().mail.empty());

  now = now + engine::TimeSpan::fromDays(1);
  server.poll();
  // The second poll of the same day must not pay again; two letters would make the prize below an
  // empty string.
  server.poll();
  const auto prize = [](const Player& winner) {
    return winner.mail.size() == 1 ? std::string(winner.mail.front()->giftType) + " " +
                                         std::string(winner.mail.front()->giftCount)
                                   : "";
  };
  // Kinds and amounts stand in the same order, so the last pair is 500 of kind 5, which is also
  // the whole prize of the other player.
  EXPECT_EQ(prize(player()), "6,4,4,4,5 40,1,50,1,500");
  EXPECT_EQ(prize(other()), "5 500");
  const auto last = ranking(3);
  ASSERT_EQ(last.size(), 30u);
  EXPECT_EQ(last.front()->UID, player().id());
}

TEST_F(ArenaOfTheServer, WhoeverCannotBeAttackedEarnsNothing) {
  // Without robots there is no defence to attack, although the player keeps his rank.
  for (const auto& slot : player().teams)
    if (slot->teamNumber == 20) slot->robotID = 0;
  player().mail.clear();
  now = now + engine::TimeSpan::fromDays(1);
  server.poll();
  EXPECT_TRUE(player().mail.empty());
}

}  // namespace
}  // namespace devserver
