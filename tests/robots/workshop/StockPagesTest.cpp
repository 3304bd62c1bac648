// What a newcomer can pick in the workshop, what he is told of it, and what a sale brings him. What the
// server would answer comes by hand.
#include "core/texts/Localize.h"
#include "engine/system/Preferences.h"
#include "net/NetworkManager.h"
#include "rewards/selling/PriceDisplay.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "robots/workshop/AdditionalPartDetail.h"
#include "robots/workshop/ButtonUpgradeItem.h"
#include "robots/workshop/PartDetailPanel.h"
#include "robots/workshop/UpgradePartsDetailPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "robots/workshop/UpgradeWeaponDetailPanel.h"
#include "robots/workshop/WeaponCollectionDetailPanel.h"
#include "rules/formulas.h"
#include "tests/data/receive.h"
#include "tests/devserver/Newcomer.h"
#include "tests/ui/fixture.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/SortPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/KilnInternalAuto.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

#include <gmock/gmock.h>

namespace {

using Page = UpgradePartsPanel::nextPanel;
using Action = UpgradePartsPanel::curAction;
using Kind = UpgradePartsPanel::typeMode;

// Drives the workshop's list and the windows that open from it: the sale preview, the details of
// parts and weapons, and the sort panel. Each test starts with a newcomer's belongings in the
// store and a fresh workshop under the camera; most then open the list for one purpose and kind,
// and act through its clicks and buttons. No answer comes by itself: a request stays waiting until
// the test passes a response to receive or marks it answered. Pages move over several frames, so a
// test waits with slide before it looks at the outcome, or runs fewer frames to catch a window on
// its way.
class StockPages : public UiTest {
 protected:
  // Must stand before the ids below: members are initialised in the order of declaration, and
  // those are computed from its session.
  Newcomer newcomer;
  // By what the newcomer's file calls them.
  const int64_t first = newcomer.client.session->player().parts.front()->UID - 6;
  // All ids hang on the newcomer's front part, which is kestrelBody itself. If its UID were 107,
  // first would be 101, spareLegs 119 and spareBody 212. A change in the order of his parts moves
  // every one of them.
  const int64_t kestrelBody = first + 6, spareLegs = first + 18, spareBody = first + 111,
                sidearm = first + 25, sidearmAtCap = first + 27, core = first + 114, knife = first + 21,
                kestrelPlans = first + 39;

