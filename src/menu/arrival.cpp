// What happens when the menu comes back: the data are brought up to date behind the scenes, and what waits
// for the player is shown, one dialog after the other. Then the adjutant greets him.
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/GroupedLinkCallback.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/persist/DSHashManager.h"
#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "engine/fields/json.h"
#include "engine/system/Preferences.h"
#include "engine/text/deviceTime.h"
#include "home/HomeSceneLink.h"
#include "home/adjutant/AdjutantPanel.h"
#include "menu/MenuPanel.h"
#include "menu/settings/SettingPanel.h"
#include "net/NetClient.h"
#include "rewards/giftbox/LoginPrizePanel.h"
#include "rewards/giftbox/NewbiePrizePanel.h"
#include "rules/AchievementCommon.h"
#include "rules/GuildCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/scenes/logOut.h"
#include "war/expeditions/HomeReports.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

#include <cmath>

namespace {

constexpr float refreshDelay = 0.5f;  // seconds
constexpr double syncTime = 30;       // seconds between two looks at the server's clock
constexpr int32_t newcomerDays = 8;
constexpr int64_t lastBattle = 1;  // the key of the synchronous battle that was left last

LCB done() { return LinkCallBack::DirectExec(); }
int64_t wantedVersion() { return DataManager::instance()->getGvarIntDef("ForceBundleUpdateVersion", 0); }

// Opens a calendar of prizes; what is returned fires once it has closed.
template <class Calendar>
LCB show() {
  // The handle is shared between the calendar's callback, which triggers it, and the caller, who
  // waits on it.
  const auto closed = LCB::make();
  Calendar::Create(*screens::home())->onFinishCB = [closed] { closed->Trigger(); };
  return closed;
}

}  // namespace

// The order here is the order on screen. A step returns a handle that fires when the player is
// through with it, or done() when there is nothing to show, so greet() goes straight on to the
// next.
const std::vector<MenuPanel::Step> MenuPanel::greetings{
    &MenuPanel::showNewbiePrize,       &MenuPanel::showLoginPrize,
    &MenuPanel::showAnnouncement,      &MenuPanel::showHelpingFriendGainReport,
    &MenuPanel::showLastWeek,          &MenuPanel::showExpeditions,
    &MenuPanel::checkGiveUpStrongEnemy};

void MenuPanel::onShow_Real() {
  // The exchange stands first so that PassThoughOnly is used up by this one arrival, even when a
  // greeting is already running. The next arrival greets as usual.
  if (std::exchange(PassThoughOnly, false) || RealShowingAction) return;
  HelpDelayer::Instance()->SafeDelayDo(this, refreshDelay, [this] { refreshData(); });
  GuildCommon::updatememberList();
  setupGiftBoxLabel();
  updateVIPPackIcon();
  SetupEventBanner();
  // While lessons are unfinished the data and badges are still brought up to date, but no dialogs
  // get in the way.
  if (!Lessons::now().isFinished) return;
  // The static flag keeps a second chain from starting; isGreeting marks this menu as the owner,
  // which onDestroyed() relies on.
  RealShowingAction = isGreeting = true;
  greet(0);
}

void MenuPanel::greet(size_t step) {
  // The steps call each other through their callbacks: greet(0) waits for the first, then greet(1)
  // runs, and so on. With seven steps, greet(7) finds none left and ends the chain below. A handle
  // that does not fire stops it for good.
  if (step < greetings.size())
    return void((this->*greetings[step])()->SafeSetCB(this, [this, step] { greet(step + 1); }));
  adjPanel->PlayShowCV();
  RealShowingAction = isGreeting = false;
  ALLDownloadMsg();
}

void MenuPanel::ALLDownloadMsg() {
  engine::Preferences& kept = engine::preferences();
  if (kept.getText("lastShow1DLVersion", "0.0.0") == Common::version) return;
  HelpDelayer::Instance()->SafeDelayDo(this, 0.8f, [this] {
    SimpleMessageBoxPanel::Create(Localize::Get("[ALL_DL_INVITE_MSG]"), SimpleMessageBoxPanel::OK_CANCEL)
        ->setOKDo(this, [] { SettingPanel::Create(*screens::home()); });
  });
  // Stored as soon as the dialog is scheduled, not when it is answered, so a player who cancels is
  // not asked again until the version changes.
  kept.setText("lastShow1DLVersion", Common::version);
  kept.save();
}

