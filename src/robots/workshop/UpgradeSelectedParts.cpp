/*
 * Lists the player's parts, weapons or blueprints as tiles and turns what he picks into the
 * workshop's next step. The workshop's `m_action` steers it: it decides which rows are listed,
 * which tiles are valid and what `confirm` does. `init` needs the workshop's action and targets to
 * be set beforehand, as it copies them and builds the sets of mounted equipment that the checks
 * read. A pick stays in the list's own fields until `confirm` hands it to the workshop and changes
 * the page. A sale goes through `SellPreviewPanel` instead, and its reply comes back to
 * `sellEvent`, which runs `init` again.
 */
#include "robots/workshop/UpgradeSelectedParts.h"

#include "assets/SoundManager.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "net/NetworkManager.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/selling/PriceDisplay.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "robots/workshop/ButtonUpgradeItem.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "rules/Equipment.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "ui/widgets/AutoRepositionStackBar.h"
#include "ui/widgets/TabManager.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

#include <algorithm>

COMPONENT(UpgradeSelectedParts, Title, m_partsButton, m_weaponButton, selectedPart, selectedWeapon, SellPart,
          SellMetalPar, SellResourcePar, SellItemPar, SellMetalNum, SellResourceNum, countSign, init)

namespace {

using Workshop = UpgradePartsPanel;
using Action = Workshop::curAction;
using Kind = Workshop::typeMode;
using Page = Workshop::nextPanel;

const SortedList parts{"UpgradeSelectParts", CommonSorting::CommonPartsSorting,
                       CommonSorting::CommonPartFilter};
const SortedList weapons{"UpgradeSelectWeapon", CommonSorting::CommonWeaponSorting,
                         CommonSorting::CommonWeaponFilter};
const SortedList blueprints{"UpgradeSelectItem", CommonSorting::CommonItemSorting,
                            CommonSorting::CommonItemFilter};

// Needs a living workshop, as the instance is dereferenced without a test. `selection` therefore
// tests it first.
Workshop& workshop() { return *Workshop::instance; }

template <class Rows>
std::vector<int64_t> uidsOf(const Rows& rows) {
  std::vector<int64_t> uids;
  for (const auto& row : rows) uids.push_back(row->UID);
  return uids;
}

// A stack whose count has fallen to 0 is no blueprint to choose, even while its row is still in
// the store.
bool isBlueprint(int64_t uid) {
  const auto store = DataManager::instance();
  const auto item = store->GetItemInsList().first(&ItemInstance::UID, uid);
  const auto row =
      item && item->Count > 0 ? store->GetItemDataList().first(&ItemDSData::ID, item->ItemID) : nullptr;
  return row && row->Type == StackItemCommon::BluePrint;
}

const char* titleOf(Action action) {
  switch (action) {
    case Action::upgrade:
      return "[10141]";
    case Action::production:
      return "[10140]";
    case Action::sell:
      return "[10142]";
    case Action::material:
      return "[WORKSHOP_MATERIAL]";
    default:
      return "[WORKSHOP_EQUIPMENT]";
  }
}

// Called when `equipment` found nothing for a part. The log tells the two causes apart: the
// player's part exists but its master row does not, or the UID itself is unknown.
void reportMissing(int64_t partUID) {
  const auto part = DataManager::instance()->GetRobotPartInsList().first(&RobotPartsInstance::UID, partUID);
  if (part)
    Debug::LogError("RobotPartsDSData not found|", part->robotPartsID);
  else
    Debug::LogError("RobotPartsInstance not found|", partUID);
}

}  // namespace

void UpgradeSelectedParts::onCreated() {
  rowsAre<VecBtnUpgradeItem>();
  engine::foresee("templates", VecBtnUpgradeItem::prefabPath);
  dragPanel->sayWhenEmpty(Localize::Get("[WORKSHOP_NONE]"));
}

