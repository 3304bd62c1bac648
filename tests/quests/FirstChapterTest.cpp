// The first chapter, played to its end by players who leave every battle to the computer: is it won as often
// as it should be? `CINDERGATE_PLAYERS=50` lets more of them play, and shows how each quest went.
#include "battle/view/hud/BattleContinuePanel.h"
#include "rules/robots/robotSlots.h"
#include "tests/battle/BattleBench.h"
#include "wire/master/quests.h"
#include "wire/player/inventory.h"
#include "wire/player/session.h"
#include "wire/player/workshop.h"

#include <cstdlib>
#include <map>

namespace {

// Plays quests against a development server held in memory and counts how the battles went. A
// Campaign logs in one new account; play repeats fight until the quest is won or patience runs
// out. fight asks the server for the battle, runs it on auto in a bench and reports the end, so
// that what one quest brings is there for the next. Both tests add up their counts in Record and
// judge them after the last player is done.
struct Record {
  int fights{}, wins{}, turns{}, pilotLevels{}, waits{};  // for action points
};

// One who has just begun, and goes on until the boss has fallen.
struct Campaign {
  // The client is built from the server, so the server has to stay declared before it.
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};

  Campaign() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
  }

  // Stops at the first win. A quest lost twelve times returns just as quietly, having added twelve
  // fights and no win to the record.
  void play(int32_t quest, int64_t helper, Record& record) {
    constexpr int patience = 12;
    const int32_t cost = devserver::row(server.world.tables().QuestDSList, &QuestDSData::ID, quest)->CostAP;
    for (int i = 0; i < patience; ++i) {
      // A reference into the account, so that writing to it is the whole wait and no clock moves.
      // With 3 points and a cost of 5, one wait is counted and the fight starts with 5.
      int32_t& points = player().account->AP;
      if (points < cost) ++record.waits, points = cost;
      if (fight(quest, helper, record)) return;
    }
  }
  devserver::Player& player() { return client.session->changePlayer(); }

  // Raises what the first robot is made of by that many levels. Returns why that is not possible, if so.
  std::string enhance(int levels) {
    // A copy, so the slots read below stay as they were, whatever the answers to the requests
    // change in the player's robots.
    const RobotInstance robot = *player().robots.front();
    std::string refusal;
    const auto raise = [&](auto& owned, int64_t uid, int32_t type) {
      const auto piece = devserver::find(owned, uid);
      // The goal is set once: from level 1 with three levels to add, it is 4, reached by one
      // request for each level. LV is read anew in each pass, so piece must be the very object
      // that the server raises. refusal is shared by all slots: after the first one, the remaining
      // pieces send nothing.
      for (const int32_t goal = piece->LV + levels; piece->LV < goal && refusal.empty();) {
        client.send(RequestEnhacePartsOrWeapon{.uid = uid, .type = type});
        ErrorCodeData error;
        for (const WireRecord& record : client.receive())
          if (record.name == "ErrorCodeData") decode(record.body, error);
        // An empty description means that no error came with the answer.
        if (!error.description.empty())
          refusal = error.description + " For item " + std::to_string(uid) + " at level " +
                    std::to_string(piece->LV);
      }
    };
    for (const auto slot : robotPartSlots) raise(player().parts, robot.*slot, 0);
    for (const auto slot : robotWeaponSlots) raise(player().weapons, robot.*slot, 1);
    return refusal;
  }

  bool fight(int32_t quest, int64_t helper, Record& record) {
    const auto data = client.ask<ResponseStartQuest>(
        RequestStartQuest{.quest_id = quest, .team_id = 1, .helperAcctID = helper});
    BattleBench<> bench(1, 1);
    BattleMain& battle = *bench.battle;
    bench.start(make(data));
    if (BattleContinuePanel::instance) BattleContinuePanel::instance->destroyNow();
    const auto runUntil = [&bench](auto isThere, float seconds) {
      // Asks again after each step of 0.1 seconds. When the time is used up, the last answer is
      // returned, so a timeout shows as false.
      for (; !isThere() && seconds > 0; seconds -= 0.1f) bench.run(0.1f);
      return isThere();
    };
    runUntil([&] { return battle.mainState == BattleBase::MainState::Running; }, 20);
    battle.SwitchAutoMode(true);
    battle.SwitchSpeed(2);
    EXPECT_TRUE(runUntil([&] { return battle.GetBattleState() == BattleBase::BattleState::BattleEnd; }, 900))
        << "quest " << quest << " stands still in turn " << battle.turnNum;
    bench.run(1);
    ++record.fights;
    record.wins += battle.isWin;
    record.turns += battle.turnNum;
    // Read before the end is reported below, so it does not yet contain what the server gives for
    // this fight.
    record.pilotLevels += player().pilots.front()->LV;
    if (battle.endGameRequest) client.ask<ResponseEndQuest>(*battle.endGameRequest);
    return battle.isWin;
  }
};

