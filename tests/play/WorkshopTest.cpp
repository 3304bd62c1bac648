// What a quest brings home becomes better robots.
#include "battle/flow/BattleBase.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "robots/workshop/ButtonUpgradeItem.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "rules/robots/ownedItems.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "winQuest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/quests.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"

namespace {

// Plays the workshop through its buttons, found by scene path, and reads the outcome from
// DataManager. Both tests start with comeHome() and name pieces by UIDs counted from first().
// press(), pick() and finishCard() then carry them from page to page, with rest() in between until
// nothing blocks or covers the screen. The first test wins a quest for its materials beforehand,
// while the second uses what the newcomer already holds.
class WorkshopJourney : public GameJourney {
 protected:
  const std::string ui = "UI Root (2D)/Camera/", workshop = ui + "Parts Menu Panel/";
  const std::string hub = ui + "Mission Panel/";
  const std::string menu = workshop + "MenuPart/Right/Slide/";

  void rest() {
    until([] { return !BlockerScripts::isBlocking() && !isCovered(); }, "a page at rest");
  }
  void pick(int64_t uid) {
    // The search runs again until a tap succeeds, so a tile that is not there yet is simply tried
    // later. The return leaves both loops at the first tile with this UID.
    until(
        [&] {
          for (const auto& row : UpgradePartsPanel::instance->m_selectPart->dragPanel->getAllChild())
            for (const auto& tile : row->object().componentsInChildren<ButtonUpgradeItem>())
              if (tile->itemUID == uid) return KilnInternalAuto::simButtonTrigger(&tile->object());
          return false;
        },
        "a tap on a tile");
    press(workshop + "SelectPart/Right/Slide/Button Confirm");
    rest();
  }
  void finishCard() {  // and leave the result
    press(ui + "UI_energize/FullScreenSkipButton");
    press(workshop + "ResultPart/Right/Button Confirm");
    rest();
  }
  void winFirstQuest() {
    press(ui + "Home Scene/Right/ButtonMission");
    press(hub + "Topics/Slide/chapters/View/Rows/item0");
    press(hub + "Quests/List/dragPanel/View/Rows/item0");
    press(hub + "Helpers/List/list/View/Rows/item1");
    press(hub + "GoATK Part/Bottom/Slide/MissionPart/ButtonConfirm");
    reach(Scenes::Battle);
    // Reaching the scene is not enough: winQuest() has to wait until the cover is gone and the
    // battle's main state is Running.
    until([] { return !isCovered() && BattleBase::instance->mainState == BattleBase::MainState::Running; },
          "the battle");
    winQuest(1);
    reach(Scenes::Result);
    leaveResult();
    reach(Scenes::Home);
    until([] { return !isCovered(); }, "the cover");
  }
  // What the newcomer's file numbers from here on.
  static int64_t first() { return DataManager::instance()->GetRobotPartInsList().begin()->get()->UID - 6; }
  // Counts only the first stack of the item, and gives 0 when there is none.
  static int64_t owned(int32_t item) {
    const auto held = DataManager::instance()->GetItemInsList().first(&ItemInstance::ItemID, item);
    return held ? held->Count : 0;
  }
};

TEST_F(WorkshopJourney, DropsEnhanceAPartAndABlueprintMakesAnother) {
  constexpr int32_t plates = 101, gears = 103, kestrelPlans = 401;
  // The capture copies the old greeting before the assignment replaces it, so the new one can
  // still call it. The plates and gears are erased after it has run, so what is counted later
  // comes from the quest.
  server.accounts.greet = [greet = server.accounts.greet](devserver::Player& player) {
    greet(player);
    erase_if(player.items, [](const auto& item) { return item->ItemID == plates || item->ItemID == gears; });
  };
  server.world.change([](DSStuff& tables) {
    // Raised in every row, so that the drops checked below do not hang on luck.
    for (const auto& row : tables.RewardLvDSList) row->groupRewardChance01 = row->groupRewardChance02 = 100;
  });
  comeHome();
  // first() takes 6 from the UID of the first part in the list, so this is that very part: with
  // UID 106, first() is 100 and the body 106 again.
  const int64_t kestrelBody = first() + 6;
  winFirstQuest();
  // The product is above 0 only if both were won: 3 plates and 0 gears give 0.
  EXPECT_GT(owned(plates) * owned(gears), 0);
  if (!MenuPanel::isShown()) HomeStatus::CallMenuEvent();  // the quests are open again

  press(ui + "Home Scene/Right/ButtonParts");
  press(menu + "Enhance");
  rest();
  pick(kestrelBody);
  press(workshop + "PreviewPart/ResoursePart/Right/Slide/ButtonNextPage");
  press(workshop + "PreviewPart/ConfirmPart/Right/Slide/buttonConfirm");
  finishCard();
  EXPECT_EQ(ownedPart(kestrelBody).item->LV, 2);
  press(workshop + "PreviewPart/Top/Slide/Button Backward");
  rest();
  press(workshop + "SelectPart/Top/Slide/Button Backward");
  rest();

  // Taken just before producing, so the check below needs no fixed number of parts.
  const size_t parts = DataManager::instance()->GetRobotPartInsList().size();
  press(menu + "Produce");
  rest();
  // Tiles are matched by the UID of the owned stack, not by the item's ID, so the stack is looked
  // up first.
  pick(DataManager::instance()->GetItemInsList().first(&ItemInstance::ItemID, kestrelPlans)->UID);
  press(workshop + "ProductionPart/Right/Slide/buttonConfirm");
  finishCard();
  EXPECT_EQ(DataManager::instance()->GetRobotPartInsList().size(), parts + 1);
  EXPECT_EQ(owned(kestrelPlans), 1);
  press(workshop + "SelectPart/Top/Slide/Button Backward");
  rest();
  press(workshop + "MenuPart/Top/Slide/Button Backward");
  until([] { return !UpgradePartsPanel::instance && MenuPanel::isShown(); }, "the way home");
}

TEST_F(WorkshopJourney, AWeaponAtTheCapBecomesTheOneThatThePlayerChooses) {
  comeHome();
  const int64_t sidearm = first() + 27, core = first() + 114;
  press(ui + "Home Scene/Right/ButtonParts");
  press(menu + "Enhance");
  rest();
  press(workshop + "SelectPart/Top/Slide/m_weaponButton");
  // Read before the evolution, because afterwards the same UID leads to the row of the new weapon.
  const int32_t second = ownedWeapon(sidearm).row->UpRankID2;
  pick(sidearm);
  press(workshop + "PreviewPart/ResoursePart/Right/Slide/Costs/ButtonMaterial");
  rest();
  // The material is chosen on the same selection panel as the weapon, so pick() serves for both.
  pick(core);
  press(workshop + "PreviewPart/ResoursePart/Right/Slide/ButtonNextPage");
  press(workshop + "PreviewPart/ConfirmPart/Right/Slide/EvolutionPart/Choice 2");
  press(workshop + "PreviewPart/ConfirmPart/Right/Slide/buttonConfirm");
  answerBox();
  finishCard();
  // The weapon keeps its UID and changes its weaponID, its level starts again at 1, and the core
  // is used up.
  EXPECT_EQ(ownedWeapon(sidearm).item->weaponID, second);
  EXPECT_EQ(ownedWeapon(sidearm).item->LV, 1);
  EXPECT_FALSE(ownedWeapon(core));
}

}  // namespace
