/*
 * Lists the gift mails of the chosen tab and asks the server to hand them over. A tap on a row or
 * on a bulk button ends in take, which notes the mails and the collection known so far before it
 * sends a request. The reply comes to onRequestCallback: the rows asked for close, new things are
 * revealed, the received gifts are listed, and a count follows, with the refusal, if there is one,
 * behind it. Changes in DataManager refresh the list and the bag figures through events of their
 * own.
 */
#include "rewards/giftbox/GiftPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/giftbox/OneGift.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "rules/shop/offers.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/mail.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(GiftPanel, dragPanel, TitleLabel, GiftCountCaption, GiftCountLabel, GetAllButton,
          GetStackItemButton, BackButton, AllButtonTab, TimeLimitButtonTab, NoTimeLimitButtonTab,
          PilotCountCaption, PartCountCaption, WeaponCountCaption, FriendPointCountCaption, PilotCountLabel,
          PartCountLabel, WeaponCountLabel, FriendPointCountLabel)
SCREEN(GiftPanel)

namespace {

using Gift = GiftRelatedStaticFunc;
using Result = Gift::GiftBoxGetResult;

constexpr size_t MAX_Get_Conut = 10;  // gifts that one request may take
constexpr auto all = "AllButtonTab", limited = "TimeLimitButtonTab", unlimited = "NoTimeLimitButtonTab";

// The mails of a request: the first ones that are wanted.
template <class Condition>
std::vector<int64_t> choose(const List<MailBox>& mails, Condition isWanted) {
  // Unwanted mails do not use up a place: of 12 mails whose 2nd and 5th are unwanted, the other
  // ten are all chosen. The order of the list is kept.
  std::vector<int64_t> chosen;
  for (const Ptr<MailBox>& mail : mails)
    if (chosen.size() < MAX_Get_Conut && isWanted(*mail)) chosen.push_back(mail->UID);
  return chosen;
}

// A mail can carry several types, and a single robot part, pilot or weapon among them rules it
// out. An empty list of types passes, since none_of holds for it.
bool needsNoRoom(const MailBox& mail) {
  return std::ranges::none_of(Gift::stringList2LongList(mail.giftType), [](int64_t type) {
    return type == Gift::Robot_Part || type == Gift::Pilot || type == Gift::Weapon;
  });
}

// hasGifts chooses between two wordings: one for a refusal that came along with gifts, one for a
// refusal alone. A result without a case of its own gets a key made from its number, so it needs a
// text under that key and no new code.
std::string textOf(Result result, bool hasGifts) {
  switch (result) {
    case Result::Not_Gift:
      return Localize::Get(hasGifts ? "[20045]" : "[20051]");
    case Result::Invalid_Index:
      return Localize::Get(hasGifts ? "[20047]" : "[20053]");
    case Result::Exceed_Max_Gift_Taken:
      return Localize::Get(hasGifts ? "[20048]" : "[20054]");
    case Result::Invalid_Type:
      return Localize::Get(hasGifts ? "[20048E01]" : "[20054E01]");
    default:
      return Localize::Get("[M21062RES" + engine::toText(static_cast<int32_t>(result), "0000") + "]");
  }
}

void tell(const std::string& text) { ScreenManager::instance()->ShowError(Localize::Get("[20049]"), text); }

}  // namespace

void GiftPanel::OninitDo() {
  for (const auto& [label, key] : {std::pair{TitleLabel, "[20049]"},
                                   {GiftCountCaption, "[20043B]"},
                                   {PilotCountCaption, "[20042]"},
                                   {PartCountCaption, "[20043]"},
                                   {WeaponCountCaption, "[20043A]"},
                                   {FriendPointCountCaption, "[20044]"}})
    caption(label, key);
  caption(GetAllButton, "[20041]");
  caption(GetStackItemButton, "[20040]");
  for (const auto& [name, tab, key] : {std::tuple{all, AllButtonTab, "[20041A]"},
                                       {unlimited, NoTimeLimitButtonTab, "[20041B]"},
                                       {limited, TimeLimitButtonTab, "[20041C]"}}) {
    TabManager::captionButton(tab, key);
    tabman.addPage(name, tab, nullptr, [this] { setupMailList(); });
  }
  dragPanel->rows<OneGift>([this](OneGift& row, const Ptr<MailBox>& mail) {
    row.setup(mail);
    if (mail) setClick(row.getButton, this, [this, uid = mail->UID] { take({uid}); });
  });
  setupAccountDetail();
  // Comes last because the page's callback fills the list, and by then the tabs and the builder of
  // the rows have to be in place.
  tabman.ChangePage(tabman.getPageByName(all));
}

void GiftPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(GetAllButton)->clicked.add(this, &GiftPanel::onGetAllClick);
  ButtonAddSound::addNormalBtnSound(GetStackItemButton)->clicked.add(this, &GiftPanel::onGetStackItemClick);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &GiftPanel::removeThis);
  DataManager::MailUdatedEvent.add(this, &GiftPanel::DelaySetupMailList);
  for (auto* change : {&DataManager::pilotListUpdatedEvent, &DataManager::robotPartListUpdatedEvent,
                       &DataManager::weaponListUpdatedEvent, &DataManager::AccountDataUdatedEvent})
    change->add(this, &GiftPanel::setupAccountDetail);
  NetworkManager::GetGiftRequestReplyEvent.add(this, &GiftPanel::onRequestCallback);
  HomeStatus::MenuEvent.add(this, &GiftPanel::HidePanelM);
}

void GiftPanel::noretActionDo() { HomeMenu::ShowPanel(); }

// --- what is shown ---

void GiftPanel::setupAccountDetail() {
  const auto store = DataManager::instance();
  const Ptr<AccountData> account = store->accountData();
  // Without an account the labels stay as they are; AccountDataUdatedEvent calls this method
  // again.
  if (!account) return;
  const auto show = [](const Ref<engine::Label>& label, size_t owned, int32_t bagSize) {
    // Full means at the limit or above it: 50 of 50 and 52 of 50 both get the first text. The cast
    // keeps the comparison signed, as a negative bagSize compared with a size_t would turn into a
    // huge number.
    const bool isFull = static_cast<int64_t>(owned) >= bagSize;
    caption(label, isFull ? "[20057]" : "[20058]", owned, bagSize);
  };
  show(PilotCountLabel, store->GetPilotInsList().size(), account->pilotBagSize);
  show(PartCountLabel, store->GetRobotPartInsList().size(), account->robotPartsBagSize);
  show(WeaponCountLabel, store->GetWeaponInsList().size(), account->weaponBagSize);
  writeOn(FriendPointCountLabel, std::to_string(account->friendPoint));
}

List<MailBox> GiftPanel::getSortedList() const {
  List<MailBox> gifts = Gift::getGiftBoxList(tabman.GetNowPageName());
  // A higher UID counts as newer: 7, 12, 9 become 12, 9, 7. The list and both bulk buttons use
  // this order, so what onGetAllClick takes are the rows at the top.
  std::ranges::sort(gifts, std::greater(), [](const Ptr<MailBox>& mail) { return mail->UID; });
  return gifts;
}

void GiftPanel::setupMailList() {
  constexpr auto capacity = "/200";  // of the server, for each kind
  const List<MailBox> gifts = getSortedList();
  dragPanel->InitTableViewShortCut(gifts);
  // The first tab mixes the kinds, so a limit for one kind would not fit its total: 250 gifts read
  // "250" there, while 120 on another tab read "120/200".
  writeOn(GiftCountLabel, std::to_string(gifts.size()) + (tabman.GetNowPageName() == all ? "" : capacity));
}

// The rows that were taken close in the meantime.
void GiftPanel::DelaySetupMailList() {
  DelayDoActivOnlyFunc([this] { setupMailList(); }, 0.25f);
}

// --- taking ---

void GiftPanel::onGetAllClick() {
  // With 23 gifts it takes three rounds to empty the tab: ten, ten and three.
  const auto mails = choose(getSortedList(), [](const MailBox&) { return true; });
  mails.empty() ? tell(Localize::Get("[20056]")) : take(mails);
}

void GiftPanel::onGetStackItemClick() {
  const auto mails = choose(getSortedList(), needsNoRoom);
  mails.empty() ? tell(Localize::Get("[20055]")) : take(mails);
}

void GiftPanel::take(const std::vector<int64_t>& mails) {
  // One request at a time: the two members filled below describe the request under way, and a
  // second tap would overwrite them before its reply is handled.
  if (asking.isWaiting()) return;
  // The entries are copied before the request goes out. Once the gifts have been entered in the
  // store, a comparison with the live list would find nothing new to reveal.
  const auto book = DataManager::instance()->GetCollectionList();
  storedCollectionList.assign(book.begin(), book.end());
  stroedGetUIDList = mails;
  asking.send(make<RequestMailAction>(
      {.actionType = static_cast<int32_t>(Gift::MailFunctionType::GetGiftBox), .mailList = mails}));
}

void GiftPanel::onRequestCallback(int64_t reqAction, const List<GiftData>& gotGift) {
  if (!asking.answered() && !asking.cameLate()) return;
  // Without gifts only the result is left to tell, and showReqError stays silent if that is
  // Success_GiftGet.
  if (gotGift.empty()) return showReqError(reqAction, false);
  for (const auto& row : dragPanel->getAllChild())
    if (std::ranges::count(stroedGetUIDList, row->component<OneGift>()->GiftUID))
      row->component<HelpTweener>()->PlayFinishTween();
  size_t count = 0;
  for (const Ptr<GiftData>& bundle : gotGift) {
    // Counts entries, not quantities: the IDs {5, 8} with the counts {10, 1} add 2. When the lists
    // differ in length the shorter one decides, as in onGotGift, so that no index runs past an
    // end.
    count += std::min(bundle->giftIDList.size(), bundle->giftCountList.size());
    if (bundle->giftIDList.size() != bundle->giftCountList.size())
      Debug::Log("error CB_GiftBox: |giftIDList| != |giftCountList|");
  }
  onGotGift(gotGift, [self = Ref<GiftPanel>(this), count, reqAction] {
    // The reveal and the list of gifts take time, and this panel may be closed or replaced by
    // then, so the box appears only if it is still the current one. The refusal waits for the OK
    // and does not cover the count.
    if (self && self == instance)
      SimpleMessageBoxPanel::Create(Localize::Get("[20049A]", count), SimpleMessageBoxPanel::OK_ONLY)
          ->setOKDo(self.get(), [self, reqAction] { self->showReqError(reqAction, true); });
  });
}

