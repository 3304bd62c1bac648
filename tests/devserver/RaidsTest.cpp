// Raids as the server runs them.
#include "data/store/RaidRules.h"
#include "devserver/friends.h"
#include "devserver/raids.h"
#include "tests/devserver/fixture.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"
#include "wire/player/mail.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using Rules = RaidRules;
// Sent as bossID. A new player may wake the first, but is refused the second with No_PreBoss.
constexpr int32_t colossus = 1, titan = 2;

// Two players on one server whose clock stands still until a test sets now. The tests act through
// requests, with wake, attack and share, let a battle that has begun be played out by fight, and
// then compare the answers with the server's own records in raids().
struct RaidsOfTheServer : testing::Test {
  Server server{{.world = worldFolder}};
  // Read from the server's own clock before the constructor replaces that clock with this member,
  // so it has to be declared after server.
  engine::DateTime now = server.utcNow();
  TinyClient client{server}, helper{server};

  RaidsOfTheServer() {
    server.utcNow = [this] { return now; };
    // Otherwise the people of the world would wake bosses too, and raids()[0] need not be the one
    // that the test has woken.
    server.isQuiet = true;
    for (const auto& [each, name] : {std::pair{&client, "a device"}, {&helper, "another"}}) {
      each->send(RequestJPLogin{.loginName = name});
      each->send(RequestMyAssets());
      each->receive();
    }
  }

  static int32_t ask(TinyClient& player, RequestStrongEnemyAction request) {
    // The action is the index, so search, hit and share must keep the values 0, 1 and 2. Other
    // actions are answered under other names and cannot go through here.
    constexpr const char* keys[] = {"CB_SearchForNewStrongEnemy", "CB_HitStrongEnemy", "CB_ShareStrongEnemy"};
    return player.ask<ResponseStrongEnemy>(request, keys[request.action]).result;
  }
  // For a search or an attack, status carries the number of the team. A result of 0 means that the
  // battle has begun; any other names the reason why not.
  static int32_t wake(TinyClient& player, int32_t boss) {
    return ask(player, {.action = Rules::SearchNewStrongEnemy, .bossID = boss, .status = 1});
  }
  static int32_t attack(TinyClient& player, const Raid& raid) {
    return ask(player, {.action = Rules::HitStrongEnemy, .bossOrBattleUID = raid.boss->UID, .status = 1});
  }
  int32_t share(TinyClient& player, const Raid& raid, int32_t status, int32_t mask) const {
    return ask(player, {.action = Rules::ShareStrongEnemy,
                        .bossOrBattleUID = raid.boss->UID,
                        .status = status,
                        .shareMask = mask});
  }
  // Here bossOrBattleUID is the UID of the player's fight, whereas attack and share pass the
  // boss's.
  static ResponseStrongEnemyPrize read(TinyClient& player, int64_t fight) {
    return player.ask<ResponseStrongEnemyPrize>(
        RequestStrongEnemyAction{.action = Rules::ReadStrongEnemyResult, .bossOrBattleUID = fight},
        "CB_ReadStrongEnemyFinalResult");
  }
  const List<Raid>& raids() const { return server.accounts.commons().raids->raids; }
  static int64_t idOf(const TinyClient& player) { return player.session->player().id(); }

  // The battle goes as it goes when nobody decides anything.
  void fight(TinyClient& player) {
    // The player must have a battle going on, as the result is dereferenced unchecked. The poll
    // after playOut lets the server act on the battle that has just ended.
    const auto battle = server.battles.running(idOf(player))->battle;
    playOut(server, battle);
    server.poll();
  }
};