void UpgradeSelectedParts::onFirstActive() {
  ChoicePage::onFirstActive();
  TabManager::captionButton(m_partsButton, "[10155]");
  TabManager::captionButton(m_weaponButton, "[10154]");
  m_partsButton->clicked.add(this, [this] { openKind(true); });
  m_weaponButton->clicked.add(this, [this] { openKind(false); });
  NetworkManager::SellPartsOrWeaponEvent.add(this, &UpgradeSelectedParts::sellEvent);
}

void UpgradeSelectedParts::init() {
  // What the robots carry is collected anew each time, since it may have changed since the list
  // was last open. The slot tables hold pointers to members, so one loop serves for all slots of a
  // robot.
  TeamParts.clear();
  TeamWeapon.clear();
  for (const auto& robot : DataManager::instance()->GetRobotInsList()) {
    for (const auto slot : robotPartSlots) TeamParts.insert((*robot).*slot);
    for (const auto slot : robotWeaponSlots) TeamWeapon.insert((*robot).*slot);
  }
  selectedID.clear();
  caption(Title, titleOf(workshop().m_action));
  // These are copies, so that the list opens with the earlier choice while a new pick leaves the
  // workshop as it is until `confirm`. For a material, the pick therefore begins as the very thing
  // that is enhanced.
  targetPartsUID = workshop().targetPartsUID;
  targetWeaponUID = workshop().targetWeaponUID;
  targetItemUID = workshop().targetItemUID;
  SellPart->setAllBit(workshop().m_action == Action::sell);
  showKind();
  setupList();
}

// --- what is listed ---

void UpgradeSelectedParts::openKind(bool ofParts) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  // A tap on the tab that is already open must not lose the selection, so this comes before the
  // clearing.
  if (workshop().isOnParts() == ofParts) return;
  // The selection holds bare UIDs without their kind, and the totals and the sale read them as the
  // kind that is open. It has to be emptied before the kind changes.
  selectedID.clear();
  workshop().m_typeMode = ofParts ? Kind::partsMode : Kind::weaponMode;
  showKind();
  setupList();
}

void UpgradeSelectedParts::showKind() const {
  const Action action = workshop().m_action;
  // The tabs go away where the kind is settled: production lists blueprints, and a material is
  // looked for among the kind of what is enhanced.
  const bool canChange = action != Action::production && action != Action::material;
  for (const auto& tab : {m_partsButton, m_weaponButton}) tab->object().setActive(canChange);
  selectedPart->setActive(workshop().isOnParts());
  selectedWeapon->setActive(!workshop().isOnParts());
}

ChoicePage::Order UpgradeSelectedParts::order() const {
  // Blueprints have no `typeMode` of their own. While building, the workshop still says parts or
  // weapons, so the action has to be asked before the kind, here as in `getSortedList` and `pick`.
  if (workshop().m_action == Action::production) return {&blueprints, "[20058A04]"};
  return workshop().isOnParts() ? Order{&parts, "[20058A01]"} : Order{&weapons, "[20058A03]"};
}

std::vector<int64_t> UpgradeSelectedParts::getSortedList() const {
  const auto store = DataManager::instance();
  const Action action = workshop().m_action;
  // With false, rows that are not valid are left out instead of being listed after the others, so
  // items that are no blueprints do not appear.
  if (action == Action::production) return validFirst(uidsOf(blueprints.of(store->GetItemInsList())), false);
  const bool ofParts = workshop().isOnParts();
  std::vector<int64_t> uids =
      validFirst(ofParts ? uidsOf(parts.of(store->GetRobotPartInsList()))
                         : uidsOf(weapons.of(store->GetWeaponInsList())),
                 !ofParts || action != Action::material);  // weapons that are no material are listed, too
  // A UID for which `equipment` finds nothing gets no tile.
  std::erase_if(uids, [=](int64_t uid) { return !equipment(ofParts, uid); });
  return uids;
}

// Packs the three settings into one number, so that each combination has its own key. The enums
// are small enough for their bits not to meet: selling (3) weapons (2) in `selectMode` (2) gives
// 3072 + 2097152 + 2 = 2100226.
int32_t UpgradeSelectedParts::getModeKey() const {
  return static_cast<int32_t>(workshop().m_action) << 10 | static_cast<int32_t>(workshop().m_typeMode) << 20 |
         static_cast<int32_t>(workshop().m_mode);
}