  // Preferences outlive a single screen, so they are emptied before the workshop is created;
  // otherwise a choice saved by one test could change what the next one sees.
  StockPages() {
    engine::preferences().removeAll();
    DataManager::instance()->UpdateItemInsList(newcomer.id, newcomer.client.session->player().items);
    root->find("Camera")->component<engine::Camera>()->near = -1000;  // screens stand where it does
    UpgradePartsPanel::Create(*root->find("Camera"));
    slide();
  }
  static UpgradePartsPanel& workshop() { return *UpgradePartsPanel::instance; }
  static UpgradeSelectedParts& list() { return *workshop().m_selectPart; }
  // Long enough for a page to arrive or leave. Tests that need a window still on its way run fewer
  // frames.
  void slide() { frames(25); }
  // Purpose and kind are set before the page changes, so that the list is filled for them. A sale
  // has a page value of its own; the other purposes share targetPart.
  void open(Action action, Kind kind) {
    workshop().m_action = action;
    workshop().m_typeMode = kind;
    workshop().changePart(action == Action::sell ? Page::SelectedPart : Page::targetPart, false);
    slide();
  }
  // Reads the tiles that exist now, keyed by what they show. After scrolling or reopening, call it
  // again, for a tile may be missing or show another thing. Tiles with the same UID overwrite each
  // other, so empty ones leave at most one entry.
  static std::map<int64_t, Ref<ButtonUpgradeItem>> tiles() {  // those in sight
    std::map<int64_t, Ref<ButtonUpgradeItem>> all;
    for (const auto& row : list().dragPanel->getAllChild())
      for (const auto& tile : row->object().componentsInChildren<ButtonUpgradeItem>())
        all[tile->itemUID] = tile;
    return all;
  }
  // Reads the data behind the list, so it also knows what is out of sight. A row holds three UIDs,
  // and zeros fill the gaps: {a, b, c}, {d, 0, 0} gives four entries in the order shown.
  static std::vector<int64_t> listed() {
    std::vector<int64_t> all;
    const ListData& rows = list().dragPanel->Data();
    for (int i = 0; i < rows.size(); ++i)
      for (const int64_t uid : std::any_cast<std::array<int64_t, 3>>(rows[i]))
        if (uid) all.push_back(uid);
    return all;
  }
};

// In each case what serves the purpose must come before the first thing that does not, and the
// rest must still be listed behind it.
TEST_F(StockPages, ListFirstWhatServesTheirPurpose) {
  // Sets the level here, so that the first case does not depend on the one in the newcomer's file.
  DataManager::instance()->GetWeaponInsList().first(&WeaponInstance::UID, core)->LV = 1;
  const struct {
    Action action;
    Kind kind;
    const char* title;
    std::vector<int64_t> valid, others;
  } cases[]{{Action::upgrade, Kind::weaponMode, "[10141]", {sidearm, sidearmAtCap}, {core}},
            {Action::sell, Kind::partsMode, "[10142]", {spareBody, spareLegs}, {kestrelBody}},
            {Action::detail, Kind::partsMode, "[WORKSHOP_EQUIPMENT]", {spareBody, kestrelBody}, {}},
            {Action::production, Kind::partsMode, "[10140]", {kestrelPlans}, {}}};
  for (const auto& purpose : cases) {
    open(purpose.action, purpose.kind);
    EXPECT_EQ(*list().Title->text, Localize::Get(purpose.title));
    const auto all = listed();
    // A UID that is not listed gets the size of the list as its place, which the checks below have
    // to reckon with.
    const auto place = [&](int64_t uid) { return std::ranges::find(all, uid) - all.begin(); };
    // The place of the first thing that the list refuses, or the size of the list if it refuses
    // none. With three valid entries out of five it is 3, so valid ones have places 0 to 2.
    const auto end =
        std::ranges::find_if(all, [](int64_t uid) { return !list().checkVaild(uid); }) - all.begin();
    for (const int64_t uid : purpose.valid) EXPECT_LT(place(uid), end) << uid;
    for (const int64_t uid : purpose.others) EXPECT_GE(place(uid), end) << uid;
    // Without this a thing that is missing altogether would pass the check above, because its
    // place is the size and so never less than end.
    for (const int64_t uid : purpose.others) EXPECT_LT(place(uid), static_cast<ptrdiff_t>(all.size())) << uid;
  }
  // The production list of the last case is still open here, and it holds blueprints alone, though
  // its kind is partsMode.
  EXPECT_EQ(listed(), std::vector{kestrelPlans});
}

// A rank-up takes a core of the weapon's grade, or a second one that nobody carries.
TEST_F(StockPages, OfferMaterialsForARankUp) {
  // The target and the wanted material are set before the list opens, since they decide what
  // serves. The weapon to be ranked up may not feed itself, so sidearmAtCap is refused while the
  // other sidearm is accepted.
  workshop().targetWeaponUID = sidearmAtCap;
  workshop().needMaterialID = 7;
  open(Action::material, Kind::weaponMode);
  for (const auto& [uid, serves] :
       std::map<int64_t, bool>{{core, true}, {sidearm, true}, {sidearmAtCap, false}, {knife, false}})
    EXPECT_EQ(list().checkVaild(uid), serves) << uid;
  // Confirming with no choice made must not pass the target on as its own material, so materialUID
  // stays 0.
  list().onConfirmClick();
  EXPECT_EQ(workshop().materialUID, 0) << "it begins with the weapon itself";
  list().onSelectClick(core);
  list().onConfirmClick();
  EXPECT_EQ(workshop().materialUID, core);
}

// Ten is the most that one sale takes. The eleventh piece is refused until one of the chosen is
// given back.
TEST_F(StockPages, NumberTenPiecesForSaleAndNoMore) {
  List<RobotPartsInstance> more;
  // Eleven equal parts, one more than a sale can hold. Their UIDs rise with the order of the
  // clicks, so 1010 is the tenth and 1011 the one too many.
  for (int64_t uid = 1001; uid <= 1011; ++uid)
    more.push_back(
        make<RobotPartsInstance>({.UID = uid, .robotPartsID = 101, .ownerID = newcomer.id, .LV = 1}));
  DataManager::instance()->UpdateRobotPartInsList(newcomer.id, more);
  open(Action::sell, Kind::partsMode);
  for (const auto& part : more) list().onSelectClick(part->UID);
  EXPECT_EQ(list().selectedID.size(), 10u);
  // All are the same part at the same level, so the total is ten times one price. The check after
  // it rules out a price of 0, with which this would prove nothing.
  EXPECT_EQ(list().sellMetal, 10 * Common::GetSellItemResourceS(1001, true));
  EXPECT_GT(list().sellMetal, 0);
  const auto grey = [](const ButtonUpgradeItem& tile) { return tile.PilotIcon->color->g < 1; };
  const auto all = listed();
  // Only rows in sight have tiles, and a row holds three, so place 10 lies in row 3. The frames
  // after it let the list build the tiles there.
  list().dragPanel->moveToIndex(static_cast<float>((std::ranges::find(all, 1010) - all.begin()) / 3));
  frames(3);
  auto shown = tiles();
  ASSERT_TRUE(shown.contains(1010) && shown.contains(1011));
  // The first sprite is the ones and the second the tens, so the tenth piece shows 0 and 1.
  EXPECT_EQ(*shown[1010]->numSprite->sprite, "UI_text_0");
  EXPECT_EQ(*shown[1010]->numSprite_2->sprite, "UI_text_1");
  // When the sale is full, what is not chosen turns grey, while the chosen tiles keep their
  // colour.
  EXPECT_TRUE(grey(*shown[1011]));
  EXPECT_FALSE(grey(*shown[1010]));
  // A second click on a chosen piece gives it back. 1010 goes from tenth to ninth, and 1011 can be
  // chosen again.
  list().onSelectClick(1001);  // the others move up
  EXPECT_EQ(*shown[1010]->numSprite->sprite, "UI_text_9");
  EXPECT_FALSE(grey(*shown[1011]));

  // Going over to weapons drops the chosen parts and their price, so a sale never mixes the two
  // kinds here.
  list().m_weaponButton->click();
  EXPECT_TRUE(list().selectedID.empty());
  EXPECT_EQ(*list().SellMetalNum->text, "0");
}

TEST_F(StockPages, ALockedPartIsLookedAtButNotSold) {
  // Locked in the store before the list opens, so the tile is drawn with its lock from the start.
  DataManager::instance()->GetRobotPartInsList().first(&RobotPartsInstance::UID, spareBody)->lockCard = 1;
  open(Action::sell, Kind::partsMode);
  const auto locked = tiles()[spareBody];
  ASSERT_TRUE(locked);
  EXPECT_TRUE(locked->LockIcon->object().isActive());
  // A click on a locked tile chooses nothing, but holding it still opens the details, where the
  // lock can be taken off.
  locked->component<engine::Button>()->click();
  EXPECT_TRUE(list().selectedID.empty());
  locked->onHeld(spareBody);
  slide();
  ASSERT_TRUE(UpgradePartsDetailPanel::instance);
  const auto& page = *UpgradePartsDetailPanel::instance;
  EXPECT_TRUE(page.LockSprite->object().isActive());

  // The server refuses: it stays locked.
  const auto own = [this] {
    // Looked up anew at each call, because an update may put another instance in the place of the
    // old one.
    return DataManager::instance()->GetRobotPartInsList().first(&RobotPartsInstance::UID, spareBody);
  };
  page.lockButton->click();
  EXPECT_EQ(own()->lockCard, 1);
  // A copy is changed, not the stored part, so only the answer can bring the 0 into the store.
  auto unlocked = make(*own());
  unlocked->lockCard = 0;
  receive("ResponseLockCard", ResponseLockCard{.robotPartsIns = unlocked});
  EXPECT_EQ(own()->lockCard, 0);
  EXPECT_FALSE(page.LockSprite->object().isActive());
  page.buttonBackward->click();
  slide();
  EXPECT_FALSE(UpgradePartsDetailPanel::instance);
  // The tiles are fetched again after the details have closed. The same click that did nothing
  // before now chooses the part.
  tiles()[spareBody]->component<engine::Button>()->click();
  EXPECT_EQ(list().selectedID, std::vector{spareBody});
}

// Impatient taps may neither open a second preview nor send a second request.
TEST_F(StockPages, ASaleIsAskedForOnce) {
  open(Action::sell, Kind::partsMode);
  for (const int64_t uid : {spareBody, spareLegs}) list().onSelectClick(uid);
  for (int tap = 0; tap < 2; ++tap) list().onConfirmClick();
  // Few enough frames that the preview is looked at early, before a full slide has passed.
  frames(5);
  const auto previews = root->find("Camera")->componentsInChildren<SellPreviewPanel>();
  ASSERT_EQ(previews.size(), 1u);
  EXPECT_EQ(*previews[0]->MetalLabel->text, *list().SellMetalNum->text);
  EXPECT_EQ(*previews[0]->SellItem->PriceLabel->text, *list().SellItem->PriceLabel->text);
  for (int tap = 0; tap < 2; ++tap) previews[0]->ButtonConfirm->click();
  // The waiting request is shared by all previews and not held by one window, so it can be asked
  // after the window has gone.
  EXPECT_TRUE(SellPreviewPanel::asking.isWaiting());
  slide();
  EXPECT_FALSE(SellPreviewPanel::instance);
  // The single answer ends the waiting, which shows that the second tap sent nothing. It also
  // takes the sold parts out of the list and empties the choice.
  receive("ResponseSellPartsOrWeapon", ResponseSellPartsOrWeapon{.sellPartUIDList = {spareBody, spareLegs}});
  EXPECT_FALSE(SellPreviewPanel::asking.isWaiting()) << "one request was sent";
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_TRUE(list().selectedID.empty());
  EXPECT_EQ(std::ranges::count(listed(), spareBody), 0);
}

// The answer may be quicker than the window.
TEST_F(StockPages, AWindowThatClosesSellsNoMore) {
  open(Action::sell, Kind::partsMode);
  list().onSelectClick(spareBody);
  list().onConfirmClick();
  slide();
  const auto preview = SellPreviewPanel::instance;
  tap(preview->ButtonConfirm);
  // No frames run between the tap and the answer, so the window has had no time to leave. It still
  // exists with a working button, and that button must not start another request.
  receive("ResponseSellPartsOrWeapon", ResponseSellPartsOrWeapon{.sellPartUIDList = {spareBody}});
  ASSERT_TRUE(preview) << "it slides out";
  preview->ButtonConfirm->click();
  EXPECT_FALSE(SellPreviewPanel::asking.isWaiting());
}

TEST_F(StockPages, TheBackKeyClosesWhatLiesOnTop) {
  open(Action::sell, Kind::partsMode);
  // Each press takes away one layer: first the sort panel, later the preview, and at last the list
  // itself.
  const auto back = [this] {
    KilnInternalAuto::commonOKCancelClick(workshop().object());
    slide();
  };
  list().onOrderClick();
  slide();
  ASSERT_TRUE(SortPanel::instance);
  back();
  EXPECT_FALSE(SortPanel::instance);
  list().onSelectClick(spareBody);
  list().onConfirmClick();
  slide();
  back();
  EXPECT_FALSE(SellPreviewPanel::instance);
  EXPECT_FALSE(SellPreviewPanel::asking.isWaiting()) << "nothing is sold";
  EXPECT_TRUE(list().object().isActive());
  back();
  EXPECT_FALSE(list().object().isActive());
}

// Blueprints have no details that a hold could show.
TEST_F(StockPages, ABlueprintIsPickedByALongTap) {
  open(Action::production, Kind::partsMode);
  slide();
  const auto tile = tiles()[kestrelPlans];
  ASSERT_TRUE(tile);
  // Held for 40 frames, which would count as a hold on a part. For a blueprint the release must
  // still choose it as the target.
  input.press(0, pixelOf(tile->object()));
  frames(40);
  input.release(0);
  frames(1);
  EXPECT_EQ(list().targetItemUID, kestrelPlans);
}

TEST_F(StockPages, TwoGrowthChipsAreAskedAbout) {
  const auto isChip = [](const PilotDSData& row) { return row.Type == Common::PilotType::GrowWash; };
  // The chip is found by its type, so the test does not depend on an ID. The tables must have at
  // least one such row, for the result is used unchecked.
  const int32_t id = DataManager::instance()->GetPilotDataList().first(isChip)->ID;
  DataManager::instance()->UpdatePilotInsList(newcomer.id,
                                              {make<PilotInstance>({.UID = 1001, .pilotID = id, .LV = 1}),
                                               make<PilotInstance>({.UID = 1002, .pilotID = id, .LV = 1})});
  const int64_t fed = DataManager::instance()->GetPilotInsList().begin()->get()->UID;
  const auto preview =
      SellPreviewPanel::Create(*root->find("Camera"), {1001, 1002}, SellPreview::sellType::upgrade, fed);
  frames(5);
  EXPECT_NE(*preview->MoneyLabel->text, "0");
  // Confirming does not send at once with two chips but asks first. Cancel leads back to the open
  // preview with nothing sent; only OK starts the request.
  preview->ButtonConfirm->click();
  frames(2);
  ASSERT_TRUE(SimpleMessageBoxPanel::instance);
  SimpleMessageBoxPanel::instance->ButtonCancel->click();
  slide();
  EXPECT_TRUE(SellPreviewPanel::instance);
  EXPECT_FALSE(SellPreviewPanel::asking.isWaiting());
  preview->ButtonConfirm->click();
  frames(2);
  SimpleMessageBoxPanel::instance->ButtonOK->click();
  EXPECT_TRUE(SellPreviewPanel::asking.isWaiting());
  // The request is shared between tests, so it is ended by hand. Left waiting, it could make the
  // next test see a sale that it never asked for.
  SellPreviewPanel::asking.answered();
}

TEST_F(StockPages, DetailsGrowWithTheLevel) {
  const auto store = DataManager::instance();
  const auto row = store->GetRobotPartDataList().first(&RobotPartsDSData::ID, 501);
  const auto own = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, spareBody);
  // Level 5 is four steps above level 1, hence the 4 below: with HP 100 and HPUP 10 the page must
  // show 140.
  own->LV = 5;
  Object& host = *root->find("Camera");
  bool isBack = false;
  const auto open = [&](const Ptr<RobotPartsInstance>& owned) {
    const auto popup = screens::open("PartDetailPanel", host, row, owned);
    // The way back is called when the page has really gone, not at the click, so nothing behind it
    // wakes while it is still sliding out.
    screens::returnTo(popup, [&] { isBack = true; });
    frames(2);
    return UpgradePartsDetailPanel::instance;
  };
  EXPECT_EQ(*open(own)->hpLabel->text, std::to_string(row->HP + 4 * row->HPUP));
  // Without an owned part the page shows the bare figures of the row. There is nothing to lock
  // then, so the button is hidden.
  const auto page = open(nullptr);
  EXPECT_EQ(*page->hpLabel->text, std::to_string(row->HP));
  EXPECT_FALSE(page->lockButton->object().isActive());
  EXPECT_FALSE(page->riftbornNameLabel->object().isActive());
  page->buttonBackward->click();
  EXPECT_FALSE(isBack) << "it still closes";
  slide();
  EXPECT_TRUE(isBack);
  EXPECT_FALSE(UpgradePartsDetailPanel::instance);
}

