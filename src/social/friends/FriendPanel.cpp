/*
 * Lists friends or incoming requests, depending on usingPanel, which the tabs set before they
 * rebuild the list. setupFriendList is the centre: tab changes, sorting, relation updates and
 * arriving profiles all lead to it. It draws what the store has, then checkUpdateFD gathers the
 * accounts without a profile and requests them together, and the answer draws the list anew.
 * Accounts the server did not return are remembered in fdNotFoundList, which keeps this circle
 * from asking for them again and again.
 */
#include "social/friends/FriendPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/containers/CachedList.h"
#include "core/texts/Localization.h"
#include "data/store/DataManager.h"
#include "engine/text/text.h"
#include "engine/ui/foresee.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/levelGains.h"
#include "social/friends/AddFriendPanel.h"
#include "social/friends/FriendDetailPanel.h"
#include "social/friends/FriendInviteCodePanel.h"
#include "social/friends/OneFriend.h"
#include "ui/buttons/setClick.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"

#include <algorithm>

COMPONENT(FriendPanel, TitleLabel, CountLabel, BackButton, RealTab, InvitedTab, SortButton, AddFriendButton,
          InviteButton, friendList)
SCREEN(FriendPanel)

using Friends = FriendRelatedStaticFunc;

void FriendPanel::OninitDo() {
  caption(TitleLabel, "[20001]");
  caption(AddFriendButton, "[20002]");
  caption(InviteButton, "[20540]");
  for (const auto& [tab, key] : {std::pair{RealTab, "[20004]"}, {InvitedTab, "[20005]"}})
    for (const auto& label : tab->object().componentsInChildren<engine::Label>(true)) caption(label, key);
  // Invitations are offered just when the server's version equals this build's and the edition is
  // not the "jp" one, in either case of letters.
  InviteButton->object().setActive(DataManager::instance()->serverVersion == Common::buildVersion &&
                                   !engine::equalIgnoringCase(Common::locationFunctionControl, "jp"));
  // The sorters must exist before the first page opens, because getSortedList uses the current
  // one.
  addSorters();
  friendList->rows<OneFriend>([this](OneFriend& row, const Ptr<FriendRecord>& record) {
    // The page and the account are copied into the click handlers when the row is filled, so a
    // click acts on what the row showed at that time.
    const bool isFriend = usingPanel == FriendPanelType::Real;
    row.setup(record, isFriend);
    setClick(row.positiveButton, this, [this, isFriend, id = row.acctID] {
      if (isFriend)
        FriendDetailPanel::Create(object())->setupIcon(id);
      else
        act(Friends::FriendAcceptRequest, id, "[20026]", "[20028]");
    });
    setClick(row.negetiveButton, this, [this, isFriend, id = row.acctID] {
      isFriend ? act(Friends::FriendRemove, id, "[20006]", "[20025]")
               : act(Friends::FriendRefuseRequest, id, "[20026]", "[20027]");
    });
  });
}

void FriendPanel::onFirstActive() {
  engine::foresee("templates", FriendDetailPanel::prefabPath);
  const auto addPage = [this](const char* name, const Ref<engine::Button>& tab, FriendPanelType page) {
    return tabs.addPage(name, tab, nullptr, [this, page] {
      usingPanel = page;
      setupFriendList();
    });
  };
  const auto real = addPage("Real", RealTab, FriendPanelType::Real);
  addPage("Invited", InvitedTab, FriendPanelType::Invited);
  ButtonAddSound::addNormalBtnSound(SortButton)->clicked.add(this, &FriendPanel::onSortClick);
  ButtonAddSound::addNormalBtnSound(AddFriendButton)->clicked.add(this, [this] {
    AddFriendPanel::Create(object());
  });
  ButtonAddSound::addCancelBtnSound(InviteButton)->clicked.add(this, [this] {
    FriendInviteCodePanel::Create(object());
  });
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &FriendPanel::removeThis);
  NetworkManager::FriendRequestReplyEvent.add(this, &FriendPanel::onRequestCallback);
  NetworkManager::FriendDetailsRequestReplyEvent.add(this, &FriendPanel::onFriendDetailsUpdate);
  DataManager::FriendUdatedEvent.add(this, &FriendPanel::setupFriendList);
  HomeStatus::MenuEvent.add(this, &FriendPanel::HidePanelM);
  // Comes after the handlers are connected: opening the page builds the first list, which may
  // already start a request for profiles.
  tabs.ChangePage(real);
}

void FriendPanel::noretActionDo() { HomeMenu::ShowPanel(); }

// --- the list ---

void FriendPanel::addSorters() {
  // Builds a three-way comparison with the larger value first: -1 if x has more, 1 if it has less,
  // 0 if they are equal. For levels 40 and 25 it gives -1, so 40 stands above 25.
  const auto add = [this](const char* name, const char* key, auto field) {
    sortMgr.addSorter({name, key, [field](const FriendDetails& x, const FriendDetails& y) {
                         return x.*field > y.*field ? -1 : x.*field < y.*field;
                       }});
  };
  add("LV", "[20014]", &FriendDetails::acctLV);
  add("Renown", "[20015]", &FriendDetails::acctRenown);
  add("LastLoginTime", "[20016]", &FriendDetails::UpdateTime);
  sortMgr.setSelectedByDisplayName(Localize::Get("[20017]"));
  caption(SortButton, sortMgr.getNowSorter()->displayName);
}

void FriendPanel::onSortClick() {
  sortMgr.MoveToNextSort();
  caption(SortButton, sortMgr.getNowSorter()->displayName);
  setupFriendList();
}

