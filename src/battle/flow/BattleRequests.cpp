/*
 * Asks the server to start or end quests, to join raids and to send replays, and changes the scene
 * when the answer comes. Each request first registers its follow-up on a network event and is sent
 * after that, so no answer can arrive unheard. Open questions and delayed steps are kept in one
 * shared `Due`, which outlives the scenes. A cover hides the screen between the request and the
 * new scene.
 */
#include "battle/flow/BattleRequests.h"

#include "battle/flow/BattleBase.h"
#include "battle/sync/BattleRecordManager.h"
#include "core/async/CSingleton.h"
#include "core/async/Waiting.h"
#include "core/enumerations.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/BeforeQuestEnd.h"
#include "data/store/DataManager.h"
#include "data/store/RaidRules.h"
#include "home/HomeMenu.h"
#include "net/Inquiry.h"
#include "net/NetworkManager.h"
#include "story/StoryRequests.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/battle/raids.h"
#include "wire/battle/syncBattle.h"
#include "wire/master/events.h"
#include "wire/player/quests.h"

using Scenes = GameManager::Scenes;
using RaidReply = CBHandleResponseStrongEnemy::ReplyType;

namespace {

// What is still to be answered, and what follows the answers.
struct Due : CSingleton<Due>, Waiting {
  Inquiry start, end;  // of a quest
  Inquiry synced;      // a battle that the server keeps

  // A new login may tell of one that the player has not asked for.
  void forgetSynced() {
    synced.answered();
    NetworkManager::requestSyncBattleReplyEvent.removeAll(untilLogout());
  }
  void answered() {
    for (Inquiry* request : {&start, &end, &synced}) request->answered();
  }
};
Due& due() { return *Due::Instance(); }

void showCover() { ScreenManager::instance()->ShowLoading(true, 0); }

// A new login takes all covers away, but the player must not go elsewhere: the answer would call him back.
void stayCovered() {
  auto& loggedIn = NetworkManager::syncFinishedEvent;
  // Taking off the earlier listener first keeps a single one, however many requests are sent
  // during a login.
  loggedIn.removeAll(due().untilLogout());
  loggedIn.add(due().untilLogout(), [](int64_t) {
    // Put off, so that the cover goes up after the login has taken the covers away. Whether an
    // answer is still due is asked only then.
    due().after(0, [] {
      if (due().start.isDue() || due().end.isDue()) showCover();
    });
  });
}

// With both flags down, BattleMain reads the quest from the store and does not go back to the
// saved record.
void beginAnew() { BattleBase::isLoadGame = BattleBase::isLoadGameButNotStart = false; }

}  // namespace

// --- quests ---

void BattleRequests::begin(std::function<void()> request) {
  BattleBase::Setup();
  due().once(NetworkManager::startQuestReplyEvent, &OnStartQuestReplyEvent);
  due().start.ask(std::move(request));
  stayCovered();
  showCover();
}

void BattleRequests::StartQuest(int32_t questID, int32_t teamID, int64_t helperID) {
  // The ids are captured by value, because the request may run after this call has returned.
  begin([=] { NetworkManager::StartQuest(questID, teamID, helperID); });
}
void BattleRequests::StartPilotQuest(int32_t questID, int32_t teamID, int64_t helperID) {
  begin([=] { NetworkManager::StartPilotQuest(questID, teamID, helperID); });
}

void BattleRequests::forgetBattles() {
  due().forgetWaits();
  BeforeQuestEnd::forget();
  // Until its scene has gone, it would ask the emptied store for its quest.
  if (const auto battle = BattleBase::instance)
    battle->ChangeBattleState(BattleBase::BattleState::BattleEnd, false);
}

