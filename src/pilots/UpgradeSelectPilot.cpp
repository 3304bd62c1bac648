/*
 * Lists the player's pilots, to choose one or several of them, and hands the choice to the
 * workshop. `init` sets the mode, which together with the workshop's `m_action` decides what a
 * choice means: whom to feed, with whom, whose details to show, or whom to sell. Order, selection
 * and the test of who serves depend on `m_mode`, so it must be set before `setupList`. `confirm`
 * then acts on the choice.
 */
#include "pilots/UpgradeSelectPilot.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "pilots/ButtonUpgradePilot.h"
#include "pilots/UpgradePilotPanel.h"
#include "rewards/selling/PriceDisplay.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "rules/formulas.h"
#include "rules/robots/ownedItems.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"
#include "wire/player/workshop.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

COMPONENT(UpgradeSelectPilot, confirmButton, OrderButton, backButton, selectedNum, dragPanel, SellMoneyNum,
          SellPart, SellItemPar)

namespace {

using Action = UpgradePilotPanel::curAction;

const SortedList several{"selectModePilot", CommonSorting::CommonPilotSorting,
                         CommonSorting::CommonPilotFilter};
const SortedList single{"targetModePilot", CommonSorting::CommonPilotSorting,
                        CommonSorting::CommonPilotFilter};

bool isInTeam(int64_t uid) {
  return DataManager::instance()->GetTeamSlotList().first(&TeamSlot::pilotUID, uid) != nullptr;
}

}  // namespace

void UpgradeSelectPilot::onCreated() {
  rowsAre<VecBtnUpgradePilot>();
  dragPanel->sayWhenEmpty(Localize::Get("[COLLECTION_NONE]"));
}

void UpgradeSelectPilot::onFirstActive() {
  ChoicePage::onFirstActive();
  NetworkManager::SellPilotEvent.add(this, &UpgradeSelectPilot::sellEvent);
}

void UpgradeSelectPilot::init(mode newMode) {
  m_mode = newMode;
  // The choice for a sale starts empty; `FeedingList` belongs to the workshop and is kept.
  selectPilotID.clear();
  // When details are looked at, the page's own last pick stays instead.
  if (m_mode == mode::targetMode && pilotWorkshop().m_action == Action::upgrade)
    targetUID = pilotWorkshop().targetUID;
  if (!ownedPilot(targetUID)) targetUID = 0;  // sold since he was looked at
  SellPart->setActive(m_mode == mode::selectMode && pilotWorkshop().m_action == Action::sell);
  setupList();
}

// --- who is listed ---

bool UpgradeSelectPilot::isFree(int64_t uid) {
  const auto pilot = DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, uid);
  return pilot && pilot->lockCard != 1 && !isInTeam(uid);
}

// Nobody is fed to himself.
bool UpgradeSelectPilot::checkCanShow(int64_t uid) const {
  // `targetUID` is 0 while nobody is chosen, and then this hides nobody.
  return m_mode != mode::selectMode || uid != pilotWorkshop().targetUID;
}

// To be fed away or sold, a pilot must be in no team. To be trained, he must be of the normal
// type; to be looked at, anybody will do.
bool UpgradeSelectPilot::serves(int32_t type, bool isInTeam) const {
  if (m_mode == mode::selectMode) return !isInTeam;
  return pilotWorkshop().m_action != Action::upgrade || Common::PilotType{type} == Common::PilotType::normal;
}

bool UpgradeSelectPilot::checkVaild(int64_t uid) const {
  const auto pilot = ownedPilot(uid);
  return pilot && serves(pilot.row->Type, isInTeam(uid));
}

ChoicePage::Order UpgradeSelectPilot::order() const {
  return {m_mode == mode::selectMode ? &several : &single, "[20058A02]"};
}

