/*
 * Runs four lists in one table: bosses to help with, bosses shared by the world, fights to confirm
 * and old reports. The current tab of tabman decides everything: mode() turns its name into a row
 * mode, entries() picks the matching source, and onQuestSelect() decides by it what a click does.
 * DataManager events refill the table, and unread reports move the player to the confirming tab. A
 * chosen boss passes the CheckBp step and the team choice before the battle request goes out, and
 * a refusal comes back through OnStrongEnemyRespond().
 */
#include "events/raids/BossHelpQuestPanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/flow/BattleRequests.h"
#include "core/containers/CachedList.h"
#include "data/store/DataManager.h"
#include "events/raids/chooseTeam.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rules/StrongEnemyCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/captions.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"

#include <algorithm>

COMPONENT(BossHelpQuestPanel, BackButton, HelpingButton, WorldShareButton, ComfirmingButton, ReportButton,
          questInf, TitleLabel)
SCREEN(BossHelpQuestPanel)

using Raid = StrongEnemyCommon;

namespace {

// These names are the keys of the tab pages: addPage() registers them, SetPage() looks them up and
// mode() compares against them, so all three must use the same constants.
constexpr auto helping = "HelpingButton", worldShare = "WorldShareButton", confirming = "ComfirmingButton",
               reporting = "ReportButton";

template <class Entries, class Key>
void sortNewestFirst(Entries& entries, Key key) {
  // The descending order comes from std::greater, and entries with equal keys keep the order they
  // came in.
  std::ranges::stable_sort(entries, std::greater(), key);
}

bool isFull(const StrongEnemyData& boss) {
  const auto row = Raid::GetEventBossDSByID(boss.bossID);
  // A boss whose master row is not found counts as having room. With a maxPlayer of 5, the fifth
  // participant makes it full.
  return row && boss.peopleCount >= row->maxPlayer;
}

}  // namespace

void BossHelpQuestPanel::OninitDo() {
  screens::foresee("MissionPanel");  // where the player picks a team
  for (const auto& [tab, key] : {std::pair{HelpingButton, "[20600]"},
                                 {WorldShareButton, "[20600A]"},
                                 {ComfirmingButton, "[20601]"},
                                 {ReportButton, "[20602]"}})
    for (const auto& label : tab->object().componentsInChildren<engine::Label>(true)) caption(label, key);
  questInf->rows<OneBossHelpQuest>([this](OneBossHelpQuest& row, const Entry& entry) {
    row.onClickCB = [this](const auto& boss, const auto& fight) { onQuestSelect(boss, fight); };
    // The mode is read as each row is filled, so a change of tab shows in the rows only after a
    // refill.
    row.setMode(mode());
    row.setup(entry.boss, entry.fight);
  });

  tabman.setUpDownLayer(40, 30).setUseButtonEnDisable(true);
  const auto refill = [this] { setupList(); };
  // Wraps a list action so that it runs only if no report is waiting; otherwise the tab just
  // brings up the reminder. The confirming and reporting tabs refill without this check, since the
  // reminder itself leads to the first of them.
  const auto unlessToldToRead = [this](void (BossHelpQuestPanel::*action)()) {
    return [this, action] {
      if (!JumpUnReadedReport()) (this->*action)();
    };
  };
  for (TabManager::tabPage* page :
       {tabman.addPage(helping, HelpingButton, nullptr, unlessToldToRead(&BossHelpQuestPanel::setupList)),
        tabman.addPage(worldShare, WorldShareButton, nullptr, {}, {},
                       unlessToldToRead(&BossHelpQuestPanel::CacheSetupList)),
        tabman.addPage(confirming, ComfirmingButton, nullptr, refill),
        tabman.addPage(reporting, ReportButton, nullptr, refill)})
    page->nonLighten = true;
  // The pages must be registered by now, as SetPage() finds them by name. There is no chapter yet,
  // so entries() gives nothing until setup() has run.
  SetPage(helping);
}

void BossHelpQuestPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &BossHelpQuestPanel::removeThis);
  for (const auto& tab : {HelpingButton, WorldShareButton, ComfirmingButton, ReportButton})
    ButtonAddSound::addNormalBtnSound(tab);
  DataManager::StrongEnemyDataUpdateEvent.add(this, [this] {
    setupList();
    checkUnReadReport();
  });
  // The tab is chosen before the refill, so that setupList() reads the mode of the tab just
  // opened.
  DataManager::StrongEnemyBattleInfoEvent.add(this, [this] {
    checkUnReadReport();
    setupList();
  });
  DataManager::CacheStrongEnemyWSUpdateEvent.add(this, &BossHelpQuestPanel::setupList);
  NetworkManager::ResponseStrongEnemyEvent.add(this, &BossHelpQuestPanel::OnStrongEnemyRespond);
  // Ends the wait begun in CacheSetupList(); until then that method returns without doing
  // anything.
  NetworkManager::ResponseStrongEnemyListEvent.add(this, [this](const auto&) { world.answered(); });
  HomeStatus::MenuEvent.add(this, &BossHelpQuestPanel::HidePanelM);
}

void BossHelpQuestPanel::setup(const Ptr<EventChapterDS>& ecds) {
  // The chapter has to be stored first: the report check and the lists below both filter by it.
  gdata = ecds;
  if (TitleLabel && ecds) writeOn(Ref<engine::Label>(TitleLabel.get()), ecds->chapterName);
  Raid::ForceUpdateStrongEnemyInfo_IfNeed();
  checkUnReadReport();
  setupList();
}

// --- the lists ---

OneBossHelpQuest::RowMode BossHelpQuestPanel::mode() const {
  const std::string page = tabman.GetNowPageName();
  // A page name that matches none of the three, an empty one included, counts as the helping list.
  return page == worldShare   ? RowMode::WorldShare
         : page == confirming ? RowMode::Confirm
         : page == reporting  ? RowMode::Report
                              : RowMode::Help;
}

void BossHelpQuestPanel::setupList() {
  const auto shown = entries();
  // The scroll place is taken before InitTableView() starts the table again at 0, and is put back
  // only if the pool is filled. This keeps the player's place when an event refills the list.
  const float place = questInf->getRelativeIdx();
  // An empty list becomes one entry with neither boss nor fight, so the row's setup() must accept
  // two null pointers.
  questInf->InitTableView(shown.empty() ? ListData(std::vector<Entry>(1)) : ListData(shown), 0, false);
  if (questInf->isPoolFilled()) questInf->setRelativeIdx(place);
}

auto BossHelpQuestPanel::entries() const -> std::vector<Entry> {
  if (!gdata) return {};
  switch (mode()) {
    case RowMode::Help:
      return bossesToHelpWith();
    case RowMode::WorldShare:
      return bossesOfTheWorld();
    case RowMode::Confirm:
      return fightsToConfirm();
    case RowMode::Report:
      return reports();
  }
  return {};
}

// The player's own ones first, then those that still have room for him.
auto BossHelpQuestPanel::bossesToHelpWith() const -> std::vector<Entry> {
  const auto kinds = Raid::GetEventBossWithChapter(gdata);
  std::vector<Entry> found;
  for (const auto& boss : Raid::getStrongEnemyData([](const auto&) { return true; }))
    if (Raid::IsBossAlive(boss) &&
        std::ranges::any_of(kinds, [&](const auto& kind) { return kind->ID == boss->bossID; }))
      found.push_back({boss, Raid::getPairedBattleInfo(boss->UID)});
  sortNewestFirst(found, [](const Entry& entry) {
    // The tuple is compared from left to right, with true above false. The player's own full boss
    // (true, false, 10) stands before another's with room (false, true, 99), and that before a
    // full one (false, false, 200); the creation time decides only between equals.
    return std::tuple(Raid::IsBossOwnByMe(entry.boss), !isFull(*entry.boss), entry.boss->createTime);
  });
  return found;
}

auto BossHelpQuestPanel::bossesOfTheWorld() -> std::vector<Entry> {
  std::vector<Entry> found;
  for (const auto& [uid, cached] : DataManager::instance()->GetCachedWorldShareStrongEnemyData()->GetDict())
    found.push_back({cached.row, nullptr});
  // Unlike the other lists this one runs from the oldest to the newest. It is not narrowed to the
  // chapter, and its entries have no fight.
  std::ranges::stable_sort(found, {}, [](const Entry& entry) { return entry.boss->createTime; });
  return found;
}

