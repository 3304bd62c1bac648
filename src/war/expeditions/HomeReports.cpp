/*
 * Collects the reports of finished expeditions in one queue and shows them one after the other.
 * Normal ones come with a single answer from the server; those of the war need a prize request
 * each, and then a result in the store. Both ways end in playNext, which waits while an answer is
 * due or a report is open. When the queue is empty it brings back home's menu and fires the
 * callbacks of all who wait. A check must therefore call begin before anything that may lead to
 * playNext.
 */
#include "war/expeditions/HomeReports.h"

#include "assets/VoiceManager.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/IListExtend.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "home/HomeMenu.h"
#include "home/adjutant/TalkData.h"
#include "net/JSONPacketRouter.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/ExpeditionResultPanel.h"
#include "war/expeditions/NorExpeditionResultPanel.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/war.h"

#include <algorithm>

COMPONENT(HomeReports)

template <class Screen, class Report>
static std::function<SLCB<int>()> opening(Object& parent, const Report& report) {
  // Creates no screen yet, so that a report can wait in the queue. The report is copied, but the
  // parent is only referred to and must still be there when this is called.
  return [&parent, report] {
    const auto screen = Screen::Create(parent);
    screen->Setup(report);
    return screen->getActionHandle();
  };
}

static bool hasResult(int64_t expedition) {
  return DataManager::instance()->GetExpeditionResult()->find(expedition);
}

void HomeReports::onCreated() {
  JSONPacketRouter::Instance()->RegisterHandler("RespondFinishExpedition", this,
                                                &HomeReports::onFinishedExpeditions);
  NetworkManager::RequestWorldWarActionReplyEvent.add(this, &HomeReports::onPrize);
  // Results may also be stored while none are awaited; playWhenComplete lets those pass.
  DataManager::ExpeditionResultUpdateEvent.add(this, &HomeReports::playWhenComplete);
  asking.failed = [this] { playNext(); };  // home goes on with what has come
  results.whenRefused = [this](Inquiry&) { onRefused(); };
  // When the wait runs out, the results that have come are told and the others are left in the
  // store.
  results.whenSilent = [this](Inquiry&) { playWar(); };
  results.afterLogin = [this](Inquiry&) { askForPrizes(); };
}

// Every caller gets a callback of its own. All of them fire together once the queue is empty.
LCB HomeReports::begin() { return readers.emplace_back(LCB::make()); }

// --- normal expeditions ---

LCB HomeReports::NorExpedtionCheck(Object& parent) {
  const auto self = GetOrAddComponent<HomeReports>(parent);
  const bool isAnyBack = !ExpeditionCommon::getAllFinishedExpedition().empty();
  if (!isAnyBack && self->reports.empty()) return LinkCallBack::DirectExec();
  const LCB seen = self->begin();
  // If a request is already out, a second caller sends none and just waits along with the first.
  if (isAnyBack && !self->asking.isWaiting())
    self->asking.send(JSONPacketRouter::getPacketJSON("RequestFinishExpedition", engine::Json::object()));
  // Does nothing while the answer is awaited. It matters here when no team is back but reports
  // that came late are still queued.
  self->playNext();
  return seen;
}

// The server tells them once. Those that come too late are read the next time.
void HomeReports::onFinishedExpeditions(const std::string& json) {
  const bool isAwaited = asking.answered();
  if (!isAwaited && !asking.cameLate()) return;
  const engine::Json answer = CJSONConvet::ObjectParse(json);
  if (const auto all = answer.find("allReport"); all && all->isArray())
    for (const engine::Json& report : all->items())
      reports.push_back(
          {0, opening<NorExpeditionResultPanel>(object(), FinishExpeditionReport::from(report))});
  // Late reports are only queued: the wait for them is over, and the next check finds them.
  if (isAwaited) playNext();
}

LCB HomeReports::PlayExpeditionReport(Object& parent, const std::vector<FinishExpeditionReport>& allReport) {
  if (allReport.empty()) return LinkCallBack::DirectExec();
  const auto self = GetOrAddComponent<HomeReports>(parent);
  const LCB seen = self->begin();
  for (const FinishExpeditionReport& report : allReport)
    self->reports.push_back({0, opening<NorExpeditionResultPanel>(parent, report)});
  self->playNext();
  return seen;
}

LCB HomeReports::OnExpeditionReportRead(Object& parent) {
  const auto self = GetOrAddComponent<HomeReports>(parent);
  const LCB seen = self->begin();
  self->playWar();
  return seen;
}

LCB HomeReports::GenerateExpeditionReport(Object& parent, const FinishExpeditionReport& report) {
  // Goes past the queue, so neither isTelling nor those who wait for it know of this report.
  return tell(parent, opening<NorExpeditionResultPanel>(parent, report));
}
LCB HomeReports::GenerateExpeditionReport(Object& parent, const Ptr<ExpeditionData>& expedition) {
  return tell(parent, opening<ExpeditionResultPanel>(parent, expedition));
}

// --- those of the war ---

LCB HomeReports::ExpeditionFinishCheck(Object& parent) {
  if (!DataManager::instance()->GetExpeditionDataList().first(&ExpeditionData::finish, 1))
    return LinkCallBack::DirectExec();
  const auto self = GetOrAddComponent<HomeReports>(parent);
  const LCB seen = self->begin();
  // A round that is still running is not begun anew; the caller only joins those who wait for it.
  if (!self->results.isDue()) self->askForPrizes();
  // If every result is already in the store, nothing was asked for, and this goes on to the
  // reports at once.
  self->playWhenComplete();
  return seen;
}