// Those who serve come first. There may be thousands, so rows and teams are looked up at once.
std::vector<int64_t> UpgradeSelectPilot::getSortedList() const {
  const auto store = DataManager::instance();
  std::unordered_map<int32_t, int32_t> types;
  for (const auto& row : store->GetPilotDataList()) types.emplace(row->ID, row->Type);
  std::unordered_set<int64_t> inTeams;
  for (const auto& place : store->GetTeamSlotList()) inTeams.insert(place->pilotUID);
  std::vector<int64_t> serving, others;
  for (const auto& pilot : order().list->of(store->GetPilotInsList())) {
    // A pilot whose row is unknown goes to the others. Both parts keep the sorted order: from A,
    // B, C with B not serving comes A, C, B.
    const auto type = types.find(pilot->pilotID);
    const bool isServing = type != types.end() && serves(type->second, inTeams.contains(pilot->UID));
    (isServing ? serving : others).push_back(pilot->UID);
  }
  serving.insert(serving.end(), others.begin(), others.end());
  return serving;
}

void UpgradeSelectPilot::fill(ChoiceTile& tile, int64_t uid) {
  // The cast is not checked, so the rows named in `onCreated` must consist of this tile.
  static_cast<ButtonUpgradePilot&>(tile).init(uid, checkVaild(uid));
}

// --- the choice ---

std::vector<int64_t>* UpgradeSelectPilot::selection() {
  // Null means that one is picked, through `pick`, and not several. For a feeding the list is the
  // workshop's own, so `confirm` has nothing to copy.
  if (m_mode != mode::selectMode) return nullptr;
  return pilotWorkshop().m_action == Action::sell ? &selectPilotID : &pilotWorkshop().FeedingList;
}

int64_t* UpgradeSelectPilot::pick() { return m_mode == mode::targetMode ? &targetUID : nullptr; }

void UpgradeSelectPilot::checkselectNum() {
  const auto store = DataManager::instance();
  caption(selectedNum, "[10123]", store->GetPilotInsList().size(), store->accountData()->pilotBagSize);
  if (!SellPart->isActiveSelf()) return;
  int32_t money = 0, items = 0;
  for (const int64_t uid : selectPilotID) {
    money += Common::GetSellPilotPrice(uid);
    items += Common::GetSellPilotItemCnt(uid);
  }
  SellMoneyNum->text = std::to_string(money);
  PriceDisplay::showSellItem(SellItem, *SellItemPar, items, 146);
}

void UpgradeSelectPilot::confirm() {
  UpgradePilotPanel& shop = pilotWorkshop();
  if (shop.m_action == Action::sell) {
    if (!selectPilotID.empty())
      SellPreviewPanel::Create(*object().parent(), selectPilotID, SellPreview::sellType::pilot);
    return;
  }
  if (m_mode == mode::targetMode) {
    if (targetUID == 0) return;
    if (shop.m_action == Action::show) {
      // Set first, because `showDetails` reads it during the change.
      shop.detailUID = targetUID;
      return shop.changePart(UpgradePilotPanel::nextPanel::DetailPart, false);
    }
    shop.targetUID = targetUID;
    // The new target may have been chosen before as one to be fed away.
    std::erase(shop.FeedingList, targetUID);
  }
  // With [FeedingPart, TargetPart] this is a step back, and the list is popped. With [TargetPart]
  // alone it passes false, and the feeding page is pushed as a step on.
  shop.OnBackClick(shop.m_panel_stack.size() > 1);
}

void UpgradeSelectPilot::leave() { pilotWorkshop().OnBackClick(); }

// What comes too late counts, too.
void UpgradeSelectPilot::sellEvent(const Ptr<ResponseSellPilot>& reply) {
  SellPreviewPanel::asking.answered(reply->sellUIDList.empty() ? 0 : reply->sellUIDList.front());
  Debug::Log("moneyGain:", reply->moneyGain);
  // The sold pilots have gone, so the list is set up anew and the choice emptied.
  if (isActive()) init(m_mode);
}