// The store also has what the player himself has asked of others: only they can answer that.
bool FriendPanel::isOnPage(const FriendRecord& record) const {
  if (usingPanel == FriendPanelType::Real) return record.relationType == Friends::Friend;
  // The other one must own the record, which means that he did the asking.
  return record.relationType == Friends::Invited && Friends::GetFriendIDByRecord(record) == record.ownerID;
}

// Those of whom nothing is known yet come last.
List<FriendRecord> FriendPanel::getSortedList() const {
  // Each profile is looked up once and kept beside its record, so that the comparisons need no
  // lookups of their own. It is null when the store has none.
  std::vector<std::pair<Ptr<FriendDetails>, Ptr<FriendRecord>>> known;
  for (const auto& record : DataManager::instance()->GetFriendList())
    if (isOnPage(*record))
      known.emplace_back(Friends::getRealFriendDetailByAcctID(Friends::GetFriendIDByRecord(*record)), record);
  // Two unknown ones count as equal and keep the store's order, and an unknown one never precedes
  // a known one. Sorted by level, the players 10, unknown, 30 become 30, 10, unknown.
  std::ranges::stable_sort(known, [this](const auto& x, const auto& y) {
    return x.first && (!y.first || sortMgr.getNowSorter()->sortFn(*x.first, *y.first) < 0);
  });
  List<FriendRecord> sorted;
  for (const auto& [details, record] : known) sorted.push_back(record);
  return sorted;
}

// The list is drawn before the missing profiles are requested, so rows without names can be seen
// until the answer rebuilds them.
void FriendPanel::setupFriendList() {
  const List<FriendRecord> records = getSortedList();
  friendList->InitTableViewShortCut(records);
  showCount(records.size());
  checkUpdateFD();
}

void FriendPanel::showCount(size_t count) const {
  const auto account = DataManager::instance()->accountData();
  // Requests have a fixed limit, while that of friends grows out of the player's level; without an
  // account level 1 is assumed. Four requests read "4/30".
  const int32_t most = usingPanel == FriendPanelType::Invited ? MAX_INVITE_FRIEND
                                                              : Common::friendsAt(account ? account->LV : 1);
  writeOn(CountLabel, std::to_string(count) + "/" + std::to_string(most));
}

// --- names, levels and pilots ---

std::vector<int64_t> FriendPanel::missingDetails() const {
  std::vector<int64_t> missing;
  for (const auto& record : getSortedList()) {
    const int64_t id = Friends::GetFriendIDByRecord(*record);
    // Without the second test, an account the server does not return would be requested again
    // after each answer.
    if (!Friends::getRealFriendDetailByAcctID(id) && !fdNotFoundList.contains(id)) missing.push_back(id);
  }
  return missing;
}

// All that are missing are asked for at once.
void FriendPanel::checkUpdateFD() {
  constexpr float gatheringTime = 0.5f;
  DataManager::instance()->RemoveExpiredFriendDetailsList();
  // One round at a time: nothing starts while a request is being gathered or is on its way. This
  // also keeps each showDarkBlocker paired with one hideBlocker.
  if (delayUpdate || askingDetails.isWaiting() || missingDetails().empty()) return;
  delayUpdate = true;
  BlockerScripts::showDarkBlocker();
  HelpDelayer::Instance()->SafeDelayDo(this, gatheringTime, [this] { updateReqDict(); });
}

void FriendPanel::updateReqDict() {
  delayUpdate = false;
  BlockerScripts::hideBlocker();
  // Worked out again after the delay, since profiles may have arrived or the page may have changed
  // meanwhile. If nothing is missing any more, nothing is sent.
  reqDict = missingDetails();
  if (!reqDict.empty())
    askingDetails.send(
        make<RequestFriendAction>({.action = Friends::FriendDetailsRequest, .friendDetailsList = reqDict}));
}

// Also profiles that another panel has asked for.
void FriendPanel::onFriendDetailsUpdate(const List<FriendDetails>& found) {
  // Whoever was asked for and is still not in the store counts as not found. If 5, 8 and 9 were
  // requested and only 5 and 9 came, 8 goes into fdNotFoundList. The exchange empties reqDict, so
  // a later answer cannot judge the same accounts again.
  if (askingDetails.answered(found.empty() ? 0 : found[0]->acctUID))
    for (const int64_t id : std::exchange(reqDict, {}))
      if (!Friends::getRealFriendDetailByAcctID(id)) fdNotFoundList.insert(id);
  for (const auto& known : found) fdNotFoundList.erase(known->acctUID);  // that was another one's answer
  setupFriendList();
}

void FriendPanel::OnDestroyDo() {
  // Closed during the gathering time, the panel still has its blocker up, and updateReqDict has
  // not taken it down yet.
  if (delayUpdate) BlockerScripts::hideBlocker();
}

// --- what he does ---

void FriendPanel::act(int32_t action, int64_t acctID, const char* title, const char* question) {
  ScreenManager::instance()->ShowMessage(
      Localization::Get(title), Localization::Get(question),
      {this,
       [this, action, acctID] {
         asking.send(make<RequestFriendAction>({.action = action, .targetFriendAcctID = acctID}));
       }},
      OwnedAction());
}

// Also what became of a request that another panel has sent.
void FriendPanel::onRequestCallback(int64_t reqAction, int64_t reqResult) {
  asking.answered();
  const char* text = Friends::requestMessage(reqAction, reqResult);
  // Results without a text pass silently. The title follows the page that is open now, not the one
  // the request came from.
  if (!text) return;
  ScreenManager::instance()->ShowError(
      Localization::Get(usingPanel == FriendPanelType::Real ? "[20001]" : "[20026]"),
      Localization::Get(text));
}
