/*
 * Lists the owned stack items three to a row, on tabs that filter them by type. A change of tab or
 * a StackItemListUpdateEvent runs setupList, which builds the rows anew from the store for the tab
 * that tabman has as its current one. A tile carries type, id and count as x, y and z, and a tap
 * passes the id on to onShowDetail.
 */
#include "rewards/items/UseItemPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "rewards/items/ItemDetailPanel.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"

#include <algorithm>

COMPONENT(UseItemPanel, dragPanel, GiftCountLabel, BackButton, AllButton, ItemButton, BuleprintButton,
          SmallItemButton, CollectionButton, VIPButton)
SCREEN(UseItemPanel)

namespace {

using Item = StackItemCommon;

struct Page {
  const char* name;
  // A pointer to the member, since the table belongs to no panel; OninitDo applies it to its own.
  Ref<engine::Button> UseItemPanel::*button;
  const char* caption;
  std::vector<int32_t> kinds;  // of its items; none: all
};
// getSortedList finds the kinds by the index of the tab, so the tabs have to be added in exactly
// this order.
const std::array pages{
    Page{"ALL", &UseItemPanel::AllButton, "[20519]", {}},
    Page{"Item", &UseItemPanel::ItemButton, "[20520]", {Item::FunctionItem, Item::Currency}},
    Page{"Buleprint", &UseItemPanel::BuleprintButton, "[20521]", {Item::BluePrint}},
    Page{"SmallItem", &UseItemPanel::SmallItemButton, "[20522]", {Item::Component}},
    Page{"Collection", &UseItemPanel::CollectionButton, "[20523]", {Item::Point}},
    Page{"VIP", &UseItemPanel::VIPButton, "[20523A]", {Item::VIP}}};

}  // namespace

void UseItemPanel::OninitDo() {
  caption(GiftCountLabel, "[20524]");
  dragPanel->rows<VecButtonItem>([this](VecButtonItem& row, const Row& items) {
    row.show(items, [this](const Vector3L& item) { onShowDetail(item.y); });
  });
  dragPanel->sayWhenEmpty(Localize::Get("[COLLECTION_NONE]"));
  for (const Page& page : pages) {
    const Ref<engine::Button>& button = this->*page.button;
    TabManager::captionButton(button, page.caption);
    tabman.addPage(page.name, button, nullptr, [this] { setupList(); });
  }
  // Comes last, because the page must have been added and the list must know its row type before
  // it is filled.
  tabman.ChangePage(tabman.getPageByName(pages.front().name));
}

void UseItemPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &UseItemPanel::removeThis);
  DataManager::StackItemListUpdateEvent.add(this, &UseItemPanel::setupList);
  HomeStatus::MenuEvent.add(this, &UseItemPanel::HidePanelM);
}

void UseItemPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void UseItemPanel::setupList() {
  auto rows = getSortedList();
  // With nothing to show there is still one blank row. It is dropped so that the list is really
  // empty and can say so.
  if (rows.front() == Row()) rows.clear();
  dragPanel->InitTableView(rows, 0, true);
}

auto UseItemPanel::getSortedList() const -> std::vector<Row> {
  const auto& kinds = pages.at(static_cast<size_t>(tabman.getNowPageIdx())).kinds;
  std::vector<std::pair<Ptr<ItemDSData>, int64_t>> owned;
  for (const auto& item : DataManager::instance()->GetItemInsList())
    if (const auto row = item->Count > 0 ? Item::getItemDS(item->ItemID) : nullptr;
        row && (kinds.empty() || std::ranges::count(kinds, row->Type) != 0))
      owned.emplace_back(row, item->Count);
  // By type, then by DisplayID; items equal in both stay in the order of the store.
  std::ranges::stable_sort(
      owned, {}, [](const auto& item) { return std::pair(item.first->Type, item.first->DisplayID); });
  // Seven items give 7 / 3 + 1 = 3 rows, and the seventh (i = 6) lands in row 2, tile 0. No items
  // still give one row, so setupList may call front().
  std::vector<Row> rows(owned.size() / VecButtonItem::perRow + 1);
  for (size_t i = 0; i < owned.size(); ++i)
    rows[i / VecButtonItem::perRow][i % VecButtonItem::perRow] = {GiftRelatedStaticFunc::StackItem,
                                                                  owned[i].first->ID, owned[i].second};
  return rows;
}

void UseItemPanel::onShowDetail(int64_t id) {
  const auto row = Item::getItemDS(id);
  // The store may have changed since the list was built, so the item is looked up again.
  if (!row || !DataManager::instance()->GetItemInsList().first(&ItemInstance::ItemID, row->ID)) return;
  // When the detail panel leads elsewhere, this one closes too. returnAction has to be replaced
  // before removeThis, or closing would bring the menu back.
  ItemDetailPanel::Create(*object().parent(), row)
      ->getActionHandle()
      ->SetRoute(ItemDetailPanel::ChangePanel, LinkCallBack::FromCB(this, [this] {
                   returnAction = [] {};  // the menu stays away
                   removeThis();
                 }));
}