// What a screen shows inside its own template.
TEST_F(StockPages, ACatalogueRowTellsWhichRobotsCarryAsMuchAndLeadsBack) {
  const auto detail =
      engine.templates.instantiate("prefabs/test/Part", root.get())->component<PartDetailPanel>();
  // 13 and 14 stand on either side of a bound, so a shift by one would be noticed; 23 falls into
  // the third answer. The expected texts are bare keys in brackets.
  for (const auto& [load, text] : {std::pair(13, "[10166]"), {14, "[10167]"}, {23, "[10168]"}}) {
    detail->partData = make<RobotPartsDSData>({.WeaponLoad = load});
    detail->init();
    EXPECT_EQ(*detail->affordLabel->text, text);
  }
  // The fixture notes the word when the action runs, and taken gives back what was noted. One
  // click must call it exactly once and remove the panel.
  detail->returnAction = hear("back");
  frames(1);
  detail->BackButton->click();
  frames(2);
  EXPECT_EQ(taken(), "back ");
  EXPECT_FALSE(detail);
}

TEST_F(StockPages, ACatalogueWeaponTellsWhatHasNoEnd) {
  const auto detail = engine.templates.instantiate("prefabs/test/Weapon", root.get())
                          ->component<WeaponCollectionDetailPanel>();
  // A time of 0 means without end and gets a text of its own; other times are shown as their
  // number.
  for (const auto& [times, text] : {std::pair(0, "[10220]"), {3, "3"}}) {
    detail->weaponData = make<WeaponDSData>({.ID = 1, .Time = times});
    detail->init();
    EXPECT_EQ(*detail->timeLabel->text, text);
  }
  // init has run twice on this panel, so it must clear or reuse the old icon and not add a second.
  EXPECT_EQ(detail->btnItemPar->childCount(), 1) << "one icon for all";
  // With no weapon to show, init closes the panel instead of reading an absent row.
  detail->weaponData = nullptr;
  detail->init();
  frames(2);
  EXPECT_FALSE(detail) << "there is nothing to tell";
}

