// A new player follows what is lit.
#include "devserver/lessons.h"
#include "home/menu/MenuPanel.h"
#include "rewards/model/ItemGotPanel.h"
#include "shop/draw/AniDrawResultPanel.h"
#include "shop/draw/DrawHanashiiPanel.h"
#include "tests/play/GameJourney.h"
#include "tutorial/PanelBattleTutorial.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialStep.h"

class TutorialAtHome : public GameJourney {
 protected:
  void beginWith(int32_t step) {
    server.accounts.greet = [this, step](devserver::Player& player) {
      player.lastDay = server.utcNow().toUnixSeconds();
      devserver::beginLessons(player);
      player.account->newbieStep = step;
    };
    open();
    agreeAndLogIn();
  }
  static bool tap(const std::string& path) { return KilnInternalAuto::ClickIfExist(path); }
  // Presses what is lit, or leads on, until the server has seen this step begin.
  void followUntil(int32_t step) {
    const std::string layer = "TutorialUIRoot/Camera/";
    until(
        [&] {
          if (tap(layer + "Panel/Tutorial/Text Box/Next") || tap(layer + "Battle Tutorial Panel/Over/Exit")) return false;
          const auto& tour = TutorialStep::instance;
          if (tour && tour->light && tap(layer + "Panel/Tutorial/" + tour->light->name()))
            return std::printf("%s\n", tour->light->name().c_str()), false;
          if (tap("riftborns_draw/Ring/Touch")) return false;
          if (const auto& results = AniDrawResultPanel::instance)
            KilnInternalAuto::simButtonTrigger(&results->fullscreenBtn->object());
          if (const auto& newcomer = DrawHanashiiPanel::instance)
            KilnInternalAuto::simButtonTrigger(&newcomer->fullscreenBtn->object());
          if (const auto& received = ItemGotPanel::instance)
            KilnInternalAuto::simButtonTrigger(&received->ConfirmButton->object());
          passGreetings();
          return account() && account()->newbieStep >= step;
        },
        "step " + std::to_string(step) + " after " +
            (TutorialStep::instance ? TutorialStep::instance->light->name() : ""));
  }
};

TEST_F(TutorialAtHome, LeadsFromTheWorkshopToTheFirstQuest) {
  const int32_t first = getenv("STEP") ? atoi(getenv("STEP")) : 3;
  beginWith(first);
  for (const int32_t step : {4, 5, 6, 7, 8, 9}) {
    if (step <= first) continue;
    followUntil(step);
    if (HasFailure()) return;
  }
  reach(Scenes::Battle);
}
