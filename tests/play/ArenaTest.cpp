// The arena from both sides: one fights and climbs, the other finds out later.
#include "battle/sync/result/LevelUpEffect.h"
#include "data/persist/Credentials.h"
#include "engine/ui/Sprite.h"
#include "events/arena/ArenaPanel.h"
#include "events/arena/ArenaRanks.h"
#include "events/arena/OnePVPBattleRecord.h"
#include "events/arena/OnePVPRank.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "robots/garage/AssemblyPanel.h"
#include "rules/ArenaCommon.h"
#include "rules/formulas.h"
#include "teams/ATKUnitDetail.h"
#include "teams/GroupPanel.h"
#include "tests/play/GameJourney.h"
#include "wire/battle/arena.h"
#include "wire/player/inventory.h"
#include "wire/player/session.h"
#include "wire/player/teams.h"

namespace {

// Plays the arena with a whole client against the development server. A rival is made first
// through a small client without screens and then sent away, so that the player's own client finds
// him on the ladder. Tests press buttons by their paths in the scene and check both the labels and
// the server's own data.
class ArenaJourney : public GameJourney {
 protected:
  // press() takes full paths and needs one of these in front. textOf() adds the arena's part
  // itself.
  const std::string ui = "UI Root (2D)/Camera/", arena = ui + "Arena Panel/";
  int64_t rival = 0;

  // The rival has played before, is away now, and leaves one battered robot behind. He and the player are
  // alone on the ladder.
  ArenaJourney() {
    // The old greeting is copied into the new one before it is replaced, so it still runs first
    // and does not call itself. Both the rival and the player are greeted this way, as both
    // accounts are made later. With 30 renown, the 30 of one victory make 60, enough for the next
    // grade.
    server.accounts.greet = [greet = server.accounts.greet](devserver::Player& player) {
      greet(player);
      player.pilots.front()->LV = 20;
      player.account->Renown = 30;  // the next victory brings a better grade
    };
    // The 0 holds the first place for nobody. The rival then comes in second and the player third,
    // which is where the tests find them.
    server.accounts.changeCommons().arena->ranking = {0};
    devserver::TinyClient client(server);
    client.send(RequestJPLogin{.password = "his", .loginName = "rival"});
    client.send(Nickname{"Rival"});
    client.send(RequestMyAssets());
    auto& player = client.session->changePlayer();
    rival = player.id();
    // Takes away all slots of team 20 but the leader's, which has index 0.
    const auto isOther = [](const Ptr<TeamSlot>& slot) {
      return slot->teamNumber == 20 && slot->teamIndex > 0;
    };
    erase_if(player.teams, isOther);
    // With hardly any health left, the rival's robot cannot spoil the victory that the tests count
    // on.
    for (const auto& robot : player.robots) robot->HPPercent = 1;
    // The rival has to be gone before the player starts; his account and his team stay on the
    // server.
    client.session->close();
  }