// Two attacks by a new team bring the first one down; the next is a third stronger.
TEST_F(RaidsOfTheServer, ABossFallsToSeveralAttacksAndComesBackStronger) {
  client.session->changePlayer().account->AP = 100;
  ASSERT_EQ(wake(client, colossus), 0);
  // Waking a boss costs 10 action points. Another attack on it costs one battle point instead, as
  // is checked below.
  EXPECT_EQ(client.session->player().account->AP, 90);
  // Holds on to the raid, since the server's list drops it when the next boss is woken.
  const Ptr<Raid> first = raids()[0];
  const int64_t report = first->fights[0]->UID;
  EXPECT_EQ(wake(client, colossus), static_cast<int32_t>(Rules::SearchStrongEnemyResultEnum::BossStillAlive));
  fight(client);
  EXPECT_FALSE(isOver(*first->boss));
  // Reading too early does not use up the report: the same UID still brings the prizes after the
  // kill.
  EXPECT_EQ(read(client, report).result,
            static_cast<int32_t>(Rules::ReadStrongsEnemyRecordEnum::Boss_Still_Alive));
  const int32_t before = client.session->player().account->BP;
  ASSERT_EQ(attack(client, *first), 0);
  EXPECT_EQ(client.session->player().account->BP, before - 1);
  fight(client);
  EXPECT_EQ(first->boss->status, Rules::DEAD_KILLED);
  EXPECT_EQ(first->fights.size(), 1u) << "one record for each player";
  EXPECT_EQ(first->ranking[0]->TotalDamage, 24000) << "all of it is his";

  // The boss is dead, but its report has to be read before another can be woken.
  EXPECT_EQ(wake(client, colossus),
            static_cast<int32_t>(Rules::SearchStrongEnemyResultEnum::Unread_report_Exist));
  const int32_t money = client.session->player().account->Money;
  const auto prizes = read(client, report);
  EXPECT_EQ(prizes.result, 0);
  EXPECT_THAT(prizes.giftTypeList, testing::ElementsAre(5, 4, 6)) << "as the owner, a beacon, and as the MVP";
  EXPECT_EQ(client.session->player().account->Money, money + 2000);
  EXPECT_EQ(read(client, report).result,
            static_cast<int32_t>(Rules::ReadStrongsEnemyRecordEnum::Report_Already_Read));

  client.session->changePlayer().account->AP = 100;
  ASSERT_EQ(wake(client, colossus), 0);
  EXPECT_EQ(raids().size(), 1u) << "the one before is forgotten";
  EXPECT_EQ(raids()[0]->boss->bossLv, 2);
  // 24,000 and a third of it, 8,000, make 32,000.
  EXPECT_EQ(raids()[0]->boss->maxBossBlood, 32000);
}