LCB MenuPanel::showNewbiePrize() {
  List<MissionDS> prizes;
  for (const auto& prize : AchievementCommon::getMissionByCondType(AchievementCommon::LoginCount))
    if (AchievementCommon::isThisMissionFinish(*prize) && !AchievementCommon::isMissionGot(*prize))
      prizes.push_back(prize);
  // The first prize found decides for the whole list: with a CondValue of 7 the calendar opens,
  // with 8 it does not.
  if (prizes.empty() || prizes[0]->CondValue >= newcomerDays) return done();
  const auto account = DataManager::instance()->accountData();
  const engine::TimeSpan age = engine::localNow() - DataManager::getServerTime(account->CreateTime);
  // An account older than seven days is just logged here; the calendar opens all the same.
  if (age > engine::TimeSpan(7 * 24, 0, 0)) Debug::LogError("showNewbiePrize:", engine::toJson(prizes));
  return show<NewbiePrizePanel>();
}

LCB MenuPanel::showLoginPrize() {
  if (!DataManager::instance()->loginBounds()) return done();
  // The data are dropped after the calendar closes, or it would open again at the next arrival.
  return show<LoginPrizePanel>()->SafeSetCB(this, [] {
    DataManager::instance()->UpdateLoginBoundsData(nullptr);
    return done();
  });
}

LCB MenuPanel::showAnnouncement() {
  // A server version below the client's own build skips the announcement without marking it as
  // shown, so a later arrival can still show it.
  if (AnnoucementShown || DataManager::instance()->serverVersion < Common::buildVersion) return done();
  AnnoucementShown = true;
  const auto closed = LCB::make();
  HomeSceneLink::showAnnouncement("", [closed] { closed->Trigger(); });
  return closed;
}

LCB MenuPanel::showHelpingFriendGainReport() {
  const auto report = DataManager::instance()->_HelpingFriendGainReport;
  if (!report) return done();
  const auto read = LCB::make();
  SimpleMessageBoxPanel::Create(Localize::Get("[HELP_FRIEND_POINT_MSG]", report->helpingFriendCount,
                                              report->helpingStrangerCount, report->totalFriendsPointGain),
                                SimpleMessageBoxPanel::OK_ONLY)
      ->setOKDo(this, [read] {
        // Cleared when the player confirms, so that the same report does not come up at the next
        // arrival.
        DataManager::instance()->_HelpingFriendGainReport = nullptr;
        read->Trigger();
      });
  return read;
}

LCB MenuPanel::showLastWeek() { return NationWarCommon::checkLastWeekWarReport(); }
LCB MenuPanel::showExpeditions() {
  // The second check starts from the callback of the first, so their dialogs do not overlap.
  return HomeReports::ExpeditionFinishCheck(*object().parent())->SafeSetCB(this, [this] {
    return HomeReports::NorExpedtionCheck(*object().parent());
  });
}

// --- a raid that was left ---

LCB MenuPanel::checkGiveUpStrongEnemy() {
  if (!playStrongEnemyReport()) return done();
  DataManager::instance()->LoginGiveUpSynBattle = false;
  RealShowingAction = isGreeting = false;  // the chain ends here: the player is elsewhere
  // Nobody triggers this new handle, so greet() does not go on: the adjutant stays silent and the
  // download offer is skipped. That is why the flags are cleared above and not at the end of the
  // chain.
  return LCB::make();
}

// Looks for all that the report needs first, or the player would stand in an empty home.
bool MenuPanel::playStrongEnemyReport() {
  const auto saves = DataManager::instance()->_lastSynBattleBindSave;
  const auto left = saves ? saves->getDataBlock(lastBattle) : nullptr;
  if (!left || left->Type != static_cast<int32_t>(Common::LastSynBattleType::StrongEnemy) || !left->SEData)
    return false;
  const auto fight = left->SEData;
  const auto fights = StrongEnemyCommon::getStrongEnemyBattleInfo(
      [&](const StrongEnemyBattleInfo& row) { return row.UID == fight->UID; });
  const auto boss = StrongEnemyCommon::GetEventBossDSByID(fight->bossID);
  const auto chapter = boss ? StrongEnemyCommon::GetEventChapterDSByID(boss->eventID) : nullptr;
  // A non-empty afterClosing means that the menu is on its way out to another screen, which the
  // report must not cut across.
  if (fights.empty() || !chapter || !afterClosing.empty() || !screens::has("T3DStrongEnemyPanel"))
    return false;
  object().setActive(false);
  // The id is copied into the callback, as the raid page opens later, when the local rows are
  // gone.
  HomeSceneLink::GotoStrongEnemy(chapter)->SetCB([mine = fights[0]->UID] {
    if (const auto page = screens::shown("T3DStrongEnemyPanel"))
      page->object().send("readReport", engine::Json(mine));
  });
  // Removed after the checks have passed, so the report plays once, while a failed check leaves
  // the block for another try.
  saves->removeDataBlock(lastBattle);
  return true;
}