void UpgradeSelectedParts::fill(ChoiceTile& tile, int64_t uid) {
  using Shown = ButtonUpgradeItem::typeMode;
  const bool isProduction = workshop().m_action == Action::production;
  // The cast to a reference throws if the tile is of another type. It relies on the row type that
  // `onCreated` has set.
  dynamic_cast<ButtonUpgradeItem&>(tile).init(uid,
                                              isProduction             ? Shown::itemMode
                                              : workshop().isOnParts() ? Shown::partsMode
                                                                       : Shown::weaponMode,
                                              checkVaild(uid));
  // A blueprint gets an empty function, as `openDetails` knows only parts and weapons.
  tile.whenHeld(isProduction ? nullptr : std::function([this](int64_t held) { openDetails(held); }));
}

// --- what can be picked ---

bool UpgradeSelectedParts::checkVaild(int64_t uid) const {
  // 0 means that nothing is chosen, so it is refused before any lookup, whatever the action.
  if (uid == 0) return false;
  switch (workshop().m_action) {
    case Action::upgrade:
      return canBeEnhanced(uid);
    case Action::production:
      return isBlueprint(uid);
    case Action::sell:
      return !isMounted(uid);
    case Action::material:
      return isMaterial(uid);
    default:
      return true;
  }
}

// Answers from the sets that `init` filled, so equipment mounted after that is not known here
// until `init` runs again.
bool UpgradeSelectedParts::isMounted(int64_t uid) const {
  return (workshop().isOnParts() ? TeamParts : TeamWeapon).contains(uid);
}

bool UpgradeSelectedParts::canBeEnhanced(int64_t uid) const {
  const auto item = equipment(workshop().isOnParts(), uid);
  if (!item && workshop().isOnParts()) reportMissing(uid);
  // A core is used up for others and is not enhanced itself. Being at the cap rules an item out
  // only if it cannot rank up either.
  return item && !item->isCore && (!item->isAtCap() || item->canRankUp());
}

// For a rank-up: a core of the same kind, or a second one of what is enhanced.
bool UpgradeSelectedParts::isMaterial(int64_t uid) const {
  const auto item = equipment(workshop().isOnParts(), uid), target = workshop().target();
  if (!item || !target) return false;
  // A core need not have the target's ID: place, rarity and reform must all be equal.
  const auto kind = [](const Equipment& of) { return std::tuple(of.Place, of.Rare, of.Reform); };
  // A second copy must not be on a robot, must not be the target itself, and must be of the master
  // row that the workshop asks for.
  return (item->isCore && kind(*item) == kind(*target)) ||
         (!isMounted(uid) && uid != target->UID && item->ID == workshop().needMaterialID);
}

// Stricter than `checkVaild`: locked equipment is refused, and so is a UID that `equipment` no
// longer finds, as after a sale.
bool UpgradeSelectedParts::mayStay(int64_t uid) const {
  const auto item = equipment(workshop().isOnParts(), uid);
  return item && !item->isLocked && checkVaild(uid);
}

// Null stands for a single choice, which is then kept where `pick` points.
std::vector<int64_t>* UpgradeSelectedParts::selection() {
  return Workshop::instance && workshop().m_action == Action::sell ? &selectedID : nullptr;
}

// Gives the address of the field itself, so that a pick can be written through it. Parts and
// weapons have a field each, so a change of tab leaves the other kind's pick in place.
int64_t* UpgradeSelectedParts::pick() {
  if (workshop().m_action == Action::production) return &targetItemUID;
  return workshop().isOnParts() ? &targetPartsUID : &targetWeaponUID;
}

// As the choice begins with what is enhanced, which is no material.
bool UpgradeSelectedParts::marksWhenFilled() const { return workshop().m_action != Action::material; }

