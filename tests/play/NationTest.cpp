// A player finds his way into the nations' war, from a banner at home to his session and back.
#include "devserver/Guilds.h"
#include "devserver/war/War.h"
#include "rules/GuildCommon.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/scenes/GameManager.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/nation/joining/JoinNationPanel.h"
#include "war/nation/joining/StrongHoldBookingPanel.h"
#include "war/nation/map/AreaSelectedPanel.h"
#include "war/nation/map/NationalMapPanel.h"
#include "war/nation/ranking/WARBattleRecordPanel.h"
#include "war/nation/ranking/WarRankPanel.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"
#include "wire/player/guild.h"

namespace {

using devserver::War;
using Rules = NationWarCommon;

// The steps build on each other: `comeToWar` ends at the choice of a nation, `join` turns that
// into the map, and `touchZone` needs the map. Each waits for what it has opened, because a screen
// comes and goes over several frames and the next press must find its button.
class NationJourney : public GameJourney {
 protected:
  // Members are initialized in the order of their declaration, and the later paths are built from
  // the earlier ones: `home` has to stay before `map`, and both before the next line.
  const std::string home = "UI Root (2D)/Camera/", map = home + "National Map Panel/";
  const std::string zone = home + "Area Selected Panel/", bar = map + "Bar/NationFunctionPanel/Edge/Slide/";
  static constexpr int32_t entryLevel = 10;

  NationJourney() {
    server.isQuiet = true;
    engine::preferences().setInt("isShowStrongholdTutorial", 1);
  }

