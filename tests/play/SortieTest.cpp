// A round of the game, as its player sees it: from home through the quest hub into a battle that fights
// itself, over the pages of the victory, back to a list with one more quest.
#include "battle/flow/BattleBase.h"
#include "battle/view/banners/EndGameEffect.h"
#include "quests/MissionList.h"
#include "quests/MissionPanel.h"
#include "rewards/items/StackItemCommon.h"
#include "shop/store/BuyAPRecoverPanel.h"
#include "shop/store/OneBuyAPItem.h"
#include "tests/play/GameJourney.h"
#include "wire/master/quests.h"
#include "wire/master/shop.h"

namespace {

// Plays quests through the same buttons a player uses, and reads the results from the account, the
// quest list and the requests the server was asked. Both tests open the quest list from home,
// choose a quest and a helper, and confirm; one then follows the battle to its end, the other is
// held up by a lack of action points.
class Sortie : public GameJourney {
 protected:
  const std::string ui = "UI Root (2D)/Camera/", hub = ui + "Mission Panel/";

  void openQuests() {
    press(ui + "Home Scene/Right/ButtonMission");
    press(hub + "Topics/Slide/chapters/View/Rows/item0");
    until([] { return !MissionPanel::instance->m_list->sortedList.empty(); }, "the quests");
  }
  // Looks the rows up anew in each try, as the shop may not be open or filled yet, and ends once a
  // button takes the tap. Both boxes are answered here, so the points are settled when it returns.
  void refill(size_t choice) {
    until(
        [&] {
          if (!BuyAPRecoverPanel::instance) return false;
          const auto rows = BuyAPRecoverPanel::instance->object().componentsInChildren<OneBuyAPItem>();
          return rows.size() > choice &&
                 KilnInternalAuto::simButtonTrigger(&rows[choice]->useButton->object());
        },
        "a refill");
    answerSmallBox();  // the question
    answerSmallBox();  // the result
  }
  // Takes the front of the sorted list for the newest, and needs the list filled, which openQuests
  // waits for.
  static int32_t newestQuest() { return MissionPanel::instance->m_list->sortedList.front()->ID; }
};

TEST_F(Sortie, IsWonWithALentRobotAndOpensTheNextQuest) {
  comeHome();
  openQuests();
  EXPECT_EQ(newestQuest(), 1001);
  press(hub + "Quests/List/dragPanel/View/Rows/item0");
  press(hub + "Helpers/List/list/View/Rows/item1");
  press(hub + "GoATK Part/Bottom/Slide/MissionPart/ButtonConfirm");
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  const auto battle = BattleBase::instance;
  EXPECT_TRUE(battle->supporter);
  EXPECT_EQ(account()->AP, 15);
  press("Battle UI/BattleMenuPanel/Left/setLeftTop/buttonAuto");
  // Taps the quit button whenever the closing banner is there, but ends only on the change of
  // scene, so a tap that comes too early is simply repeated.
  until(
      [&] {
        if (EndGameEffect::instance)
          KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
        return GameManager::CurrentScene() == Scenes::Result;
      },
      "the end of the battle");
  leaveResult();
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
  // The quest list may already be open on the return; its button at home is pressed only if it is
  // not.
  if (!MissionPanel::instance) openQuests();
  EXPECT_EQ(newestQuest(), 1002);
}

// A snack is not enough; the shop stays open until the quest can begin.
TEST_F(Sortie, BeginsOnceActionPointsAreRefilled) {
  server.accounts.greet = [greet = server.accounts.greet](devserver::Player& player) {
    greet(player);
    player.account->AP = 2;
  };
  // Lowers what the recovery items give to 1, so that one of them lifts the player from 2 to 3
  // points and still leaves him short.
  server.world.change([](DSStuff& tables) {
    for (const auto& item : tables.itemDSList)
      if (item->FunctionType == StackItemCommon::APRecover) item->FunctionValue = 1;
  });
  comeHome();
  openQuests();
  press(hub + "Quests/List/dragPanel/View/Rows/item0");
  press(hub + "Helpers/Bottom/Side/ButtonSelf");
  press(hub + "GoATK Part/Bottom/Slide/MissionPart/ButtonConfirm");
  press(hub + "RefillAP Panel/Window/ButtonConfirm");
  refill(1);
  EXPECT_EQ(account()->AP, 3);
  // No start may have reached the server while the points are too few.
  EXPECT_EQ(asked("RequestStartQuest"), 0u);
  // The other choice is paid with diamonds and suffices. The battle then begins without another
  // press on confirm, and leaves the same 15 points as in the test above.
  refill(0);
  reach(Scenes::Battle);
  EXPECT_EQ(account()->AP, 15);
  EXPECT_EQ(DataManager::instance()->tmMoneyData()->TFreeMoney, 90);
  EXPECT_FALSE(BuyAPRecoverPanel::instance);
}

}  // namespace