constexpr int64_t friendly = 502;  // who lends a robot

TEST(FirstChapter, IsHardEnoughAndNotTooHard) {
  const char* asked = std::getenv("CINDERGATE_PLAYERS");
  const int players = asked ? std::atoi(asked) : 2;
  if (!asked) engine::Random::game().seed(1);  // two players are too few to trust their luck
  // Indexing makes an empty record for a quest at its first use, and the order of the keys is the
  // order of the printed lines.
  std::map<int32_t, Record> records;
  int waits = 0;
  for (int i = 0; i < players; ++i) {
    Campaign campaign;
    // Each player has a seed of his own for the server's luck; the same seed for all would make
    // them more alike.
    campaign.server.luck.seed(i);
    for (const int32_t quest : {1001, 1002, 1003, 1004, 1005}) campaign.play(quest, friendly, records[quest]);
    EXPECT_GE(campaign.player().account->LV, 10) << "when guilds open";
    campaign.play(2001, friendly, records[2001]);
  }
  for (const auto& [quest, record] : records) {
    // Added before the loop can skip the printing, since the check of the waits below needs the
    // sum in either case.
    waits += record.waits;
    if (!asked) continue;
    // No division by zero: a quest gets into the map by being played, and play fights at least
    // once.
    const float all = static_cast<float>(record.fights);
    std::printf("%d: %3d fights, %3.0f %% won, %4.1f turns, pilot level %4.1f, %d waits\n", quest,
                record.fights, 100 * record.wins / all, record.turns / all, record.pilotLevels / all,
                record.waits);
  }
  // With two players that is three fights, so one defeat between them is allowed.
  EXPECT_LE(records[1001].fights, players + 1);
  // play stops at a win, so a player adds one win at most; the sum reaches players only if
  // everyone got through.
  EXPECT_EQ(records[1005].wins, players);
  EXPECT_EQ(records[2001].wins, players) << "the next chapter begins with a wall";
  EXPECT_LE(waits, 6 * players) << "the chapter takes an evening, not a week";
}

// What quests bring home makes better robots. Asked for several players, it shows how much that helps against
// the boss.
TEST(FirstChapter, TenWinsPayForThreeLevelsOnAllPiecesOfARobot) {
  const char* asked = std::getenv("CINDERGATE_PLAYERS");
  const int players = asked ? std::atoi(asked) : 1;
  if (!asked) engine::Random::game().seed(1);
  constexpr int32_t boss = 1005;
  Record plain, better;
  for (int i = 0; i < players; ++i) {
    Campaign campaign;
    campaign.server.luck.seed(i);
    std::map<int32_t, Record> records;
    for (int round = 0; round < 2; ++round)
      for (const int32_t quest : {1001, 1002, 1003, 1004, boss}) campaign.play(quest, 0, records[quest]);
    const auto tryBoss = [&](Record& record) {
      // Without the variable the loop does not run, and the test checks the levels alone. With it,
      // each player has six fights before the robot is raised and six after.
      for (int fight = 0; asked && fight < 6; ++fight) {
        // fight does not fill up action points as play does, so they are set here each time.
        campaign.player().account->AP = 20;
        campaign.fight(boss, friendly, record);
      }
    };
    tryBoss(plain);
    EXPECT_EQ(campaign.enhance(3), "");
    tryBoss(better);
  }
  if (asked)
    std::printf("the boss falls in %d of %d fights, to a better robot in %d of %d\n", plain.wins,
                plain.fights, better.wins, better.fights);
}

}  // namespace
