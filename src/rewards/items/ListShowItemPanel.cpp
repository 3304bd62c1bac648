/*
 * Shows a catalogue of parts, pilots, weapons or items, three tiles to a row, with those the
 * player has not had dimmed and unnamed. nListMode selects the kind, and kindOf supplies its
 * title, detail screen, silhouette and sorting. setupList asks getSortedList for the entries, cuts
 * them into rows and gives these to dragPanel, whose row callback draws each tile with showTile. A
 * tap on a collected tile opens its details, and closing the catalogue leads back to
 * CollectionPanel.
 */
#include "rewards/items/ListShowItemPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "rewards/items/CollectionPanel.h"
#include "rewards/items/ItemDetailPanel.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/CollectionRow.h"
#include "ui/lists/CommonFilter.h"
#include "ui/lists/CommonSorter.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/itemValues.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/captions.h"
#include "wire/player/teams.h"

#include <array>
#include <unordered_set>

COMPONENT(ListShowItemPanel, dragPanel, GiftCountLabel, SortButton, BackButton)
COMPONENT(CollectionRow, btn1, btn2, btn3)
SCREEN(ListShowItemPanel, ListShowItemPanel::LISTSHOW_TYPE)

namespace {

using Panel = ListShowItemPanel;
using Entry = Panel::Entry;

// What differs between the kinds apart from their data. A null list means that the kind cannot be
// sorted: its sort button is hidden and it needs no dialogTitle.
struct Kind {
  const char* title;
  const char* dialogTitle;  // of those that can be sorted
  const char* detail;       // the screen that shows one of them, by name
  const char* silhouette;   // stands there until the picture comes
  const SortedList* list;
};

const SortedList parts{"collectionPart", CommonSorting::CommonPartsCollectionSorting,
                       CommonSorting::CommonPartFilter};
const SortedList pilots{"collectionPilot", CommonSorting::CommonPilotCollectionSorting,
                        CommonSorting::CommonPilotFilter};
const SortedList weapons{"collectionWeapon", CommonSorting::CommonWeaponCollectionSorting,
                         CommonSorting::CommonWeaponFilter};

const Kind& kindOf(Panel::LISTSHOW_TYPE type) {
  // The position in the table is the value of LISTSHOW_TYPE, so rows must keep the order of the
  // enum. A value beyond ITEM gets the blank entry at 0.
  static const std::vector<Kind> kinds{
      {"", nullptr, "", "", nullptr},
      {"[20237]", "[20058A01]", "PartDetailPanel", "part", &parts},
      {"[20240]", "[20058A02]", "PilotDetailPanel", "pilots", &pilots},
      {"[20239]", "[20058A03]", "WeaponCollectionDetailPanel", "rifle", &weapons},
      {"[20241]", nullptr, "", "items", nullptr}};
  return kinds[type <= Panel::ITEM ? static_cast<size_t>(type) : 0];
}

constexpr size_t perRow = 3;
using Row = std::array<Entry, perRow>;

// Appends the master rows whose field has one of the listed values, in the order in which they
// come. isCollected is left for getSortedList to fill in.
template <class Rows, class Value>
void addListed(std::vector<Entry>& entries, const Rows& rows, Value Rows::value_type::element_type::*field,
               std::initializer_list<int32_t> listed) {
  for (const auto& row : rows)
    if (std::ranges::find(listed, (*row).*field) != listed.end()) entries.push_back({row});
}

// What the player has had of a kind, by the ids of master rows.
std::unordered_set<int64_t> collected(Panel::LISTSHOW_TYPE kind) {
  std::unordered_set<int64_t> ids;
  const auto store = DataManager::instance();
  // Items count as collected while the player's item list has a row for them; the other kinds are
  // looked up in the collection list. There ids are taken per type, since rows of two kinds may
  // share an id.
  if (kind == Panel::ITEM)
    for (const auto& item : store->GetItemInsList()) ids.insert(item->ItemID);
  else
    for (const auto& had : store->GetCollectionList())
      if (had->Type == kind) ids.insert(had->ID);
  return ids;
}

// An entry's row can be of four types; the ID comes from the one that it is, or is 0 if it is none
// of them.
int64_t idOf(const CommonSorting::Item& row) {
  return CommonSorting::firstOf<std::optional<int64_t>, &PilotDSData::ID, &RobotPartsDSData::ID,
                                &WeaponDSData::ID, &ItemDSData::ID>(row)
      .value_or(0);
}

// A cast to a type that the row does not have gives null, so at most one request goes out. For
// items the request itself depends on the item and is called through a member pointer.
void askForPicture(const CommonSorting::Item& row, const std::function<void(engine::TexturePtr)>& answer) {
  ImageManager& images = *ImageManager::Instance();
  if (const auto* pilot = CommonSorting::as<PilotDSData>(row))
    images.PerparePilotIcon(pilot->ID, pilot->PinName, answer);
  if (const auto* part = CommonSorting::as<RobotPartsDSData>(row))
    images.PerpareRobotPartIcon(part->PINID, answer);
  if (const auto* weapon = CommonSorting::as<WeaponDSData>(row))
    images.PerpareWeaponIcon(weapon->PINID, answer);
  if (const auto* item = CommonSorting::as<ItemDSData>(row))
    (images.*ImageManager::requestFor(*item))(item->PINID, answer, ImageManager::Policy::NO_RETRY);
}

void showTile(const Ref<engine::Button>& button, const Entry& entry, const char* silhouette) {
  constexpr const char* grades[] = {"D", "C", "B", "A", "S", "SS"};
  constexpr engine::Color colors[] = {{0.58f, 0.63f, 0.70f}, {0.37f, 0.77f, 0.48f}, {0.29f, 0.64f, 1},
                                      {0.72f, 0.48f, 1},     {1, 0.69f, 0.23f},     {1, 0.37f, 0.49f}};
  const Object& tile = button->object();
  tile.find("Dimer")->setActive(!entry.isCollected);
  // Grades run from 0 to 5 and index both tables. A missing grade counts as 0 and shows "D"; a 7
  // is cut to 5 and shows "SS".
  const auto rare = static_cast<size_t>(std::clamp(CommonFilter::RareFilter(entry.row).value_or(0), 0, 5));
  const auto name = CommonSorter::NameSort(entry.row).text;
  tile.find("Name")->component<engine::Label>()->text = entry.isCollected && name ? *name : Text("?");
  tile.find("Tile/Grade")->component<engine::Label>()->text = grades[rare];
  tile.find("Tile")->component<engine::Sprite>()->color = colors[rare];
  tile.find("Tile/Frame")->component<engine::Sprite>()->color = colors[rare];
  const auto picture = tile.find("Tile/Picture")->component<engine::Picture>();
  const auto standIn = tile.find("Tile/Silhouette")->component<engine::Sprite>();
  // Tiles are reused while the list scrolls, so the silhouette is put back and the old picture
  // cleared before anything is known about the new one.
  standIn->sprite = silhouette;
  standIn->object().setActive(true);
  PictureSlot::of(picture)->clear();
  // For an uncollected entry no picture is requested: the silhouette stays.
  if (!entry.isCollected) return;
  PictureSlot::of(picture)->show([&](const PictureSlot::Answer& answer) {
    // Copies are captured because the picture may arrive after showTile has returned. The
    // silhouette goes only when the slot accepts the texture, so a late answer does not uncover an
    // empty tile.
    askForPicture(entry.row, [=](engine::TexturePtr texture) {
      if (answer(std::move(texture)) && picture->isEnabled()) standIn->object().setActive(false);
    });
  });
}

}  // namespace

