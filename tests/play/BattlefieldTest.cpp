// A player in the nations' war for the strongholds of the front.
#include "battle/view/banners/EndGameEffect.h"
#include "devserver/war/War.h"
#include "tests/play/GameJourney.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/popups/BFRankingPanel.h"
#include "war/nation/NationWarCommon.h"

namespace {

using devserver::War;

class BattlefieldJourney : public GameJourney {
 protected:
  BattlefieldJourney() {
    server.isQuiet = true;
    engine::preferences().setInt("isShowStrongholdTutorial", 1);
    comeHome();
    server.war.campaign.book(account()->UID);
    until([] { return NationWarCommon::isYourStrongHoldWarHappening(); }, "his session");
  }
  void setOut() {
    BattlefieldMain::ShowBattlefield(server.war.campaign.front(), false);
    until([] { return static_cast<bool>(BattlefieldMain::instance); }, "the battlefield");
  }
  void enter() {
    setOut();
    until([] { return !isCovered(); }, "the end of the preparation");
  }
};

// A war that ends while the scene is prepared sends no map any more.
TEST_F(BattlefieldJourney, WhoeverComesForTheEndOfTheWarSeesWhoHasWon) {
  server.war.turnTo(War::freeze);
  enter();
  BattlefieldMain::ExitBattlefield();
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "home");
  DataManager::instance()->StrongholdFinish(0);  // nothing of the map is left
  setOut();
  server.war.turnTo(War::freeze + War::battle);
  until([] { return !isCovered(); }, "the end of the preparation");
  pressButton(EndGameEffect::instance->buttonQuit);
  EXPECT_TRUE(BFRankingPanel::instance->isShow);
}

TEST_F(BattlefieldJourney, WhoeverComesTooLateIsSentHome) {
  server.war.turnTo(War::freeze + War::battle - 1);
  setOut();
  server.war.turnTo(War::freeze + War::battle + 1);
  answerBox();
  EXPECT_EQ(said, "This battle is over.");
  reach(Scenes::Home);
}

}  // namespace