// Each prize has an answer and a result, which come in any order.
void HomeReports::askForPrizes() {
  // After a new login this runs in the middle of a round, so the old waits are ended and the count
  // starts again from 0.
  results.answered();
  prizes.stop();
  refused = 0;
  const auto store = DataManager::instance();
  // What the last round asked for protects its expeditions from the erasing below. If 7 was asked
  // for and is now marked as read but has no result, it stays and is asked for again; 8 with the
  // same marks, never asked for, is dropped.
  const auto before = std::exchange(asked, {});
  erase_if(*store->GetExpeditionDataList(), [&](const auto& each) {  // taken in an earlier run, and told
    return each->finish == 1 && each->warReportRead == 1 && !hasResult(each->UID) &&
           std::ranges::count(before, each->UID) == 0;
  });
  for (const auto& expedition : store->GetExpeditionDataList())
    if (expedition->finish == 1 && !hasResult(expedition->UID)) asked.push_back(expedition->UID);
  for (const int64_t uid : asked)
    prizes.send(make<RequestWorldWarAction>(
        {.action = static_cast<int32_t>(NationWarCommon::Action_type::TakeWarExpeditionPrize),
         .expeditionID = uid}));
  results.await();  // last, so that it hears of a new login before the others give up
}

void HomeReports::onPrize(CBHandleWorldWarFunctionResult::ReplyType kind, int32_t code) {
  if (kind != CBHandleWorldWarFunctionResult::ReplyType::TakeExpeditionPrizeResult) return;
  prizes.answered();
  // Code 0 is not enough to show a report, as the result comes by itself. After any other code
  // none will come, which is what refused counts.
  code == 0 ? playWhenComplete() : onRefused();
}

void HomeReports::onRefused() {
  ++refused;
  playWhenComplete();
}

void HomeReports::playWhenComplete() {
  // Complete when no more results are missing than were refused. Of three asked for, with one
  // refused, two results are enough. Outside a round nothing happens.
  if (results.isDue() && std::ranges::count(asked, false, &hasResult) <= refused) playWar();
}

// What comes later is told the next time.
void HomeReports::playWar() {
  // Must come before playNext, which returns at once while results are due.
  results.answered();
  prizes.stop();
  for (const auto& expedition : DataManager::instance()->GetExpeditionDataList())
    if (expedition->finish == 1 && hasResult(expedition->UID) &&
        std::ranges::find(reports, expedition->UID, &Report::expedition) == reports.end())
      reports.push_back({expedition->UID, [this, expedition = Ptr<ExpeditionData>(expedition)] {
                           const auto screen = ExpeditionResultPanel::Create(object());
                           screen->Setup(expedition);
                           // Only after Setup, which still looks up the result in the store. Until
                           // then both stay there, so a report that was never opened is not lost.
                           forget(expedition->UID);
                           return screen->getActionHandle();
                         }});
  playNext();
}

void HomeReports::forget(int64_t expedition) {
  const auto store = DataManager::instance();
  erase_if(*store->GetExpeditionDataList(), [=](const auto& each) { return each->UID == expedition; });
  store->GetExpeditionResult()->erase(expedition);
}

// --- one after the other ---

void HomeReports::playNext() {
  if (isTelling || asking.isWaiting() || results.isDue()) return;  // that leads here again
  if (reports.empty()) {
    if (!HomeMenu::isShown()) HomeMenu::ShowPanel();
    // The list is emptied first, because a reader that fires may call begin and add to it during
    // the loop.
    for (const LCB& reader : std::exchange(readers, {})) reader->Trigger();  // may begin the next check
    return;
  }
  isTelling = true;
  // The report stays at the front until its screen has closed, so that playWar still finds it
  // among those queued. isTelling must be cleared before playNext, or that would return without
  // going on.
  tell(object(), reports.front().open)->SafeSetCB(this, [this] {
    isTelling = false;
    reports.pop_front();
    playNext();
  });
}

// By the banner, and then the result. Fires when the player has closed that.
LCB HomeReports::tell(Object& parent, Opening open) {
  // Handed out at once and fired at the end of a chain: banner, hiding of the menu, result screen,
  // its closing.
  const LCB read = LCB::make();
  PlayExpeditionSound();
  ExpeditionEndEffect::Create(parent)->ShowEffect(true, false, [read, open, parent = Ref<Object>(&parent)] {
    ExpeditionEndEffect::RemovePanel();
    HomeMenu::HidePanel([=] {
      // The openings hold a plain reference to their parent, so they may be called only after this
      // test. If the parent has gone meanwhile, no screen opens and read does not fire.
      if (parent)
        open()->SetRoute(NorExpeditionResultPanel::close,
                         LinkCallBack::FromCB(parent.get(), [read] { read->Trigger(); }));
    });
  });
  return read;
}

void HomeReports::PlayExpeditionSound() {
  const int32_t adjutant = ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0);
  TalkData::Lines lines = TalkData::Instance()->of(adjutant, TalkData::EXPEDITION);
  if (lines.empty()) return;
  // One line is picked by chance. An adjutant without lines for expeditions stays silent.
  IListExtend::Shuffle(lines);
  VoiceManager::PlayVoice(lines.front()->Name, false);
}