void BattleRequests::OnStartQuestReplyEvent(int64_t code) {
  BlockerScripts::hideBlocker();  // the battle would take no touch below it
  due().answered();               // the end of another one would end this battle
  // This and the lines above come before the code is checked, so a refused start also ends the
  // waiting and drops the load flags.
  beginAnew();
  if (code != 0) return ScreenManager::instance()->ShowMessage("Start Quest Failure");
  showCover();
  due().after(0.1f, &enterQuest);
}

// Its story is told before the first time.
void BattleRequests::enterQuest() {
  const auto store = DataManager::instance();
  const auto battle = store->battleData();
  const std::string story = battle->start_story_ID;
  // The story is skipped when there is none or when the history already lists this quest.
  if (StoryRequests::isNone(story) ||
      store->GetQuestHistoryList().first(&QuestHistory::questID, battle->quest_ID))
    return GameManager::ChangeScene(Scenes::Battle);
  StoryRequests::ShowStory(story, [] {
    showCover();
    BattleBase::Setup();
    due().after(0.3f, [] { GameManager::ChangeScene(Scenes::Battle); });
  });
}

// Does nothing without a battle in the store. The request names only quest, team and type, and
// leaves its other fields at their defaults.
void BattleRequests::GiveUpQuest() {
  const auto battle = DataManager::instance()->battleData();
  if (!battle) return;
  BattleRecordManager::Instance()->GiveUp();
  sendQuestEnd(make<RequestEndQuest>(
      {.quest_id = battle->quest_ID, .team_id = battle->team_id, .questType = battle->questType}));
  ScreenManager::instance()->ShowLoading(false, 0);
}

void BattleRequests::EndQuest(Ptr<RequestEndQuest> request) {
  sendQuestEnd(std::move(request));
  showCover();
}

void BattleRequests::sendQuestEnd(Ptr<RequestEndQuest> request) {
  // Noted before it is sent. The lambda below shares ownership of the request, which keeps it
  // alive until it is sent.
  BeforeQuestEnd::note(request);
  due().once(NetworkManager::endQuestReplyEvent, &OnEndQuestReplyEvent);
  due().end.ask([request] { NetworkManager::EndQuest(request); });
  stayCovered();
}

// A refusal leads home and an unfinished lesson goes on with its story, and both return before the
// saved record is cleared. The result scene needs a result with new history and the battle scene
// still open; otherwise the battle data is cleared and the player goes home.
void BattleRequests::OnEndQuestReplyEvent(int64_t code) {
  due().end.answered();
  if (code != 0) {
    ScreenManager::instance()->HideLoading(0);
    return GameManager::ChangeScene(Scenes::Home);
  }
  showCover();
  const auto result = DataManager::instance()->resultData();
  if (!Lessons::now().isFinished)
    return StoryRequests::ShowStory(result ? result->endStoryID : "", [] { Lessons::now().StepFinished(); });
  if (GameManager::CurrentScene() == Scenes::Battle && result && result->newHistory) {
    GameManager::ChangeScene(Scenes::Result);
  } else {
    BattleBase::ClearBattleData();
    ScreenManager::instance()->HideLoading(0);
    GameManager::ChangeScene(Scenes::Home);
  }
  BattleRecordManager::Instance()->RecordClear();
}

// --- raids ---

void BattleRequests::openStrongEnemy(const StrongEnemyData& enemy, int32_t teamID, int64_t FDUid) {
  // A raid that is already open is named by its UID, while the overload below searches for a new
  // one by the boss's ID.
  joinRaid({.action = RaidRules::HitStrongEnemy, .bossOrBattleUID = enemy.UID}, teamID, FDUid);
}
void BattleRequests::openStrongEnemy(const EventBossDS& enemy, int32_t teamID, int64_t FDUid) {
  joinRaid({.action = RaidRules::SearchNewStrongEnemy, .bossID = enemy.ID}, teamID, FDUid);
}