  // Only for a player without a nation. Whoever has one gets the map from the same banner and
  // never sees this panel, so such tests press the banner themselves.
  void comeToWar() {
    comeHome();
    press(home + "Home Scene/Right/eventBannerList/View/Rows/item2");
    until([] { return static_cast<bool>(JoinNationPanel::instance); }, "the choice of a nation");
  }
  void join() {
    press(home + "Join Nation Panel/PKU/Join");
    EXPECT_EQ(answerSmallBox(), "Welcome! From now on you fight for your nation.");
    // Both conditions count: for a while the map may already exist with the choice still lying
    // over it.
    until([] { return NationalMapPanel::instance && !JoinNationPanel::instance; }, "the map");
  }
  void goHome() {
    press(home + "Status bar/Top/ButtonMenu");
    until([] { return MenuPanel::isShown(); }, "home");
    EXPECT_FALSE(NationalMapPanel::instance || AreaSelectedPanel::instance ||
                 StrongHoldBookingPanel::instance || WarRankPanel::instance || WARBattleRecordPanel::instance)
        << "nothing stays over the menu";
  }
  // The landmarks are named with two digits: 7 becomes "07", while 12 stays "12".
  void touchZone(int32_t number) {
    const std::string name = number < 10 ? "0" + std::to_string(number) : std::to_string(number);
    press(map + "allPointAreas/" + name + "/OneLandMark/Sign");
    until([] { return static_cast<bool>(AreaSelectedPanel::instance); }, "the zone");
  }
};

TEST_F(NationJourney, APlayerJoinsBooksAndFights) {
  server.startAt(entryLevel);
  comeToWar();
  join();

  touchZone(server.war.campaign.front());
  // Raised by hand while the zone covers the map: its listeners must cope with a map that is not
  // shown.
  EXPECT_NO_THROW(DataManager::WarWorldInfoUpdateEvent()) << "the map is hidden meanwhile";
  EXPECT_EQ(BattlefieldMain::instance, nullptr);
  press(zone + "Window/Button Book");
  // Rows count from 0, so this is the second session in the list, not the one that is running.
  press(home + "StrongHoldBookingPanel/Window/List/View/Rows/item1/Select");
  press(home + "StrongHoldBookingPanel/Window/Button Save");
  EXPECT_EQ(answerSmallBox(), "The session is booked. Be there in time!");
  // A booking alone begins nothing; his session has to come first.
  EXPECT_FALSE(Rules::isYourStrongHoldWarHappening());
  press(home + "StrongHoldBookingPanel/Window/Button close");
  press(zone + "Button Backward");

  press(bar + "Ranking");
  // The panel is there before its rows, which come later, so the test waits for all 30 as well.
  until([] { return WarRankPanel::instance && WarRankPanel::instance->RankingSCRView->Data().size() == 30; },
        "the best of the nation");
  press(home + "War Rank Panel/Prizes");
  press(home + "War Rank Panel/TitleBar/Button Backward");
  until([] { return !WarRankPanel::instance; }, "the map again");
  press(bar + "Records");
  press(home + "WAR Battle Record Panel/Window/Strongholds");
  press(home + "WAR Battle Record Panel/Window/Button close");

  // Freeze, battle and rest make up one session. The sum less one is its last moment, and 0 after
  // that begins the next session, which is the one he has booked.
  server.war.turnTo(War::freeze + War::battle + War::rest - 1);
  server.war.turnTo(0);
  until([] { return Rules::isYourStrongHoldWarHappening(); }, "his session");
  touchZone(server.war.campaign.front());
  press(zone + "Window/Button Detail");
  until([] { return static_cast<bool>(BattlefieldMain::instance); }, "the battlefield");
  until([] { return !isCovered(); }, "the end of the preparation");
  EXPECT_FALSE(BattlefieldMain::isPreview);
  // Leaving loads the home scene anew, so the map and the zone have to be opened again there. The
  // ID below shows that it is the same zone and not just any.
  BattlefieldMain::ExitBattlefield();
  reach(Scenes::Home);
  until([] { return AreaSelectedPanel::instance && NationalMapPanel::instance; }, "the same zone");
  EXPECT_EQ(AreaSelectedPanel::instance->gData->ID, server.war.campaign.front());
  goHome();
  press(home + "Home Scene/Right/eventBannerList/View/Rows/item2");
  // His nation is remembered, so the banner skips the choice this time.
  until([] { return NationalMapPanel::instance && !JoinNationPanel::instance; }, "the map at once");
}

// After it the map is there again, with the window as it was.
TEST_F(NationJourney, AFightIsSeenAgainFromTheRecords) {
  server.startAt(entryLevel);
  comeToWar();
  join();
  War& war = server.war;
  // One past the freeze, when the battle is on. The whole fight takes place on the server, in this
  // order: booked, enlisted, deployed, attacked. The client only gets to know its record.
  war.turnTo(War::freeze + 1);
  war.campaign.book(account()->UID);
  const auto player = war.enlist(*server.accounts.find(account()->UID));
  constexpr int32_t enemys = 7;
  war.deploy(player, 1, enemys);
  war.attack({player, player->teams[0]});
  press(bar + "Records");
  press(home + "WAR Battle Record Panel/Window/Strongholds");
  press(home + "WAR Battle Record Panel/Window/List/View/Rows/item0/SelectButton");
  watchReplay(Scenes::Home);
  until([] { return NationalMapPanel::instance && WARBattleRecordPanel::instance; }, "the records");
  // The one attack above makes one row. The window was left on the strongholds, and must come back
  // from the replay with that choice.
  EXPECT_EQ(WARBattleRecordPanel::instance->battleRecordSCRView->Data().size(), 1) << "those of strongholds";
  EXPECT_FALSE(MenuPanel::isShown());
  goHome();
}

TEST_F(NationJourney, TheBackKeyClosesOneScreenAfterTheOther) {
  server.startAt(entryLevel);
  comeToWar();
  join();
  press(bar + "Ranking");
  until([] { return static_cast<bool>(WarRankPanel::instance); }, "the ranking");
  // `isThere` is a plain function pointer, so only lambdas without captures fit: the checks can
  // look at static state alone.
  const auto goBack = [this](bool (*isThere)(), const char* screen) {
    for (int frames = 0; frames < 60; ++frames) frame();  // what opens or closes comes to rest
    engine::module<engine::Input>().backPressed.raise();
    until(isThere, screen);
  };
  const auto isOnMap = [] {
    // Existing is not enough: the map's instance remains while another screen hides it, so it must
    // also be active.
    return NationalMapPanel::instance && NationalMapPanel::instance->isActive() && !WarRankPanel::instance;
  };
  goBack(isOnMap, "the map");
  touchZone(server.war.campaign.front());
  press(zone + "Window/Button Book");
  until([] { return static_cast<bool>(StrongHoldBookingPanel::instance); }, "the sessions");
  goBack([] { return !StrongHoldBookingPanel::instance; }, "the zone");
  // One press closes one screen. If the key reached both, the zone would be gone together with the
  // sessions.
  EXPECT_TRUE(AreaSelectedPanel::instance);
  goBack(isOnMap, "the map again");
  goBack([] { return MenuPanel::isShown(); }, "home");
}

TEST_F(NationJourney, HomeTellsOnceHowLastWeekHasEnded) {
  server.startAt(entryLevel);
  comeToWar();
  join();
  auto& result = *server.accounts.changeCommons().wars->result;
  // Makes the current session the last of its week, so that ending it ends the week too.
  result.instance = devserver::Campaign::sessionsOfWeek - 1;
  result.winner = Rules::PKU;
  server.war.campaign.endSession();
  until([] { return DataManager::instance()->worldWarWeekInfo()->currentWeek == 2; }, "the news of it");
  goHome();
  const std::string report = answerSmallBox();
  // Only the first line is compared as a whole; the rest of the report is searched for the nation
  // that won.
  EXPECT_EQ(report.substr(0, report.find('\n')), "Week 1 of the war is over.");
  EXPECT_NE(report.find("Held by PKU"), std::string::npos) << report;

  press(home + "Home Scene/Right/eventBannerList/View/Rows/item2");
  until([] { return static_cast<bool>(NationalMapPanel::instance); }, "the map");
  goHome();
  // Enough frames for a second report to appear, if this return home brought one.
  for (int frames = 0; frames < 100; ++frames) frame();
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);
}