void UpgradeSelectedParts::checkselectNum() {
  const auto store = DataManager::instance();
  const auto account = store->accountData();
  const bool ofParts = workshop().isOnParts();
  if (workshop().m_action == Action::production)
    caption(selectedNum, "[10156]");
  else if (ofParts)
    caption(selectedNum, "[10123]", store->GetRobotPartInsList().size(), account->robotPartsBagSize);
  else
    caption(selectedNum, "[10123]", store->GetWeaponInsList().size(), account->weaponBagSize);
  if (countSign)
    countSign->sprite = workshop().m_action == Action::production ? "blueprint" : ofParts ? "part" : "blade";
  if (workshop().m_action != Action::sell) return;

  // The totals are summed afresh over the whole selection, so adding and removing need no
  // bookkeeping and an empty selection shows zeros.
  sellMetal = sellResource = sellRewardItemsCnt = 0;
  for (const int64_t uid : selectedID) {
    sellMetal += Common::GetSellItemResourceS(uid, ofParts);
    sellResource += Common::GetSellItemResourceC(uid, ofParts);
    sellRewardItemsCnt += Common::GetSellItemItemCnt(uid, ofParts);
  }
  Debug::Log("selectedID.count:", selectedID.size());
  SellMetalNum->text = std::to_string(sellMetal);
  SellResourceNum->text = std::to_string(sellResource);
  PriceDisplay::showSellItem(SellItem, *SellItemPar, sellRewardItemsCnt, 175);
}

// --- and then ---

void UpgradeSelectedParts::confirm() {
  const bool ofParts = workshop().isOnParts();
  const int64_t picked = *pick();
  switch (workshop().m_action) {
    case Action::upgrade:
      // 0 means nothing was picked. The target changes only past this point, so leaving the list
      // by the back button keeps the old one.
      if (picked == 0) return;
      (ofParts ? workshop().targetPartsUID : workshop().targetWeaponUID) = picked;
      return workshop().OnBackClick(workshop().m_panel_stack.size() > 1);
    case Action::production:
      if (picked == 0) return;
      workshop().targetItemUID = picked;
      return workshop().changePart(Page::ProductionPart, false);
    case Action::sell:
      // Nothing is sold yet: the preview takes over, and the list changes when `sellEvent` gets
      // the reply.
      if (!selectedID.empty())
        SellPreviewPanel::Create(*object().parent(), selectedID,
                                 ofParts ? SellPreview::sellType::parts : SellPreview::sellType::weapon);
      return;
    case Action::material:
      // The pick began as the target, copied by `init`. Without this test, confirming before
      // touching a tile would offer the target as its own material.
      if (picked == 0 || picked == (ofParts ? workshop().targetPartsUID : workshop().targetWeaponUID)) return;
      workshop().materialUID = picked;
      return workshop().changePart(Page::PreviewPart, true);
    case Action::detail:
      if (picked != 0) openDetails(picked);
      return;
    default:
      return;
  }
}

void UpgradeSelectedParts::leave() { workshop().OnBackClick(); }

void UpgradeSelectedParts::openDetails(int64_t uid) const {
  const bool ofParts = workshop().isOnParts();
  (ofParts ? workshop().detailPartsID : workshop().detailWeaponID) = uid;
  // Must be set before the page opens, as it tells how the id is read. The flag is static, and a
  // popup for a catalogue row may have left it false.
  Workshop::isDetailUID = true;
  workshop().changePart(ofParts ? Page::PartsPart : Page::WeaponPart, false);
}

void UpgradeSelectedParts::sellEvent(const Ptr<ResponseSellPartsOrWeapon>& reply) {
  Debug::Log("ResourcesSGain:", reply->ResourcesSGain, " ResourcesCGain:", reply->ResourcesCGain);
  // A reply is taken to be about one kind: the weapons count only if no parts are named.
  const auto& sold = reply->sellPartUIDList.empty() ? reply->sellWeaponUIDList : reply->sellPartUIDList;
  SellPreviewPanel::asking.answered(sold.empty() ? 0 : sold.front());
  // When nothing was sold, the list and the selection stay as they were. Otherwise `init` drops
  // the selection, whose UIDs are gone, and lists what is left.
  if (sold.empty()) return;
  init();
}
