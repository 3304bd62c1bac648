/*
 * Lists the lent robots and carries the player's choice on to the sortie. The first activation
 * asks the server for helpers; when the list in the store is updated, refreshList notes that and
 * builds the rows anew. A choice is first stored in Common::helper and then opens the sortie page
 * of the hub, and going alone takes the same path with ID 0.
 */
#include "quests/HelperPart.h"

#include "assets/ButtonAddSound.h"
#include "battle/sync/BattleRecord.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "net/NetClient.h"
#include "quests/ButtonMissionHelper.h"
#include "quests/MissionPanel.h"
#include "robots/rules/lentUnit.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

COMPONENT(HelperPart, list, ButtonSelf, emptyLabel)

void HelperPart::onFirstActive() {
  instance = this;
  ButtonSelf->componentInChildren<engine::Label>(true)->text = Localize::Get("[HELPER_NONE]");
  ButtonAddSound::addNormalBtnSound(ButtonSelf)->clicked.add(this, [this] { onSelfClick(); });
  DataManager::helperListUdatedEvent.add(this, &HelperPart::refreshList);
  requestHelpers();
}

void HelperPart::requestHelpers() {
  NetClient::instance()->SendMsg(
      make<RequestFriendAction>({.action = FriendRelatedStaticFunc::RequestFriendReinforcement}));
}

void HelperPart::init() {
  List<HelperRobot> helpers;
  // A robot without parts gets no row, and does not count when the list is checked for being
  // empty.
  for (const auto& robot : DataManager::instance()->GetHelpList())
    if (!robot->robotParts.empty()) helpers.push_back(robot);
  list->rows<ButtonMissionHelper>(
      [](ButtonMissionHelper& row, const Ptr<HelperRobot>& robot) { row.init(robot); });
  list->InitTableView(helpers, 0, true);
  emptyLabel->text = Localize::Get("[HELPER_EMPTY]");
  emptyLabel->object().setActive(isTold && helpers.empty());
}

void HelperPart::refreshList() {
  isTold = true;
  init();
}

// The quest or event boss is taken from the hub as it stands, so the hub must be open and must
// have it set before this page is shown.
void HelperPart::onHelperClick(int64_t selectID) const {
  MissionPanel& hub = *MissionPanel::instance;
  RecordHelper(selectID);
  hub.ShowGoATK(selectID, hub.gQuestData, hub.gEventBossData);
}

void HelperPart::RecordHelper(int64_t helperID) {
  // Cleared first, so that going alone, or choosing a helper who has left the list, does not keep
  // the record of an earlier choice.
  Common::helper = nullptr;
  const auto robot =
      helperID == 0 ? nullptr : DataManager::instance()->GetHelpList().first(&HelperRobot::acctID, helperID);
  if (!robot) return;
  const LentUnit unit = measure(*robot);
  const auto helper = make<BattleHelperRecord>({.helperID = helperID,
                                                .helperName = robot->Nickname,
                                                .robotCP = unit.power,
                                                .robotType = ButtonMissionHelper::weightClass(unit.load),
                                                .robotLandform = unit.lastLandform});
  // Only 1 to 3 are kept; a 4 or a -1 becomes 0.
  if (helper->robotLandform < 1 || helper->robotLandform > 3) helper->robotLandform = 0;
  if (const auto pilot = robot->pilot) {
    helper->pilotID = pilot->pilotID;
    helper->pilotLV = pilot->LV;
    helper->pilotGrown = pilot->GrowType;
    helper->pilotRein = pilot->ReinNum;
  }
  Common::helper = helper;
}