// Handles a return from the synchronous battle to a home scene. No greeting chain has to be
// stopped here, so the result is not used.
void MenuPanel::OnSceneChange(GameManager::Scenes preScene, GameManager::Scenes postScene) {
  if (preScene == GameManager::Scenes::SyncBattle && postScene == GameManager::Scenes::Home)
    playStrongEnemyReport();
}

// --- while he is here ---

void MenuPanel::refreshData() {
  preForceUpdateVersion = wantedVersion();
  // An inquiry still waiting for its answer is left to finish, so quick returns to the menu do not
  // pile up requests.
  if (patching.isDue()) return;
  patching.whenRefused = nullptr;            // somebody else was
  patching.whenSilent = &Inquiry::answered;  // the next arrival asks anew
  patching.ask([this] { askForChanges(); });
  PostDSManager::Instance()->Patch();
}

void MenuPanel::askForChanges() {
  // Taken before PatchData() is asked, so that a hash update that follows it closely is not
  // missed.
  const LCB hashed = DSHashManager::Instance()->ActOnNextUpdateHash();
  const auto both = Shared<GroupedLinkCallback>::make();
  both->AddCB(DataManager::instance()->PatchData()->SetCB([hashed](int32_t changes) {
    // The group below waits for both handles. Without changes the second has to be fired by hand,
    // or the group would wait on.
    if (changes == 0) hashed->Trigger();  // no hashes will come
    return LinkCallBack::DirectExec(changes);
  }));
  both->AddCB(hashed);
  both->FinishAddCB()->SafeSetCB(this, [this] {
    if (!patching.isDue()) return;  // it was asked for twice
    patching.answered();
    const auto hashes = DSHashManager::Instance();
    hashes->Patch();
    const auto once = [this](auto& moment, void (*action)()) {
      moment->AddCB(LinkCallBack::FromCB(this, action), true);
    };
    once(hashes->onStartReqBlockOfDS, [] { ScreenManager::instance()->ShowLoading(false, 0); });
    once(hashes->onEndReqBlockOfDS, [] { ScreenManager::instance()->HideLoading(0); });
  });
}

void MenuPanel::onDsUpdate(int64_t) {
  const int64_t version = wantedVersion();
  // Stores the new version and compares the old one in a single step. Going from 4 to 5 brings up
  // the message, whose OK logs the player out; a further event that still says 5 does nothing.
  if (std::exchange(preForceUpdateVersion, version) == version) return;
  SimpleMessageBoxPanel::Create(Localize::Get("[M21079]"), SimpleMessageBoxPanel::OK_ONLY)->setOKDo([] {
    logOut(nullptr, true);
  });
}

void MenuPanel::OnIntervalCheck() {
  // A hidden menu sends nothing. If 30 seconds have gone by meanwhile, the first check after its
  // return asks at once.
  if (!object().isActive()) return;
  const engine::DateTime now = engine::localNow();
  // Also when the device's clock was put back, by its owner or at the end of summer time.
  if (std::abs((now - lastSyncTime).totalSeconds()) >= syncTime) {
    // Set before the answer arrives, or each check three seconds later would ask again. A clock
    // put back by an hour gives a difference of -3600 seconds, which the absolute value turns into
    // a request now and not an hour from now.
    lastSyncTime = now;
    NetClient::instance()->SendMsg(make<RequestSyncTime>({.ClientTime = now.toUnixSeconds()}));
  }
  // Looked at on the timer too, so a change in the running raids that comes without a store event
  // still shows.
  setupStrongEnemyIcon();
}