// What he has never had is revealed first; items are not worth the show.
void GiftPanel::onGotGift(const List<GiftData>& gotGift, std::function<void()> FinishCB) {
  List<GiftData> news;
  for (const Ptr<GiftData>& bundle : gotGift) {
    if (bundle->giftType == Gift::StackItem) continue;
    // Holds the type and the new entries alone; gotGift stays whole, because the list shown
    // afterwards names the known gifts too.
    GiftData fresh{.giftType = bundle->giftType};
    for (size_t i = 0; i < std::min(bundle->giftIDList.size(), bundle->giftCountList.size()); ++i)
      if (Gift::isSomeWhatNew(storedCollectionList, bundle->giftType, bundle->giftIDList[i])) {
        fresh.giftIDList.push_back(bundle->giftIDList[i]);
        fresh.giftCountList.push_back(bundle->giftCountList[i]);
      }
    // Bundles without anything new are left out, so an empty news means that there is nothing to
    // reveal and the effect can be skipped.
    if (!fresh.giftIDList.empty()) news.push_back(make<GiftData>(std::move(fresh)));
  }
  if (news.empty()) return showItemGotPannel(gotGift, std::move(FinishCB));
  const auto start = [] {
    HidePanel();
    HomeStatus::slide(false);
  };
  const auto end = [self = Ref<GiftPanel>(this), gotGift, FinishCB = std::move(FinishCB)] {
    // Takes back the slide(false) of start even if the panel has gone during the effect. What
    // follows needs the panel, so FinishCB is dropped along with it.
    HomeStatus::slide(true);
    if (!self) return;
    ShowPanel();
    self->showItemGotPannel(gotGift, FinishCB);
  };
  Gift::playGetItemEffect(*object().parent(), storedCollectionList, news, start, end);
}

void GiftPanel::showItemGotPannel(const List<GiftData>& gotGift, std::function<void()> FinishCB) {
  std::vector<TICU> news;
  for (const Ptr<GiftData>& bundle : gotGift)
    for (const int64_t id : bundle->giftIDList)
      if (Gift::isSomeWhatNew(storedCollectionList, bundle->giftType, id))
        news.emplace_back(bundle->giftType, id, 0, 0);
  const auto received = ItemGotPanel::Create(*object().parent());
  received->setTitle(Localize::Get("[20049]"))
      ->setRetInfo({.onFinish = {this, &ShowPanel}, .changePanelCB = {this, &HidePanel}})
      ->setupList(gotGift, news);
  // The count, and the refusal after it, come when the player leaves the list of gifts, not while
  // it is open.
  received->returnAction = std::move(FinishCB);
}

void GiftPanel::showReqError(int64_t reqAction, bool hasGifts) {
  const auto result = static_cast<Result>(reqAction);
  // A full bag leads to an offer of more room instead of a message, whether or not gifts came
  // along.
  if (result == Result::Bag_Full) return offerRoom(ChargeShopCommon::ChargeShopExpandType::PILOT);
  if (result == Result::Bag_Full_Part) return offerRoom(ChargeShopCommon::ChargeShopExpandType::PART);
  if (result != Result::Success_GiftGet) tell(textOf(result, hasGifts));
}

void GiftPanel::offerRoom(ChargeShopCommon::ChargeShopExpandType bag) {
  // The first two routes belong together: the panel hides while another is open and returns at
  // Finish. The third is for a player who does not come back here.
  ChargeShopCommon::handenoSpaceNoEnoughMsg(bag, &object())
      ->SetRoute_Safe(ChargeShopCommon::ChangePanel, LinkCallBack::FromCB(this, [] { HidePanel(); }))
      ->SetRoute_Safe(ChargeShopCommon::Finish, LinkCallBack::FromCB(this, [] { ShowPanel(); }))
      ->SetRoute_Safe(ChargeShopCommon::ChangePanelForEver, LinkCallBack::FromCB(this,
                                                                                 [this] {
                                                                                   // Must be set before removeThis: with an action in
                                                                                   // place, closing does not fall back on
                                                                                   // noretActionDo, which would bring up the home menu
                                                                                   // over the place he is going to.
                                                                                   returnAction = [] {};
                                                                                   removeThis();
                                                                                 }))
      ->finishSetRoute();
}