TEST_F(NationJourney, WhoeverIsTooYoungIsSentHome) {
  // He has not been given the entry level. The choice still opens, and closes once he has answered
  // the box.
  comeToWar();
  EXPECT_EQ(answerSmallBox(), "The war is for commanders of level 10 and above.");
  until([] { return MenuPanel::isShown() && !JoinNationPanel::instance; }, "home");
}

// The week ends while he looks at a zone: behind its panel the map gets new borders. The bar that he has slid
// away is there again.
TEST_F(NationJourney, TheMapFollowsTheWarBehindAZone) {
  server.startAt(entryLevel);
  comeToWar();
  join();
  const auto front = server.war.campaign.front();
  const auto borders = NationalMapPanel::instance->LineParent;
  // Counted before the borders are drawn anew. The same number at the end shows that the old
  // pieces went when the new ones came; if they stayed, there would be more.
  const size_t pieces = borders->childCount();
  press(bar + "Toggle");
  touchZone(front);
  auto& wars = *server.accounts.changeCommons().wars;
  wars.cells = 4;
  wars.result->instance = devserver::Campaign::sessionsOfWeek - 1;
  server.war.campaign.endSession();
  until([&] { return Rules::getOppcupyCountry(front) == Rules::PKU; }, "the zone's new owner");
  press(zone + "Button Backward");
  // This button is on the bar that was slid away, so the ranking opens only if the bar has come
  // back.
  press(bar + "Ranking");
  until([] { return static_cast<bool>(WarRankPanel::instance); }, "the ranking");
  EXPECT_EQ(borders->childCount(), pieces);
}