// Both fight at the same time. Each takes what he did off what is left by then.
TEST_F(RaidsOfTheServer, TheWorldHelpsWithWhatIsShared) {
  ASSERT_EQ(wake(client, colossus), 0);
  const Ptr<Raid> raid = raids()[0];
  // Asks as the helper, who is no friend of the owner, so what he finds is what is shared with the
  // whole world.
  const auto worldSees = [this] {
    return helper
        .ask<ResponseStrongEnemyList>(
            RequestStrongEnemyAction{.action = Rules::RequestWorldSharedStrongEnemy}, "CB_StrongEnemyList")
        .SEList;
  };
  EXPECT_TRUE(worldSees().empty());
  // Until it is shared, the boss does not exist for others: the answer is the same as for a wrong
  // number, and not that it is forbidden.
  EXPECT_EQ(attack(helper, *raid),
            static_cast<int32_t>(Rules::HitStrongEnemyResultEnum::No_Such_StrongEnemy));
  EXPECT_EQ(share(helper, *raid, Rules::ALIVE_SHARE_GUILD, -1),
            static_cast<int32_t>(Rules::ShareStrongEnemyResultEnum::Not_Your_StrongEnemy));
  EXPECT_EQ(share(client, *raid, Rules::ALIVE_SHARE_GUILD, -1), 0);
  EXPECT_EQ(share(client, *raid, Rules::ALIVE_SHARE_GUILD, -1),
            static_cast<int32_t>(Rules::ShareStrongEnemyResultEnum::ALREADY_SHARED));
  ASSERT_EQ(worldSees().size(), 1u);
  // The helper's battle begins before the owner's is played, so both start from the unhurt boss.
  ASSERT_EQ(attack(helper, *raid), 0);
  fight(client);
  const int32_t left = raid->boss->bossBlood;
  // Blood is counted in ten-thousandths of the whole, whatever the boss's level: 10'000 is unhurt.
  EXPECT_EQ(raid->fights[0]->bloodReduced, 10'000 - left);
  // Set while the helper's battle still goes on. However hard he hits, he can only be credited
  // with these 5.
  raid->boss->bossBlood = 5;  // others were quicker
  // Takes away the records that came before, so that the news read below stems from the helper's
  // battle.
  helper.receive();
  client.receive();
  fight(helper);
  EXPECT_EQ(raid->boss->status, Rules::DEAD_KILLED);
  EXPECT_EQ(raid->fights[1]->bloodReduced, 5);

  // The owner hears how it ended, and gets what the first level is worth; so he would if he were away.
  StrongEnemyBattleInfoList news;
  for (const auto& record : client.receive())
    if (record.name == "StrongEnemyBattleInfoList") decode(record.body, news);
  ASSERT_FALSE(news.addBattleList.empty());
  EXPECT_EQ(news.addBattleList[0]->bossStatus, Rules::DEAD_KILLED);
  EXPECT_EQ(client.session->player().mail.back()->title, "A raid's milestone");
  EXPECT_THAT(read(helper, raid->fights[1]->UID).giftTypeList, testing::Contains(9)) << "as a helper";
}

TEST_F(RaidsOfTheServer, WhoeverFoughtUntilItFellGetsWhatHisBlowsWereWorth) {
  ASSERT_EQ(wake(client, colossus), 0);
  const Ptr<Raid> raid = raids()[0];
  ASSERT_EQ(share(client, *raid, Rules::ALIVE_SHARE_GUILD, -1), 0);
  ASSERT_EQ(attack(helper, *raid), 0);
  // With so little left, the owner's battle is sure to kill the boss while the helper is still
  // fighting.
  raid->boss->bossBlood = 5;
  fight(client);
  ASSERT_EQ(raid->boss->status, Rules::DEAD_KILLED);
  const int64_t mvp = raid->ranking[0]->RankRef;
  helper.receive();
  // This battle began while the boss lived, so it is still played to its end and settled after the
  // kill.
  fight(helper);
  StrongEnemyBattleInfoList news;
  for (const auto& record : helper.receive())
    if (record.name == "StrongEnemyBattleInfoList") decode(record.body, news);
  ASSERT_FALSE(news.addBattleList.empty());
  const StrongEnemyBattleInfo& own = *news.addBattleList.back();
  // Far more than the 5 that were left. Whoever finishes after the kill is credited with what he
  // did to the boss as he met it, while the one who fells it gets only what was left.
  EXPECT_GT(own.bloodReduced, 1000);
  // Zero would let the comparisons below hold without proving anything.
  ASSERT_GT(own.pointGains, 0);
  EXPECT_EQ(raid->ranking[1]->TotalPointGain, own.pointGains);
  // Damage is the share of blood applied to the boss's full strength: 2,500 of 10,000 on a boss of
  // 24,000 would be 6,000.
  EXPECT_EQ(raid->ranking[1]->TotalDamage, int64_t{own.bloodReduced} * raid->boss->maxBossBlood / 10'000);
  EXPECT_EQ(server.accounts.commons().raids->points.back()->Value, own.pointGains);
  EXPECT_LT(raid->ranking[1]->RankRef, mvp) << "that was settled before";

  EXPECT_EQ(attack(helper, *raid), static_cast<int32_t>(Rules::HitStrongEnemyResultEnum::StrongEnemyDead));
  // Another poll finds the same finished battle, and must not add its points again.
  server.poll();
  EXPECT_EQ(raid->ranking[1]->TotalPointGain, own.pointGains) << "once, and never again";
}

TEST_F(RaidsOfTheServer, FriendsSeeAndFightWhatIsSharedWithThem) {
  relate(server, {.ownerID = idOf(client), .target_id = idOf(helper), .relationType = 2});
  ASSERT_EQ(wake(client, colossus), 0);
  const Ptr<Raid> raid = raids()[0];
  // Each call empties what is waiting, so it counts only bosses announced since the last one, and
  // gives 0 if no list came.
  const auto newBosses = [this] {
    StrongEnemyDataList news;
    for (const auto& record : helper.receive())
      if (record.name == "StrongEnemyDataList") decode(record.body, news);
    return news.addStrongEnemyList.size();
  };
  EXPECT_EQ(newBosses(), 0u);
  ASSERT_EQ(share(client, *raid, Rules::ALIVE_SHARE_FRIEND, 0), 0);
  EXPECT_EQ(newBosses(), 1u);
  // The constructor sends this request after the login as well, so it stands for the helper's next
  // visit.
  helper.send(RequestMyAssets());
  EXPECT_EQ(newBosses(), 1u) << "also after his next login";
  EXPECT_EQ(attack(helper, *raid), 0);
}

TEST_F(RaidsOfTheServer, BossesEscapeAndLeaveNothing) {
  ASSERT_EQ(wake(client, colossus), 0);
  fight(client);
  const Ptr<Raid> raid = raids()[0];
  // A boss lives for an hour; this is one second more. It is the poll that marks it as expired.
  now = now + engine::TimeSpan(1, 0, 1);
  server.poll();
  EXPECT_EQ(raid->boss->status, Rules::DEAD_EXPIRED);
  EXPECT_EQ(attack(client, *raid), static_cast<int32_t>(Rules::HitStrongEnemyResultEnum::StrongEnemyDead));
  // The report of an escaped boss can be read like any other and brings no gifts. Once it is read,
  // the next boss can be woken.
  const auto prizes = read(client, raid->fights[0]->UID);
  EXPECT_EQ(prizes.result, 0);
  EXPECT_TRUE(prizes.giftTypeList.empty());
  ASSERT_EQ(wake(client, colossus), 0);
  EXPECT_EQ(raids().back()->boss->bossLv, 1) << "he has not beaten the first level yet";
}

TEST_F(RaidsOfTheServer, TheTitanAsksForMore) {
  EXPECT_EQ(wake(client, titan), static_cast<int32_t>(Rules::SearchStrongEnemyResultEnum::No_PreBoss));
  EXPECT_EQ(wake(client, 99), static_cast<int32_t>(Rules::SearchStrongEnemyResultEnum::No_Such_StrongEnemy));
  // These refusals come as ErrorCodeData and not as a result code, so ask cannot be used. The
  // action is left out, as its default is the search.
  const auto refusal = [this](RequestStrongEnemyAction request) {
    return client.ask<ErrorCodeData>(request).description;
  };
  EXPECT_EQ(refusal({.bossID = colossus, .status = 9}), "Nobody in this team can fight.");
  // The expedition holds team 1. It is cleared again afterwards, as it would hide the lack of
  // action points.
  client.session->changePlayer().warExpeditions = {make<ExpeditionData>({.teamslotNumber = 1})};
  EXPECT_EQ(refusal({.bossID = colossus, .status = 1}), "This team is away.");
  client.session->changePlayer().warExpeditions = {};
  // One point short of the price of 10.
  client.session->changePlayer().account->AP = 9;
  EXPECT_EQ(refusal({.bossID = colossus, .status = 1}), "Not enough action points.");
  // None of the refusals may leave a raid behind.
  EXPECT_TRUE(raids().empty());
}

TEST_F(RaidsOfTheServer, OthersCannotPushOutABattleThatGoesOn) {
  ASSERT_EQ(wake(client, colossus), 0);
  // These battles have a result already, so if there is only room for so many, they must give way
  // before the one that is still undecided.
  for (int i = 0; i < 100; ++i) server.battles.add({.battleResult = 1, .team1AcctID = idOf(helper)}, 0);
  EXPECT_TRUE(server.battles.running(idOf(client)));
}

// Without the referee there is none, nor when others fell the boss while he takes it up.
TEST_F(RaidsOfTheServer, NobodyPaysForABattleThatDoesNotBegin) {
  // A reference to the live player, so that purse reads the points as they are at each call.
  const Player& player = client.session->player();
  const auto purse = [&] { return std::pair(player.account->AP, player.account->BP); };
  const auto refusal = [&](const RequestStrongEnemyAction& request) {
    // This program ends at once without an answer, so the battle cannot be set up. The real one is
    // put back right after the request, before the battles that follow.
    server.referee.program = "/bin/false";
    const Text text = client.ask<ErrorCodeData>(request).description;
    server.referee.program = engine::programFolder() + "/referee";
    EXPECT_FALSE(server.battles.running(player.id()));
    return std::string(text);
  };
  const std::string noReferee = "The referee is not there. Please try again later.";
  auto before = purse();
  EXPECT_EQ(refusal({.action = Rules::SearchNewStrongEnemy, .bossID = colossus, .status = 1}), noReferee);
  EXPECT_EQ(purse(), before);
  EXPECT_TRUE(raids().empty());

  ASSERT_EQ(wake(client, colossus), 0);
  fight(client);
  const Ptr<Raid> raid = raids()[0];
  const RequestStrongEnemyAction hit{
      .action = Rules::HitStrongEnemy, .bossOrBattleUID = raid->boss->UID, .status = 1};
  before = purse();
  EXPECT_EQ(refusal(hit), noReferee);
  // The server no longer waits for the referee within send, which leaves a gap in which the boss
  // can die before the battle begins.
  server.referee.isAwaited = false;
  client.send(hit);
  raid->boss->status = Rules::DEAD_KILLED;
  // Stays empty until the answer to the attack arrives, as other records may come before it. The
  // loop ends only with that answer.
  std::optional<ResponseStrongEnemy> told;
  while (!told) {
    server.poll();
    for (const auto& record : client.receive())
      if (record.name == "CB_HitStrongEnemy") decode(record.body, told.emplace());
  }
  EXPECT_EQ(told->result, static_cast<int32_t>(Rules::HitStrongEnemyResultEnum::StrongEnemyDead));
  // The battle point is still there, though the attack was valid when it was sent.
  EXPECT_EQ(purse(), before);
}

// It is hurt while the referee takes up the next battle, in which it still enters as it was.
TEST_F(RaidsOfTheServer, WhoeverFellsTheBossHasFelledIt) {
  ASSERT_EQ(wake(client, colossus), 0);
  const Ptr<Raid> raid = raids()[0];
  ASSERT_EQ(share(client, *raid, Rules::ALIVE_SHARE_GUILD, -1), 0);
  // Without waiting, the boss can be hurt after the attack is asked for and before its battle
  // runs.
  server.referee.isAwaited = false;
  helper.send(RequestStrongEnemyAction{
      .action = Rules::HitStrongEnemy, .bossOrBattleUID = raid->boss->UID, .status = 1});
  raid->boss->bossBlood = 5;
  while (!server.battles.running(idOf(helper))) server.poll();
  // Back to waiting, so that the orders of the battle are answered as usual.
  server.referee.isAwaited = true;
  fight(helper);
  EXPECT_EQ(raid->boss->status, Rules::DEAD_KILLED);
}

// A client that was killed in the middle of a battle has lost it when its time is over.
TEST_F(RaidsOfTheServer, AnAbandonedBattleEndsByItself) {
  ASSERT_EQ(wake(client, colossus), 0);
  // Longer than a battle may last, but within the hour that the boss lives, so that it can be
  // attacked again.
  now = now + engine::TimeSpan(0, 31, 0);
  server.poll();
  EXPECT_EQ(raids()[0]->fights[0]->battleStatus, Rules::BATTLE_LOSE);
  // Succeeds only because the abandoned battle no longer keeps the player busy.
  EXPECT_EQ(attack(client, *raids()[0]), 0);
}

// Whoever has fought gets a prize for his rank, and all begin anew.
TEST_F(RaidsOfTheServer, ARoundLastsAWeek) {
  using Search = Rules::SearchStrongEnemyResultEnum;
  server.poll();
  ASSERT_EQ(wake(client, colossus), 0);
  fight(client);
  const auto rankPrizes = [](const TinyClient& player) {
    return std::ranges::count(player.session->player().mail, Text("Rank 1 in the raids"), &MailBox::title);
  };
  // The end of the round stands in the server's tables, and the rest of the test sets its clock by
  // it.
  const auto end = engine::DateTime::fromUnixSeconds(server.world.tables().eventChapterList[0]->endTime);
  EXPECT_LT(end - now, engine::TimeSpan(7 * 24, 0, 0));
  for (const auto& chapter : server.world.tables().questChapterDSList)
    if (chapter->EVType != 0) {
      EXPECT_EQ(chapter->EVTimeEnd, end.toUnixSeconds()) << "cheap quests come with the end of a round";
      // Two days less one second: 172,799.
      EXPECT_EQ(chapter->EVTimeEnd - chapter->EVTimeStart, 2 * 24 * 60 * 60 - 1);
    }
  // In the last hour of a round no boss can be woken any more, but the prizes are not yet given
  // out.
  now = end - engine::TimeSpan(1, 0, 0);
  server.poll();
  EXPECT_EQ(wake(client, colossus), static_cast<int32_t>(Search::NotStrongEnemyActiveTime));
  EXPECT_EQ(rankPrizes(client), 0);
  // Makes sure that the client comes first, so that the title of his mail is known.
  server.accounts.commons().raids->points[0]->Value = 1'000'000;  // more than the world's people have
  // The first poll after the end closes the round: whoever has points gets his mail, the helper
  // without a fight gets none, and the points are cleared.
  now = end + engine::TimeSpan(0, 0, 1);
  server.poll();
  EXPECT_EQ(rankPrizes(client), 1);
  EXPECT_EQ(rankPrizes(helper), 0);
  EXPECT_TRUE(server.accounts.commons().raids->points.empty());
  // The report of the first fight was never read, yet it does not stand in the way of a boss in
  // the new round.
  EXPECT_EQ(wake(client, colossus), 0);
  server.poll();
  EXPECT_EQ(rankPrizes(client), 1) << "once";
}

TEST_F(RaidsOfTheServer, ThePeopleOfTheWorldHaveBossesOfTheirOwn) {
  server.isQuiet = false;
  // Time goes on in steps with a poll at each, and not in one leap, so that the people of the
  // world get many occasions to act.
  for (int minute = 0; minute < 30; ++minute) {
    now = now + engine::TimeSpan(0, 1, 0);
    server.poll();
  }
  const auto shown = client.ask<ResponseStrongEnemyList>(
      RequestStrongEnemyAction{.action = Rules::RequestWorldSharedStrongEnemy}, "CB_StrongEnemyList");
  ASSERT_EQ(shown.SEList.size(), 3u);
  // Less than 10'000 means that somebody has fought it already, though neither player has.
  EXPECT_LT(shown.SEList[0]->bossBlood, 10'000);
  EXPECT_EQ(
      ask(client, {.action = Rules::HitStrongEnemy, .bossOrBattleUID = shown.SEList[0]->UID, .status = 1}),
      0);
}

}  // namespace
}  // namespace devserver
