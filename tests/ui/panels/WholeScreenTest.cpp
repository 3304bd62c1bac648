// A whole screen as one writes it: a list in the player's own order, a question, and a request whose answer
// it waits for.
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "tests/net/NetTest.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/CommonSorter.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"
#include "wire/player/workshop.h"

namespace {

struct OneSoldWeapon : BaseCreatable<OneSoldWeapon> {
  static constexpr auto prefabPath = "prefabs/test/OneSoldWeapon";
  Ref<engine::Label> LVLabel;
  Ref<engine::Button> SellButton;
};
COMPONENT(OneSoldWeapon, LVLabel, SellButton)

class SellPanel : public BaseUIPanel<SellPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/test/SellPanel";
  Ref<engine::Button> BackButton, SortButton;
  Ref<InfiniteListPopulator> weaponList;

  // setupList comes last, so that the empty text and the row filler are in place when the list
  // first gets its data.
  void OninitDo() override {
    weaponList->sayWhenEmpty("none");
    weaponList->rows<OneSoldWeapon>([this](OneSoldWeapon& row, const Ptr<WeaponInstance>& weapon) {
      writeOn(row.LVLabel, std::to_string(weapon->LV));
      // The weapon pointer is captured by value: the parameter is a reference and is gone by the
      // time somebody clicks.
      setClick(row.SellButton, this, [this, weapon] { sell(*weapon); });
    });
    setupList();
  }
  void onFirstActive() override {
    BackButton->clicked.add(this, &SellPanel::removeThis);
    // The dialog gets setupList as its callback, so a confirmed order is applied by building the
    // list anew.
    SortButton->clicked.add(
        this, [this] { sorted.openDialog(*object().parent(), "[20058A03]", this, &SellPanel::setupList); });
    NetworkManager::SellPartsOrWeaponEvent.add(this, &SellPanel::onSold);
  }

 private:
  // Reads the store afresh at every call. That is why the same method serves the first showing, a
  // new sort order and the server's answer, with no list kept in the panel that could fall behind.
  void setupList() {
    weaponList->InitTableViewShortCut(sorted.of(DataManager::instance()->GetWeaponInsList()));
  }
  // Sends nothing by itself: the request leaves from the OK callback. That callback keeps a copy
  // of the UID instead of the weapon, because the reference passed in need not last until the
  // question is answered.
  void sell(const WeaponInstance& weapon) {
    SimpleMessageBoxPanel::Create("Sell it?", SimpleMessageBoxPanel::OK_CANCEL)
        ->setOKDo(this, [this, uid = weapon.UID] {
          selling.send(make<RequestSellPartsOrWeapon>({.sellWeaponUIDList = {uid}}));
        });
  }
  // The event belongs to NetworkManager and not to this panel, so the list is rebuilt only when
  // the panel's own Asking says that it was waiting.
  void onSold(Ptr<ResponseSellPartsOrWeapon>) {
    if (selling.answered()) setupList();
  }

  const SortedList sorted{"sellWeapon", CommonSorting::CommonWeaponSorting,
                          CommonSorting::CommonWeaponFilter};
  Asking selling;
};
COMPONENT(SellPanel, BackButton, SortButton, weaponList)
SCREEN(SellPanel)

struct WholeScreen : ConnectedTest {
  Ref<Object> root = engine.templates.instantiate("ui/Root");

  // The UID is 100 plus the level, so level 9 becomes weapon 109, which the test later removes by
  // that number. Levels must differ, or two weapons would share a UID.
  static void own(const std::vector<int>& levels) {
    List<WeaponInstance> weapons;
    for (const int level : levels)
      weapons.push_back(
          make<WeaponInstance>({.UID = 100 + level, .weaponID = 1, .ownerUID = 1, .LV = level}));
    DataManager::instance()->UpdateWeaponInsList(1, weapons);
  }
  // As the player reads it, from top to bottom.
  static std::string levels() {
    // Children may stand in another order than the data, so the map sorts them by itemDataIndex.
    // Inactive rows are left out, since they show nothing to the player.
    std::map<int32_t, std::string> rows;
    for (const auto& row : SellPanel::instance->weaponList->getAllChild())
      if (row->object().isActive())
        rows[row->itemDataIndex] = *row->component<OneSoldWeapon>()->LVLabel->text;
    std::string all;
    for (const auto& [place, level] : rows) all += level + " ";
    return all;
  }
};

TEST_F(WholeScreen, ListsSortsAsksAndWaits) {
  SellPanel::Create(*root);
  frames(2);
  EXPECT_EQ(levels(), "");
  EXPECT_TRUE(SellPanel::instance->weaponList->emptyLabel->object().isActive());
  own({3, 9, 5});
  SellPanel::Create(*root);
  frames(2);
  // The weapons were handed over as 3, 9, 5 with the UIDs 103, 109 and 105, so before any sorter
  // is chosen the rows stand in the order of their UIDs.
  EXPECT_EQ(levels(), "3 5 9 ");  // as they came
  EXPECT_FALSE(SellPanel::instance->weaponList->emptyLabel->object().isActive());

  SellPanel::instance->SortButton->click();
  // Searches the nodes by their realSorter member. The distance from begin() is the index that
  // onSorterChange takes, so the test holds even if sorters are added or moved.
  const auto byLevel = std::ranges::find(CommonSorting::CommonWeaponSorting, &CommonSorter::LVSort,
                                         &CommonSorting::SorterDisplayNode::realSorter);
  SortPanel::instance->onSorterChange(
      0, static_cast<int32_t>(byLevel - CommonSorting::CommonWeaponSorting.begin()), -1);
  SortPanel::instance->ConfirmButton->click();
  // No frame runs after the confirming click: the callback must have refilled the rows at once,
  // now with the highest level on top.
  EXPECT_EQ(levels(), "9 5 3 ");

  SellPanel::instance->weaponList->getAllChild()[0]->component<OneSoldWeapon>()->SellButton->click();
  frames(2);
  SimpleMessageBoxPanel::instance->ButtonOK->click();
  // From sending until the answer the player is kept from touching anything.
  EXPECT_TRUE(BlockerScripts::isBlocking());
  // The request travels over a socket, so its arrival has to be waited for and cannot be expected
  // at once.
  EXPECT_TRUE(eventually([&] { return peer.socket->available() > 0; }));
  EXPECT_EQ(peer.requestNames(), std::vector<std::string>{"RequestSellPartsOrWeapon"});
  // The test plays the server here. The store must lose weapon 109 before the answer is handled,
  // because onSold rebuilds the list from the store; the other way round, level 9 would still be
  // shown.
  DataManager::instance()->UpdateWeaponInsList(1, {}, {109});
  NetworkManager::SellPartsOrWeaponHandel(make<ResponseSellPartsOrWeapon>());
  EXPECT_EQ(levels(), "5 3 ");
  frame(0.25f);  // the box has closed
  frame();
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_THAT(log, testing::IsEmpty());
}

}  // namespace