auto BossHelpQuestPanel::fightsToConfirm() const -> std::vector<Entry> {
  std::vector<Entry> found;
  for (const auto& fight : Raid::GetUnReadReportList(gdata)) found.push_back({nullptr, fight});
  sortNewestFirst(found, [](const Entry& entry) { return entry.fight->createTime; });
  return found;
}

auto BossHelpQuestPanel::reports() -> std::vector<Entry> {
  std::vector<Entry> found;
  for (const auto& report : Raid::getStrongEnemyBattleReport([](const auto&) { return true; }))
    found.push_back(
        {nullptr, make<StrongEnemyBattleInfo>(
                      {.UID = report->UID,
                       .acctID = report->acctID,
                       .strongEnemyUID = -1,
                       .bossLv = report->bossLv,
                       .bossStatus = report->battleResult ? Raid::DEAD_EXPIRED : Raid::DEAD_KILLED,
                       .finishTime = report->finishTime,
                       .ownerName = report->ownerName,
                       .bossID = report->bossID,
                       .peopleCount = report->peopleCount,
                       .ownerAcctID = report->ownerAcctID})});
  sortNewestFirst(found, [](const Entry& entry) { return entry.fight->finishTime; });
  return found;
}

void BossHelpQuestPanel::CacheSetupList() {
  if (world.isWaiting()) return;
  auto& cache = *DataManager::instance()->GetCachedWorldShareStrongEnemyData();
  // Expired entries go first, so that the test below sees only what is still worth showing. If
  // anything remains, it is shown and no request is sent.
  cache.RemoveExpiredCache();
  if (cache.GetDict().begin() != cache.GetDict().end()) return setupList();
  setupList();  // in place of what another tab has left
  // The list appears later: the update event of the world cache, bound in onFirstActive(), calls
  // setupList() again.
  world.send(make<RequestStrongEnemyAction>({.action = Raid::RequestWorldSharedStrongEnemy}));
}

// --- reports to read ---

void BossHelpQuestPanel::checkUnReadReport() {
  // With nothing left to confirm this goes to the helping tab, whichever tab was open before.
  SetPage(Raid::IsAnyUnReadReport(gdata) ? confirming : helping);
}

bool BossHelpQuestPanel::JumpUnReadedReport() {
  if (!Raid::IsAnyUnReadReport(gdata)) return false;
  // While a reminder is held no second box is opened, but the caller is still told to stop.
  if (reminder) return true;
  reminder = SimpleMessageBoxPanel::Create(Localize::Get("[M21049]"), SimpleMessageBoxPanel::OK_ONLY);
  reminder->setOKDo(this, [this] { SetPage(confirming); });
  return true;
}

void BossHelpQuestPanel::openStrongEnemyReport(const Ptr<StrongEnemyBattleInfo>& evds) {
  Raid::ReadOrPopStongEnemyReport(evds);
}

// --- joining a fight ---

void BossHelpQuestPanel::onQuestSelect(const Ptr<StrongEnemyData>& obj,
                                       const Ptr<StrongEnemyBattleInfo>& bobj) {
  const RowMode now = mode();
  // Entries of these two tabs have no boss, so both must be dealt with before CheckBp() is given
  // obj.
  if (now == RowMode::Confirm) return openStrongEnemyReport(bobj);
  if (now == RowMode::Report) return;
  Raid::CheckBp(obj)->SafeSetCB(this, [this, obj, bobj](bool hasRefilled) {
    // After a refill the whole choice starts again, including the look at the tab and the
    // CheckBp() step; otherwise the way leads on to the choice of a team.
    hasRefilled ? onQuestSelect(obj, bobj) : goToATKPannel(obj);
  });
}

void BossHelpQuestPanel::goToATKPannel(const Ptr<StrongEnemyData>& evds) {
  chooseTeam(*this, Raid::GetEventBossDSByID(evds->bossID),
             [evds](int32_t team, int64_t helper) { BattleRequests::openStrongEnemy(*evds, team, helper); });
}

void BossHelpQuestPanel::OnStrongEnemyRespond(CBHandleResponseStrongEnemy::ReplyType rt, int32_t result,
                                              bool) {
  // Takes in only refused attacks: other kinds of reply and a result of 0 are passed over. The
  // blocker is taken away before the player is told the reason.
  if (rt != CBHandleResponseStrongEnemy::ReplyType::HitStrongEnemy || result == 0) return;
  BlockerScripts::hideBlocker();
  Raid::tellRefusal("M21050", result);
}
