// Teams that are away while the player goes on.
#include "shop/draw/AniDrawResultPanel.h"
#include "tests/play/GameJourney.h"
#include "war/expeditions/ExpeditionCommon.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/ExpeditionPanel.h"
#include "war/expeditions/ExpeditionResult.h"
#include "war/expeditions/ExpeditionResultPanel.h"
#include "war/expeditions/NorExpeditionResultPanel.h"
#include "war/nation/NationWarCommon.h"
#include "war/nation/joining/JoinNationPanel.h"
#include "war/nation/map/AreaSelectedPanel.h"
#include "war/nation/map/NationalMapPanel.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"

namespace {

class ExpeditionJourney : public GameJourney {
 protected:
  const std::string home = "UI Root (2D)/Camera/", page = home + "Expedition Panel/";

  ExpeditionJourney() {
    server.isQuiet = true;
    server.world.change([](DSStuff& tables) {  // they are back at once
      for (const auto& row : tables.expeditionList) row->FulFillTime = 0, row->Reward1Rate = 100;
    });
  }
  void openExpeditions() {
    press(home + "Home Scene/Right/ButtonMission");
    press(home + "Mission Panel/Button Expedition");
    until([] { return static_cast<bool>(ExpeditionPanel::instance); }, "the expeditions");
  }
  void sendTeam() {  // the second one, which is offered first
    press(page + "Button Start");
    press(home + "Mission Panel/GoATK Part/Bottom/Slide/ExpeditionPart/ButtonConfirm2");
    until([] { return static_cast<bool>(ExpeditionEndEffect::instance); }, "the start");
    until([] { return !ExpeditionEndEffect::instance; }, "its end");
    EXPECT_TRUE(ExpeditionPanel::instance && ExpeditionPanel::instance->object().isActive());
  }
  template <class Panel>
  void readReport() {
    until([] { return static_cast<bool>(ExpeditionEndEffect::instance); }, "the team's return");
    until(
        [] {
          if (const auto& banner = ExpeditionEndEffect::instance)  // at rest it can be closed
            KilnInternalAuto::simButtonTrigger(&banner->buttonQuit->object());
          if (const auto& show = AniDrawResultPanel::instance)
            for (const auto& button : {show->skipBtn, show->fullscreenBtn})
              KilnInternalAuto::simButtonTrigger(&button->object());
          return Panel::instance && Panel::instance->result->CloseButton->object().isActive();
        },
        "its report");
    pressButton(Panel::instance->result->CloseButton);
    until([] { return MenuPanel::isShown() && !MenuPanel::RealShowingAction; }, "home");
  }
};

TEST_F(ExpeditionJourney, ATeamGoesOutAndItsReportWaitsAtHome) {
  comeHome();
  const int32_t money = account()->Money;
  openExpeditions();
  sendTeam();
  EXPECT_TRUE(ExpeditionCommon::isTeamExpedtioning(2));
  clock.advance(engine::TimeSpan(0, 0, 1));
  press(page + "TitleBar/Button Backward");
  readReport<NorExpeditionResultPanel>();
  EXPECT_EQ(account()->Money, money + 500);
  EXPECT_FALSE(ExpeditionCommon::isTeamExpedtioning(2));
}

TEST_F(ExpeditionJourney, ATeamGoesBehindTheFront) {
  constexpr int32_t entryLevel = 10;
  server.startAt(entryLevel);
  comeHome();
  press(home + "Home Scene/Right/eventBannerList/View/Rows/item2");
  press(home + "Join Nation Panel/PKU/Join");
  answerSmallBox();
  press(home + "National Map Panel/allPointAreas/06/OneLandMark/Sign");
  press(home + "Area Selected Panel/Window/Button Expeditions");
  until([] { return static_cast<bool>(ExpeditionPanel::instance); }, "the expeditions");
  sendTeam();
  const auto away = NationWarCommon::getRuninngExpeditionDatas();
  ASSERT_EQ(away.size(), 1);
  EXPECT_EQ(away[0]->pendingPVPCount, 3);
  clock.advance(engine::TimeSpan(0, 10, 1));
  until([] { return NationWarCommon::getRuninngExpeditionDatas()[0]->pendingPVPCount == 2; }, "a battle");
  clock.advance(engine::TimeSpan(0, 20, 1));
  until([] { return NationWarCommon::getRuninngExpeditionDatas()[0]->finish == 1; }, "its end");
  press(home + "Status bar/Top/ButtonMenu");
  readReport<ExpeditionResultPanel>();
  EXPECT_TRUE(NationWarCommon::getRuninngExpeditionDatas().empty());
  EXPECT_FALSE(ExpeditionPanel::instance || AreaSelectedPanel::instance || NationalMapPanel::instance);
}

}  // namespace
