// A player puts his weapons in order, and finds them so the next time.
#include "core/async/LinkCallBack.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "rewards/items/ListShowItemPanel.h"
#include "tests/play/JourneyTest.h"
#include "ui/lists/OneFilter.h"
#include "ui/lists/OneSorter.h"
#include "ui/lists/SortPanel.h"
#include "wire/master/parts.h"

namespace {

// Opens the weapon list straight from the interface root, without walking through the menus, and
// compares the IDs it shows before and after a restart of the client. The helper that opens it
// logs in and lets the patch data finish first, and keeps the panel for the test to work on.
class SortedWeapons : public JourneyTest {
 protected:
  std::vector<int32_t> shown() {
    bool isPatched = false;
    logIn();
    DataManager::instance()->PatchData()->SetCB_End([&] { isPatched = true; });
    EXPECT_TRUE(eventually([&] {
      frame();
      return isPatched;
    }));
    list = ListShowItemPanel::Create(*engine->templates.instantiate("ui/Root"), ListShowItemPanel::WEAPON);
    return order();
  }
  std::vector<int32_t> order() const {
    std::vector<int32_t> ids;
    for (const auto& entry : list->getSortedList()) ids.push_back(entry.row.as<WeaponDSData>()->ID);
    return ids;
  }
  Ref<ListShowItemPanel> list;
};

TEST_F(SortedWeapons, AreFoundAsTheyWereLeft) {
  const auto before = shown();
  frame();
  list->SortButton->click();
  const auto dialog = SortPanel::instance;
  ASSERT_TRUE(dialog);
  // The -1 asks for descending order, which the check with greater confirms below.
  dialog->sortGridObject->object().child(0).component<OneSorter>()->setSortIdxOrder(3, -1);      // attack
  dialog->filterGridObject->object().child(0).component<OneFilter>()->setBtnClicked("D", true);  // rarity
  dialog->ConfirmButton->click();
  const auto chosen = order();
  // The filter has to remove some weapons but not all; an empty list would count as sorted.
  EXPECT_TRUE(!chosen.empty() && chosen.size() < before.size());
  const auto attack = [](int32_t id) {
    return DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, id)->Attack;
  };
  EXPECT_TRUE(std::ranges::is_sorted(chosen, std::greater(), attack));
  // The dialog stays untouched in the new client, so order and filter must come from what was
  // kept.
  startClient();
  EXPECT_EQ(shown(), chosen);
}

}  // namespace
