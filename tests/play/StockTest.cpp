// A player clears out his store: what he has locked stays, the rest brings resources.
#include "menu/MenuPanel.h"
#include "robots/workshop/ButtonUpgradeItem.h"
#include "robots/workshop/UpgradePartsDetailPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "rules/robots/ownedItems.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"

namespace {

// Sells from the workshop's own page and checks both sides of it: the selection on the page and
// the parts and resources the player owns. Tiles are found by the item's UID instead of their
// place, and the helpers wait for blockers and covers to go, because a tap during a page change
// may not be taken.
class Selling : public GameJourney {
 protected:
  const std::string ui = "UI Root (2D)/Camera/", workshop = ui + "Parts Menu Panel/";
  const std::string list = workshop + "SelectPart/";

  static UpgradeSelectedParts& page() { return *UpgradePartsPanel::instance->m_selectPart; }
  void rest() {
    until([] { return !BlockerScripts::isBlocking() && !isCovered(); }, "a page at rest");
  }
  // Searches the rows the list holds at the moment, again in each try, until one carries the UID.
  Ref<ButtonUpgradeItem> tile(int64_t uid) {
    Ref<ButtonUpgradeItem> found;
    until(
        [&] {
          for (const auto& row : page().dragPanel->getAllChild())
            for (const auto& one : row->object().componentsInChildren<ButtonUpgradeItem>())
              if (one->itemUID == uid) found = one;
          return static_cast<bool>(found);
        },
        "a tile");
    return found;
  }
  // Repeats the tap until the tile accepts it, so it suits only tiles that can be chosen.
  void pick(int64_t uid) {
    until([&] { return KilnInternalAuto::simButtonTrigger(&tile(uid)->object()); }, "a tap on a tile");
  }
};

TEST_F(Selling, WhatIsLockedIsNotSold) {
  comeHome();
  press(ui + "Home Scene/Right/ButtonParts");
  press(workshop + "MenuPart/Right/Slide/Sell");
  rest();
  // Asks the page itself which parts may be sold. Two are needed, one to lock and one to sell.
  const std::vector<int64_t> spare = [&] {
    std::vector<int64_t> uids;
    for (const auto& part : DataManager::instance()->GetRobotPartInsList())
      if (page().checkVaild(part->UID)) uids.push_back(part->UID);
    return uids;
  }();
  ASSERT_GE(spare.size(), 2u);

  // Calls the handler of a long press directly; it opens the details, where the lock is.
  tile(spare[0])->onHeld(spare[0]);
  rest();
  press(ui + "Part Detail Panel/Corner/lockButton");
  until([&] { return ownedPart(spare[0]).item->lockCard == 1; }, "the lock");
  press(ui + "Part Detail Panel/Top/Button Backward");
  until([] { return !UpgradePartsDetailPanel::instance; }, "the end of the details");
  rest();
  // A single tap with its result ignored, since the check is that a locked part does not enter the
  // selection.
  KilnInternalAuto::simButtonTrigger(&tile(spare[0])->object());
  EXPECT_TRUE(page().selectedID.empty());

  pick(spare[1]);
  ASSERT_EQ(page().selectedID, std::vector{spare[1]});
  // Both numbers are read before the sale, while the part is still selected and unpaid.
  const int32_t gain = page().sellMetal, before = DataManager::instance()->accountData()->ResourceS;
  EXPECT_GT(gain, 0);
  press(list + "Right/Slide/Button Confirm");
  press(workshop + "Sell Preview Panel/Window/Button Confirm");
  until([&] { return !ownedPart(spare[1]); }, "the sale");
  EXPECT_TRUE(ownedPart(spare[0]));
  // At least the price must arrive; with 100 before and a gain of 20, 120 or more will do. It is
  // awaited separately from the part's disappearance.
  until([&] { return DataManager::instance()->accountData()->ResourceS >= before + gain; }, "its price");
  EXPECT_EQ(asked("RequestSellPartsOrWeapon"), 1u);
  rest();
  press(list + "Top/Slide/Button Backward");
  rest();
  press(workshop + "MenuPart/Top/Slide/Button Backward");
  until([] { return !UpgradePartsPanel::instance && MenuPanel::isShown(); }, "the way home");
}

}  // namespace