// Everything that he has open over the map goes, and each event brings no more than one box.
TEST_F(NationJourney, TheEndOfTheWarLeadsToTheChoice) {
  server.startAt(entryLevel);
  comeToWar();
  join();
  touchZone(server.war.campaign.front());
  press(zone + "Window/Button Book");
  until([] { return static_cast<bool>(StrongHoldBookingPanel::instance); }, "the sessions");
  // Changing the stage tells the client nothing by itself; `sendStages` brings it the news.
  server.war.campaign.stage = devserver::Campaign::Stage::None;
  server.war.campaign.sendStages();
  EXPECT_EQ(answerSmallBox(), "You cannot take part in the war now.");
  until([] { return JoinNationPanel::instance && !NationalMapPanel::instance; }, "the choice");
  until([] { return !StrongHoldBookingPanel::instance && !AreaSelectedPanel::instance; }, "an empty screen");
  // Several open screens hear the same event. After one answer no second box may be left.
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);
  press(home + "Join Nation Panel/TitleBar/Button Backward");
  until([] { return MenuPanel::isShown(); }, "home");
}

// He learns why the war is closed to him, and that it is no more once the chairman has chosen.
TEST_F(NationJourney, AMemberIsToldThatHisChairmanChooses) {
  constexpr auto reason = "Your guild's chairman chooses its nation, and has not done so yet.";
  server.startAt(entryLevel);
  // A second player, with a connection of his own but no screens. He founds the guild, and so the
  // choice of its nation is his.
  devserver::TinyClient chairman{server};
  chairman.send(RequestJPLogin{.loginName = "a chairman"});
  const auto guild = devserver::found(server, {.guildName = "Ash"}, chairman.session->player().id());
  comeHome();
  devserver::setPerson(server, *guild, account()->UID, GuildCommon::ENUM_MEMBER);
  until([] { return GuildCommon::IsInGuild(); }, "his guild");
  press(home + "Home Scene/Right/eventBannerList/View/Rows/item2");
  // A member has nothing to choose, so the map opens without the panel that `comeToWar` waits for.
  until([] { return static_cast<bool>(NationalMapPanel::instance); }, "the map");
  touchZone(server.war.campaign.front());
  const auto label = AreaSelectedPanel::instance->NationLabel;
  EXPECT_TRUE(label->isActive());
  EXPECT_EQ(*label->text, reason);
  // The stage is the same as before, but sending it again makes the client check whether he may
  // take part. This time the box also gives the reason.
  server.war.campaign.sendStages();
  EXPECT_EQ(answerSmallBox(), std::string("You cannot take part in the war now. ") + reason);

  // Unlike at the end of the war, only the zone closes and the map stays.
  until([] { return NationalMapPanel::instance && !AreaSelectedPanel::instance; }, "the map again");
  touchZone(server.war.campaign.front());
  server.war.campaign.choose(chairman.session->player().id(), Rules::USH);
  // The zone is open when the choice arrives, so its label has to vanish without being opened
  // again.
  until([] { return Rules::getMyCountry() == Rules::USH; }, "the chairman's choice");
  EXPECT_FALSE(AreaSelectedPanel::instance->NationLabel->isActive());
}

// The answer to his choice is lost: the cover goes, and the client finds out by itself.
TEST_F(NationJourney, ALostAnswerKeepsNobodyWaiting) {
  server.startAt(entryLevel);
  comeToWar();
  server.faults.push_back({.request = "RequestWorldWarAction", .kind = devserver::Fault::drop});
  press(home + "Join Nation Panel/USH/Join");
  // The clock goes on by 35 seconds, one at a time with 60 frames after each, so that whatever
  // waits for the answer can run out as it would in play.
  for (int i = 0; i < 35; ++i) {
    clock.advance(engine::TimeSpan(0, 0, 1));
    for (int frames = 0; frames < 60; ++frames) frame();
  }
  answerBox();
  // Works only if the cover is gone and the choice is still open.
  join();
  // He first pressed USH. That PKU counts shows that the unanswered choice did not bind him.
  EXPECT_EQ(Rules::getMyCountry(), Rules::PKU);
}

}  // namespace
