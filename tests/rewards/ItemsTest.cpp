// What a player can do with his items, and what he is told about them.
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/items/ItemDetailPanel.h"
#include "rewards/items/UseItemPanel.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"

namespace {

struct Items : StoreTest {
  Ref<engine::Object> root = engine.templates.instantiate("ui/Root");

  Items() { logIn(); }
  void know(const List<ItemDSData>& items) {
    const auto data = make<DSStuff>();
    data->itemDSList = items;
    store->UpdateStuffData(data);
  }
  // The UID follows from the item, so item 1 is held as UID 101 and no two items share an
  // instance.
  void own(int32_t item, int64_t count, int64_t end = 0) {
    store->UpdateItemInsList(
        ownUID,
        {make<ItemInstance>({.UID = 100 + item, .ItemID = item, .Count = count, .ExpiredTime = end})});
  }
};

TEST_F(Items, OfferWhatTheirKindIsFor) {
  struct Case {
    int32_t kind, price;
    int64_t count;
    const char* buttons;  // those that answer are written large
  };
  // A button that is missing from the text is hidden, one in small letters is shown but disabled.
  // With kind 1, a price of 0 hides the sell button, while a count of 0 with a price of 20 leaves
  // both buttons visible and disables them.
  for (const Case& test : {Case{1, 0, 2, "USE "},
                           {1, 20, 0, "use sell "},
                           {2, 20, 1, "USE SELL "},
                           {5, 20, 1, "use SELL DROPS "},
                           {6, 0, 3, "use DROPS "},
                           {7, 0, 1, "use "}}) {
    know({make<ItemDSData>({.ID = 1, .Name = "Thing", .Type = test.kind, .SellPoint = test.price})});
    own(1, test.count);
    const auto detail = ItemDetailPanel::Create(*root, store->GetItemDataList().first(&ItemDSData::ID, 1));
    std::string buttons;
    for (const auto& [button, on, off] : {std::tuple{detail->BuyButton, "USE ", "use "},
                                          {detail->SellButton, "SELL ", "sell "},
                                          {detail->DropButton, "DROPS ", "drops "}})
      if (button->object().isActive()) buttons += button->isEnabled() ? on : off;
    EXPECT_EQ(buttons, test.buttons) << test.kind;
    // Has to come after the comparison, since it hides two of the buttons that were just read.
    detail->banRedirect();
    EXPECT_FALSE(detail->BuyButton->object().isActive() || detail->SellButton->object().isActive());
  }
}

TEST_F(Items, AreListedThreeByThreeInTheirOrder) {
  know({make<ItemDSData>({.ID = 1, .Type = 5, .DisplayID = 1}),
        make<ItemDSData>({.ID = 2, .Type = 1, .DisplayID = 9}),
        make<ItemDSData>({.ID = 3, .Type = 1, .DisplayID = 4}), make<ItemDSData>({.ID = 4, .Type = 1})});
  const auto panel = UseItemPanel::Create(*root);
  // With nothing owned there is still one row, so an empty list can't be told by its number of
  // rows.
  EXPECT_EQ(panel->getSortedList().size(), 1u);
  EXPECT_TRUE(panel->dragPanel->emptyLabel->object().isActive());  // and says so
  for (const int32_t item : {1, 2, 3, 9}) own(item, item);         // nobody knows the last one
  own(4, 0);
  const auto rows = panel->getSortedList();
  ASSERT_EQ(rows.size(), 2u);
  // Kind comes before DisplayID: items 3 and 2 are of kind 1 and stand by DisplayID, 4 before 9.
  // Item 1 has the lowest DisplayID but is of kind 5, so it is last. Each entry ends with the ID
  // and the count, which own made equal here. Item 4 is known but has a count of 0 and is left
  // out.
  EXPECT_EQ(rows[0], (UseItemPanel::Row{Vector3L{4, 3, 3}, Vector3L{4, 2, 2}, Vector3L{4, 1, 1}}));
  // Three items fill the first row exactly, and an empty row still follows it.
  EXPECT_EQ(rows[1], UseItemPanel::Row());
  panel->VIPButton->click();
  panel->AllButton->click();
  EXPECT_FALSE(panel->dragPanel->emptyLabel->object().isActive());
}

}  // namespace
