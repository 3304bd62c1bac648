/*
 * Lists the bosses of a chapter that the player can wake, and takes him from a click to the battle
 * request. onQuestSelect() checks action points and key items, goToATKPannel() has a team chosen,
 * and OnStrongEnemyRespond() handles a refusal. Alongside, checkUnReadReport() sends the player to
 * the support panel if his own boss still lives or a report is unread. The flag openingBoss links
 * the two paths: it holds that reminder back once a request has gone out.
 */
#include "events/raids/BossQuestPanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/flow/BattleRequests.h"
#include "data/store/DataManager.h"
#include "events/raids/BossHelpQuestPanel.h"
#include "events/raids/OneBossQuest.h"
#include "events/raids/chooseTeam.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/shop/payment.h"
#include "shop/store/RefillAPPanel.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

#include <algorithm>

COMPONENT(BossQuestPanel, BackButton, questInf, TitleLabel)
SCREEN(BossQuestPanel)

void BossQuestPanel::OninitDo() {
  screens::foresee("MissionPanel");  // where the player picks a team
  questInf->rows<OneBossQuest>([this](OneBossQuest& row, const Ptr<EventBossDS>& boss) {
    row.onClickCB = [this](const Ptr<EventBossDS>& chosen) { onQuestSelect(chosen); };
    row.setup(boss);
  });
}

void BossQuestPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &BossQuestPanel::removeThis);
  DataManager::StrongEnemyDataUpdateEvent.add(this, [this] {
    setupList();
    checkUnReadReport();
  });
  DataManager::StrongEnemyBattleInfoEvent.add(this, &BossQuestPanel::checkUnReadReport);
  NetworkManager::ResponseStrongEnemyEvent.add(this, &BossQuestPanel::OnStrongEnemyRespond);
  // An error reply ends the attempt as well; without this the flag would stay set and the reminder
  // would not come up again.
  NetworkManager::errorReplyEvent.add(this, [this](int64_t, const std::string&) { openingBoss = false; });
  HomeStatus::MenuEvent.add(this, &BossQuestPanel::HidePanelM);
}

void BossQuestPanel::setup(const Ptr<EventChapterDS>& gd) {
  gdata = gd;
  if (TitleLabel && gd) writeOn(Ref<engine::Label>(TitleLabel.get()), gd->chapterName);
  StrongEnemyCommon::ForceUpdateStrongEnemyInfo_IfNeed();
  setupList();
  checkUnReadReport();
}

void BossQuestPanel::setupList() {
  if (!gdata) return;
  auto bosses = StrongEnemyCommon::GetEventBossWithChapter(gdata);
  erase_if(bosses, [](const auto& boss) { return !StrongEnemyCommon::isEventBossVaildToShow(boss); });
  // Sorted by type, then by ID: type 1 with ID 7 stands before type 2 with ID 3.
  std::ranges::stable_sort(bosses, {}, [](const auto& boss) { return std::pair(boss->bossType, boss->ID); });
  questInf->InitTableView(bosses.empty() ? ListData::nothing() : ListData(bosses), 0, false);
}

void BossQuestPanel::checkUnReadReport() {
  // Three reasons to keep quiet: a boss is just being opened, a reminder is already held, or the
  // panel is not active.
  if (openingBoss || reminder || !object().isActive()) return;
  // A living boss of the player's own takes precedence over an unread report. Both reasons lead to
  // the same support panel.
  const char* reason = StrongEnemyCommon::IsMyBossAlive(gdata)       ? "[M21048]"
                       : StrongEnemyCommon::IsAnyUnReadReport(gdata) ? "[M21049]"
                                                                     : nullptr;
  if (!reason) return;
  reminder = SimpleMessageBoxPanel::Create(Localize::Get(reason), SimpleMessageBoxPanel::OK_ONLY);
  reminder->setOKDo(this, &BossQuestPanel::openSupport);
}

void BossQuestPanel::openSupport() {
  // The parent is fetched before this panel is removed, so that the support panel opens under the
  // same one.
  Object& host = *object().parent();
  removeThis();
  BossHelpQuestPanel::Create(host)->setup(gdata);
}

// --- waking one ---

void BossQuestPanel::onQuestSelect(const Ptr<EventBossDS>& obj) {
  // A cost above the player's maximum is turned down at once, before a refill is offered. The key
  // items come next, so nobody is asked to refill for a boss he has no key for.
  if (AutoReCoverCommon::getMaxAP() < obj->costAP)
    return ScreenManager::instance()->ShowError(Localize::Get("[10247]"), Localize::Get("[10248]"));
  // A key is asked for only if both the item and a count are given.
  const bool needsKey = obj->KeyItemID != 0 && obj->keyItemCount != 0;
  if (needsKey &&
      ChargeShopCommon::GetAllCount(GiftRelatedStaticFunc::StackItem, obj->KeyItemID) < obj->keyItemCount)
    return void(SimpleMessageBoxPanel::Create(Localize::Get("[M21053]"), SimpleMessageBoxPanel::OK_ONLY));
  if (AutoReCoverCommon::getEstimatedAP() >= obj->costAP) return goToATKPannel(obj);
  RefillAPPanel::Create(*object().parent(), obj->costAP, [self = Ref(this), obj] {
    // The panel may be gone by the time the refill ends, hence the test of self. The points are
    // compared again to avoid reopening the refill panel in a circle: at a cost of 30, ending with
    // 25 does nothing, while 35 runs all the checks once more.
    if (self && AutoReCoverCommon::getEstimatedAP() >= obj->costAP) self->onQuestSelect(obj);
  });
}

void BossQuestPanel::goToATKPannel(const Ptr<EventBossDS>& evds) {
  chooseTeam(*this, nullptr, [self = Ref(this), evds](int32_t team, int64_t helper) {
    // Set before the request goes out, so that data updates it brings about find the flag in
    // place. The request is sent even if the panel has gone meanwhile.
    if (self) self->openingBoss = true;
    BattleRequests::openStrongEnemy(*evds, team, helper);
  });
}

void BossQuestPanel::OnStrongEnemyRespond(CBHandleResponseStrongEnemy::ReplyType rt, int32_t result, bool) {
  // Only a refused search for a new boss is handled here; it clears the flag, so that later
  // updates may bring up the reminder again.
  if (rt != CBHandleResponseStrongEnemy::ReplyType::SearchNewStrongEnemy || result == 0) return;
  openingBoss = false;
  BlockerScripts::hideBlocker();
  StrongEnemyCommon::tellRefusal("M21047", result);
}