Ref<ListShowItemPanel> ListShowItemPanel::Create(Object& parent, LISTSHOW_TYPE lt) {
  const Kind& kind = kindOf(lt);
  const auto panel = BaseUIPanel::Create(parent);
  // Must come before setupList, which chooses the data by it.
  panel->nListMode = lt;
  caption(panel->GiftCountLabel, kind.title);
  caption(panel->SortButton, "[20313]");
  panel->SortButton->object().setActive(kind.list);
  panel->dragPanel->rows<CollectionRow>([self = panel.get()](CollectionRow& row, const Row& entries) {
    const Ref<engine::Button> tiles[] = {row.btn1, row.btn2, row.btn3};
    for (size_t i = 0; i < perRow; ++i) {
      // The last row may have fewer than three entries; its spare tiles are hidden, because a
      // reused row may still show them.
      tiles[i]->object().setActive(static_cast<bool>(entries[i].row));
      if (!entries[i].row) continue;
      // The kind is read when the row is drawn, not when the callback is made, so it follows
      // setShowType.
      showTile(tiles[i], entries[i], kindOf(self->nListMode).silhouette);
      // The entry is copied into the click handler, since the row's array is only lent to this
      // callback.
      setClick(tiles[i], self, [self, entry = entries[i]] { self->onShowDetail(entry); });
    }
  });
  panel->dragPanel->sayWhenEmpty(Localize::Get("[COLLECTION_NONE]"));
  panel->setupList();
  return panel;
}

void ListShowItemPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SortButton)->clicked.add(this, &ListShowItemPanel::onSortClick);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ListShowItemPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &ListShowItemPanel::HidePanelM);
}

void ListShowItemPanel::noretActionDo() {
  if (nListMode == PILOT) ImageManager::Instance()->Reset_PilotImage();  // from the pilots' details
  CollectionPanel::ShowPanel();
}

Ref<ListShowItemPanel> ListShowItemPanel::setShowType(LISTSHOW_TYPE lt) {
  nListMode = lt;
  setupList();
  return this;
}

void ListShowItemPanel::setupList() {
  const std::vector<Entry> entries = getSortedList();
  std::vector<Row> rows(entries.empty() ? 0 : entries.size() / perRow + 1);
  // Entries fill the rows from left to right: with 8 entries there are 8 / 3 + 1 = 3 rows, and
  // entry 7 goes to row 2, tile 1.
  for (size_t i = 0; i < entries.size(); ++i) rows[i / perRow][i % perRow] = entries[i];
  dragPanel->InitTableView(rows, 0, false);
}

// Parts, pilots and weapons come in the order that their SortedList gives, items by DisplayID.
// From each only certain values of a field are listed, and the entries are marked as collected at
// the end.
auto ListShowItemPanel::getSortedList() const -> std::vector<Entry> {
  const auto store = DataManager::instance();
  std::vector<Entry> entries;
  if (nListMode == PARTS)
    addListed(entries, parts.of(store->GetRobotPartDataList()), &RobotPartsDSData::Adom, {0, 2});
  if (nListMode == PILOT)
    addListed(entries, pilots.of(store->GetPilotDataList()), &PilotDSData::Type, {1, 4});
  if (nListMode == WEAPON)
    addListed(entries, weapons.of(store->GetWeaponDataList()), &WeaponDSData::List, {1, 2});
  if (nListMode == ITEM) {
    const auto items = store->GetItemDataList();
    // The sort works on a list of its own; being stable, it leaves items with the same DisplayID
    // in the order of the store.
    List<ItemDSData> sorted(items.begin(), items.end());
    std::ranges::stable_sort(sorted, {}, [](const Ptr<ItemDSData>& item) { return item->DisplayID; });
    addListed(entries, sorted, &ItemDSData::Type, {4});
  }
  const auto had = collected(nListMode);
  for (Entry& entry : entries) entry.isCollected = had.contains(idOf(entry.row));
  return entries;
}

void ListShowItemPanel::onShowDetail(const Entry& entry) {
  if (!entry.isCollected) return;
  const char* detail = kindOf(nListMode).detail;
  // The detail screens are opened by name with the master row. Parts and weapons also take an
  // instance, which is null here because the catalogue shows the model and not a piece that the
  // player owns.
  if (nListMode == PARTS) visit(detail, entry.row.as<RobotPartsDSData>(), Ptr<RobotPartsInstance>());
  if (nListMode == PILOT) visit(detail, entry.row.as<PilotDSData>());
  if (nListMode == WEAPON) visit(detail, entry.row.as<WeaponDSData>(), Ptr<WeaponInstance>());
  if (nListMode == ITEM) showItem(entry.row.as<ItemDSData>());
}

void ListShowItemPanel::showItem(const Ptr<ItemDSData>& item) {
  HidePanel();
  const auto detail = ItemDetailPanel::Create(*object().parent(), item);
  // The collection is for looking, so the use button is left out.
  detail->hideUse();
  detail->getActionHandle()
      ->SetRoute(ItemDetailPanel::close, LinkCallBack::FromCB(this, [] { ShowPanel(); }))
      ->SetRoute(ItemDetailPanel::ChangePanel, LinkCallBack::FromCB(this, [this] {
                   // Replaced before removeThis, so that the removal does not bring the
                   // collection's menu up over the screen to which the player goes.
                   returnAction = [] {};  // the collection stays closed
                   removeThis();
                 }));
}

void ListShowItemPanel::onSortClick() {
  const Kind& kind = kindOf(nListMode);
  // Items have no list to sort by. For the others the dialog gets setupList as its callback, which
  // rebuilds the rows in the new order.
  if (kind.list)
    kind.list->openDialog(*object().parent(), kind.dialogTitle, this, &ListShowItemPanel::setupList);
}