// Two events can answer a raid request. Success arrives as the data of a synchronous battle, for
// which awaitSyncBattle listens; a refusal arrives as a strong enemy reply with a result other
// than 0. Both must be listened for before the request goes out.
void BattleRequests::joinRaid(RequestStrongEnemyAction request, int32_t teamID, int64_t FDUid) {
  constexpr int32_t newest = 1;
  awaitSyncBattle();
  const auto saves = DataManager::instance()->_lastSynBattleBindSave;
  auto battle = saves->getDataBlock(newest);
  // The first raid has no saved block yet. An existing one is changed in place of a new one, which
  // keeps its other fields.
  if (!battle) battle = make<SBattleInfo>();
  battle->Type = static_cast<int32_t>(Common::LastSynBattleType::StrongEnemy);
  saves->addDataBlock(newest, battle, true);
  // The field `status` carries the team's id here.
  request.status = teamID;
  request.friendAcctID = FDUid;
  BlockerScripts::showDarkBlocker();
  auto& replies = NetworkManager::ResponseStrongEnemyEvent;
  replies.removeAll(due().untilLogout());
  replies.add(due().untilLogout(), [](RaidReply kind, int32_t result, bool) {
    // Replies to other raid actions come through the same event and must not end this wait.
    const bool isOurs = kind == RaidReply::SearchNewStrongEnemy || kind == RaidReply::HitStrongEnemy;
    if (isOurs && result != 0) due().forgetSynced();  // a refusal, which the screen tells
  });
  due().synced.ask(make(std::move(request)));
}

void BattleRequests::awaitSyncBattle() {
  due().once(NetworkManager::requestSyncBattleReplyEvent, &OnStartSyncBattleReply);
}

void BattleRequests::OnStartSyncBattleReply() {
  due().synced.answered();
  // Takes away the dark blocker that joinRaid has put up.
  BlockerScripts::hideBlocker();
  HomeMenu::PassThoughOnly = true;
  showCover();
  due().after(0.3f, [] { GameManager::ChangeScene(Scenes::SyncBattle); });
}

// By way of the empty scene, since nobody goes from a scene to itself.
void BattleRequests::ReloadSyncBattle() {
  showCover();
  // Goes in three steps: the battle data arrives, the empty scene is entered, and its change event
  // leads back to the battle. The listener for the scene is added before the change is asked for.
  due().once(NetworkManager::requestSyncBattleReplyEvent, [] {
    due().synced.answered();
    due().once(GameManager::OnScenceChanged, [](Scenes from, Scenes to) {
      // If the player has gone anywhere else meanwhile, he is not pulled back into the battle.
      if (from != Scenes::SyncBattle || to != Scenes::EMPTY) return;
      showCover();
      GameManager::ChangeScene(Scenes::SyncBattle);
    });
    showCover();
    GameManager::ChangeScene(Scenes::EMPTY);
  });
  due().synced.ask(make<RequestSyncBattleData>());
}

// --- replays ---

void BattleRequests::RequestBattleReplay(int32_t replayID) {
  RequestBattleReplay_Arena();
  NetworkManager::RequestReplay(replayID);
}

// Only waits and covers the screen. RequestBattleReplay sends its own request after it; any other
// caller has to send one too.
void BattleRequests::RequestBattleReplay_Arena() {
  due().once(NetworkManager::requestBattleReplayReplyEvent, &OnRequestReplayReply);
  showCover();
}

void BattleRequests::forgetBattleReplay() {
  // Without its listener, an answer that comes late no longer changes the scene.
  NetworkManager::requestBattleReplayReplyEvent.removeAll(due().untilLogout());
  ScreenManager::instance()->HideLoading(0);
}

void BattleRequests::OnRequestReplayReply(int64_t code) {
  BlockerScripts::hideBlocker();
  if (code != 0) return ScreenManager::instance()->ShowMessage("Request Battle Replay Failure");
  showCover();
  // Reached only on success, so a failed replay request leaves the load flags as they were.
  beginAnew();
  due().after(0.3f, [] { GameManager::ChangeScene(Scenes::Replay); });
}