  // Works only from the home scene with its menu in sight.
  void enterArena() {
    press(ui + "Home Scene/Right/ButtonFunction");
    press(ui + "Function Panel/Slide/Window/Ways/ButtonBattle");
    until([] { return ArenaPanel::instance && ArenaPanel::instance->isActive(); }, "the arena");
  }
  // Gives an empty text when the label is not there, so it can be polled while another panel
  // covers the arena or the arena is being built.
  std::string textOf(const std::string& path) const {
    const auto found = engine::Engine::get().world.find(arena + path);
    return found ? *found->component<engine::Label>()->text : "";
  }
  // Adds up robot and pilot for each slot of team 20 in the client's store, as a figure to hold
  // against the one on the player's ranking card.
  static int32_t powerOfTeam() {  // as the teams' screens count it
    const auto store = DataManager::instance();
    int32_t power = 0;
    for (const auto& slot : store->GetTeamSlotList())
      if (slot->teamNumber == 20)
        power +=
            Common::GetRobotCP(store->GetRobotInsList().first(&RobotInstance::UID, slot->robotID).get()) +
            Common::GetPilotCP(store->GetPilotInsList().first(&PilotInstance::UID, slot->pilotUID).get());
    return power;
  }
  // Taps on each frame, since taps that come too early do nothing. It ends when a message box
  // opens, so use it only where one follows the effect.
  void closeEffect() {  // which takes a tap once it has played
    until(
        [] {
          if (LevelUpEffect::instance)
            KilnInternalAuto::simButtonTrigger(&LevelUpEffect::instance->button->object());
          return SimpleMessageBoxPanel::instance != nullptr;
        },
        "the end of the effect");
  }
  // The first row that fits, or null when the arena is closed or no row fits yet. Tests look the
  // row up again each time and do not keep it, as the lists are filled anew when the player comes
  // back to them.
  template <class Row>
  static Ref<Row> row(const std::function<bool(const Row&)>& isIt) {
    if (ArenaPanel::instance)
      for (const auto& each : ArenaPanel::instance->object().componentsInChildren<Row>())
        if (isIt(*each)) return each;
    return nullptr;
  }
};

// One fight from beginning to end: choosing how the leader fights, winning, watching the record,
// spending the points, and then the same fight as the rival sees it.
TEST_F(ArenaJourney, WinsClimbsWatchesAndSpends) {
  comeHome();
  enterArena();
  const int64_t own = account()->UID;
  // Read from the server's data, so it shows what has really been saved and not what the client
  // displays.
  const auto AIOfLeader = [&] {
    return devserver::row(server.accounts.find(own)->teams, &TeamSlot::teamNumber, 20)->AIType;
  };
  EXPECT_EQ(AIOfLeader(), 1);
  press(arena + "UnitPart/Unit 1/activePart/buttonAIType");
  press(arena + "UnitPart/Unit 1/AIPart/buttonAI2");
  // Leaving the page of the units is what sends the choice, so the test waits for the server to
  // have it before it fights.
  press(arena + "Top/Battle");
  until([&] { return AIOfLeader() == 2; }, "his choice");

  // Cards can exist before they have data, hence the first check.
  const auto isRival = [&](const OnePVPRank& card) { return card.gData && card.gData->UID == rival; };
  until([&] { return row<OnePVPRank>(isRival) && !isCovered(); }, "his opponent");
  EXPECT_EQ(textOf("Standing/Place/Value"), "3");
  pressButton(row<OnePVPRank>(isRival)->atkButton);
  watchReplay(Scenes::Home);
  until([] { return LevelUpEffect::instance && LevelUpEffect::instance->isActive(); }, "his new grade");
  EXPECT_EQ(*LevelUpEffect::instance->RankTex->sprite, "Rank_EPlus");
  closeEffect();
  EXPECT_EQ(answerSmallBox(), "Victory! You gain 10 arena points and 30 renown.");
  // The winner takes the loser's place: he goes from third to second, and the rival will find
  // himself third.
  EXPECT_EQ(textOf("Standing/Place/Value"), "2");
  EXPECT_EQ(textOf("Standing/Points/Value"), "10");
  EXPECT_EQ(textOf("Standing/Action points/APLabel"), "2");

  press(arena + "Top/Record");
  const auto isFight = [](const OnePVPBattleRecord& record) { return record.gData != nullptr; };
  until([&] { return static_cast<bool>(row<OnePVPBattleRecord>(isFight)); }, "the record");
  // Counted before the replay is opened. The same number afterwards means that the fight was
  // played from what the client had kept.
  const size_t fights = asked("RequestBattleReplay");
  pressButton(row<OnePVPBattleRecord>(isFight)->ReplayButton);
  watchReplay(Scenes::Home);
  until([&] { return static_cast<bool>(row<OnePVPBattleRecord>(isFight)); }, "the records again");
  EXPECT_EQ(asked("RequestBattleReplay"), fights) << "it was still there";

  press(arena + "Top/Shop");
  press(ui + "New Shop Panel/Goods/List/View/Rows/item0/Button Buy");
  press(ui + "New Shop Panel/NewShopBuyConfirmPopup/Window/Button Buy");
  // The price is exactly the 10 points just won, so the arena must show 0 afterwards.
  EXPECT_EQ(answerSmallBox(), "Do you want to buy 1 x Pack of 2 Servo Gears for 10 Arena points?");
  answerSmallBox();  // the result
  press(ui + "New Shop Panel/TitleBar/Button Backward");
  until([&] { return textOf("Standing/Points/Value") == "0"; }, "the arena");

  // The other one comes back.
  startClient();
  // Stored after the new client is made and before it starts, so that the title logs in as the
  // rival.
  Credentials{.loginName = "rival", .password = "his"}.store();
  start();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
  EXPECT_EQ(account()->UID, rival);
  enterArena();
  EXPECT_EQ(textOf("Standing/Place/Value"), "3");
  press(arena + "Top/Record");
  until([&] { return static_cast<bool>(row<OnePVPBattleRecord>(isFight)); }, "the attack");
  // The same fight from the other side: the player is named as the opponent, and his victory is
  // the rival's defeat in defence.
  const auto attack = row<OnePVPBattleRecord>(isFight);
  EXPECT_EQ(*attack->accountNameLabel->text, "Recruit");
  EXPECT_EQ(*attack->BattleTypeLabel->text, "Defence");
  EXPECT_EQ(*attack->BattleResultLabel->text, "Defeat");
}

// The rankings do not say which they are.
TEST_F(ArenaJourney, ARankingThatComesLatePassesForNoOther) {
  comeHome();
  for (const int32_t seconds : {60, 70})
    server.faults.push_back({.request = "RequestPvpRankInfo",
                             .kind = devserver::Fault::delay,
                             .by = engine::TimeSpan::fromSeconds(seconds)});
  ArenaRanks::instance()->ask(ArenaCommon::THREE_RANK_AROUND_PLAYER);  // the rival alone
  answerBox();
  ArenaRanks::instance()->ask(ArenaCommon::TOP_RANK);
  const auto rankings = DataManager::instance()->GetPVPRankInfo();
  until(
      [&] {
        // Moves the clock on by a tenth of a second with each look, so that the long delays pass
        // quickly.
        clock.advance(engine::TimeSpan::fromSeconds(0.1));
        return rankings->find(ArenaCommon::TOP_RANK) != nullptr;
      },
      "the ranking");
  EXPECT_EQ(rankings->at(ArenaCommon::TOP_RANK).Key->size(), 2u);
}

// Nobody asks him beforehand whether he has points left. The answer to the second fight is lost on its way.
TEST_F(ArenaJourney, AFightIsRefusedAndAnotherOneIsFoughtOnce) {
  comeHome();
  enterArena();
  const auto isHe = [&](const OnePVPRank& card) { return card.gData && card.gData->UID == account()->UID; };
  const auto lookAtRanking = [&] {
    press(arena + "Top/Rank");
    until([&] { return row<OnePVPRank>(isHe) && !isCovered(); }, "the ranking");
  };
  lookAtRanking();
  EXPECT_EQ(*row<OnePVPRank>(isHe)->unitDetail->ATKLabel->text, "Power " + std::to_string(powerOfTeam()));
  press(arena + "Top/Battle");
  const auto attack = [&] {
    const auto isRival = [&](const OnePVPRank& card) { return card.gData && card.gData->UID == rival; };
    until([&] { return row<OnePVPRank>(isRival) && !isCovered(); }, "his opponent");
    pressButton(row<OnePVPRank>(isRival)->atkButton);
  };
  devserver::Player& player = *server.accounts.find(account()->UID);
  // Changed on the server alone. The client is not told, so it sends the request and has to deal
  // with the refusal.
  player.account->PvpAP = 0;
  attack();
  answerBox();
  EXPECT_EQ(said, "You have no arena fight left.");
  lookAtRanking();
  press(arena + "Top/Battle");
  player.account->PvpAP = 3;
  // The server fights and only its answer disappears, unlike a dropped request, which is never
  // carried out.
  server.faults.push_back({.request = "RequestPvpFight", .kind = devserver::Fault::lose});
  attack();
  answerBox();  // he connects again
  watchReplay(Scenes::Home);
  closeEffect();
  answerSmallBox();
  // 3 points less one fight. Had the request been carried out again after connecting anew, only 1
  // would be left.
  EXPECT_EQ(player.account->PvpAP, 2);
  // Coming back from the replay must not put a second arena beside the first.
  EXPECT_EQ(engine->world.findComponents<ArenaPanel>().size(), 1u);

  // Leaving this page normally sends the team. Here it is left by logging out, when there is no
  // account to send it for. The requests are cleared first, so that only those from now on count.
  press(arena + "Top/Unit");
  requests.clear();
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  EXPECT_EQ(asked("RequestAssignTeam"), 0u) << "nobody is logged in any more";
}

// By the way that he came, by way of the garage, or past it with the home button.
TEST_F(ArenaJourney, TheTeamsLeadBackToTheArena) {
  comeHome();
  enterArena();
  const auto isInArena = [] {
    return ArenaPanel::instance && ArenaPanel::instance->isActive() && !isCovered();
  };
  // The arena is only hidden while the teams are open, not destroyed, and that is what the way
  // back relies on.
  const auto openTeams = [&] {
    until(isInArena, "the arena");
    press(arena + "UnitPart/Button Teams");
    until([] { return GroupPanel::instance && !ArenaPanel::instance->isActive(); }, "the teams");
  };
  openTeams();
  press(ui + "Group Panel/GroupPart/Right/Slide/Button Confirm");
  until([&] { return !GroupPanel::instance && isInArena(); }, "the way back");
  EXPECT_FALSE(MenuPanel::isShown());

  openTeams();
  // The teams make way for the garage, so closing the garage has to bring back the arena directly.
  GroupPanel::instance->toAssembly();
  answerBox();
  until([] { return AssemblyPanel::instance && !GroupPanel::instance && !isCovered(); }, "the garage");
  AssemblyPanel::HidePanel();
  until(isInArena, "the way back from the garage");

  openTeams();
  pressButton(HomeStatus::instance->ButtonMenu);
  answerBox();
  until([] { return !GroupPanel::instance && MenuPanel::isShown(); }, "home");
  // The home button skips the arena, so the hidden panel must be destroyed and its hook in the
  // menu removed. Otherwise the arena could still interfere when the menu is shown later.
  EXPECT_FALSE(ArenaPanel::instance);
  EXPECT_FALSE(MenuPanel::PreShowPanelHook);
}

}  // namespace