// What a weapon brings as a part counts in place of its own figures.
TEST_F(StockPages, AWeaponThatIsAPartShowsThePart) {
  // Makes setDetail take its number as the ID of a master row, not as the UID of an owned weapon.
  // The flag is static and outlives the test, so it is put back at the end; nothing in between
  // leaves the test early by ASSERT.
  UpgradePartsPanel::isDetailUID = false;
  Object& host = *root->find("Camera");
  // Goes through the whole weapon table, so a new row is covered without a change here. The extra
  // part and the nation sprite's place must follow their IDs, with 0 standing for none.
  for (const auto& row : DataManager::instance()->GetWeaponDataList()) {
    const auto page = UpgradeWeaponDetailPanel::Create(host);
    page->setDetail(row->ID);
    EXPECT_EQ(page->AdditionalPart->isActive(), row->AdditionalPartID != 0) << row->Name;
    EXPECT_EQ(page->NationSprite->object().isWithin(page->NorConditionPar->object()), row->RobotCountry != 0);
    EXPECT_EQ(*page->nameLabel->text, std::string(row->Name));
  }
  UpgradeWeaponDetailPanel::instance->setDetail(99999);  // nobody knows it
  slide();
  EXPECT_FALSE(UpgradeWeaponDetailPanel::instance);
  UpgradePartsPanel::isDetailUID = true;
}

}  // namespace
