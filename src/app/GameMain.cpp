/*
 * Ties the application controller to the managers around it and carries out the logout. At
 * registration it subscribes to network, scene and publisher events, and hands plain functions to
 * managers that need to ask or call back. A logout runs in two stages: first everything pending is
 * dropped and the stores are emptied at once, then a task waits for the connection and for the
 * scene to settle before it changes scene. The callbacks of logouts gather in one list, which is
 * run on arrival.
 */
#include "app/GameMain.h"

#include "assets/AtlasManager.h"
#include "assets/BundleErrorHandle.h"
#include "assets/SoundManager.h"
#include "core/async/MainThreadRunner.h"
#include "data/persist/CSVManager.h"
#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "device/UrlSchemeManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "device/reminders/JAlarmManager.h"
#include "device/reminders/NotificatonService.h"
#include "device/store/ResponseChangeTMoney.h"
#include "engine/core/Engine.h"
#include "engine/input/deviceEvents.h"
#include "engine/system/Preferences.h"
#include "home/adjutant/TalkData.h"
#include "menu/ratingPrompt.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "rules/LCCDataQueryer.h"
#include "tutorial/TutorialBattleData.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BackButtonTrigger.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/Returning.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/TopMessageBoxQueue.h"
#include "ui/scenes/GameManager.h"
#include "ui/scenes/SceneTrip.h"
#include "ui/scenes/logOut.h"

COMPONENT(GameMain, HandleTMLoginReply, HandleKOVALoginReply, HandleTMPurchaseReply, HandleKOVAPurchaseReply,
          HandleJPPurchaseReply, HandleTMGetInventoryReply, HandleKOVAGetInventoryReply,
          HandleJPGetInventoryReply, HandleTMFacebookShareReply, HandleTMLineShareReply,
          HandleTMiMessageShareReply, HandleDeviceToken, HandleURLSchemeReply)

using engine::Engine;
using Scenes = GameManager::Scenes;

namespace {

constexpr float longestConnecting = 5;  // real seconds that a logout waits for the connection

// All tables come in one bundle, each as a text.
void requestTables(const std::string& category, const std::string& id, const CSVManager::Loaded& loaded) {
  // The reader passed to `loaded` captures the bundle pointer, so tables can be looked up by name
  // from inside the callback. A table "abc" is found at the bundle's path for "abc" plus ".csv".
  // Without a bundle the receiver gets the result code and a null reader, and nothing is unloaded.
  const auto completed = [loaded](const std::string& from, const std::string& name, int32_t result,
                                  const engine::BundlePtr& bundle) {
    if (!bundle) return loaded(result, nullptr);
    loaded(result, [bundle](const std::string& table) {
      return bundle->bytes("tables", bundle->pathOf("tables", table) + ".csv");
    });
    AssetBundleManager::Instance()->UnloadAsset(from, name);
  };
  AssetBundleManager::Instance()->RequestAsset(category, id, completed,
                                               BundleErrorHandleMethod::RETRY_WITH_MSGBOX);
}

BackButtonTrigger::Scene sceneOfBackKey() {
  using Scene = BackButtonTrigger::Scene;
  // Live, synchronous and replayed battles count alike for the back key. Scenes without a case
  // here, such as the preparing or the empty one, fall to `other`.
  switch (GameManager::CurrentScene()) {
    case Scenes::Title:
      return Scene::title;
    case Scenes::Home:
      return Scene::home;
    case Scenes::Battle:
    case Scenes::SyncBattle:
    case Scenes::Replay:
      return Scene::battle;
    case Scenes::Result:
      return Scene::result;
    default:
      return Scene::other;
  }
}

// Some screens of the home scene stand above it, and would stay.
void endTopScreens() {
  for (const auto& part : ScreenManager::instance()->getTopUI()->componentsInChildren<Component>(true))
    if (dynamic_cast<Returning*>(part.get())) part->object().destroy();
}

// Who waits for a logout. A later one that overtakes it tells him, too, or cleared data would never be heard
// of.
std::vector<OwnedAction> arrivals;

void tellArrivals() {
  // The list is emptied before the first action runs. An action that logs out again thus adds to a
  // fresh list, not to the one being walked, and a second call finds nothing left to tell.
  for (const OwnedAction& action : std::exchange(arrivals, {})) action();
}

}  // namespace

void GameMain::Init() {
  // The lambda captures nothing: what it resets is static and would outlive this component, along
  // with the actions held in the list.
  singletons::atEngineEnd([] {
    logining = loginStatus::None;
    arrivals.clear();
  });
  NotificatonService::Instance()->Init();
  LCCDataQueryer::Instance()->Init();
  NetworkManager::errorReplyEvent.add(this, &GameMain::OnErrorReply);
  NetworkManager::PreLoginEvent.add(this, &GameMain::OnPreLogin);
  GameManager::OnScenceChanged.add(this,
                                   [](Scenes from, Scenes to) { ratingPrompt::onSceneChange(from, to); });
  engine::setMultiTouch(false);
  NetworkManager::DisconnectEvent.add(this, &GameMain::DisconnectHandle);
  UrlSchemeManager::LaunchOptionReceiveEvent.add(this, &GameMain::HandleInviteCode);
  ZentraSDKManager::Instance()->Init();
  ZentraSDKManager::onLogin.add(this, &GameMain::SDKLogin);
  ZentraSDKManager::onPurchaseSuccess.add(this, &GameMain::HandleSDKPurchaseReply);
  ResponseChangeTMoney::Instance()->wa();
  TalkData::follow();
  // The readers for the two tutorial tables are registered before the local tables are loaded.
  // Requests for remote tables go through requestTables(), which is hooked in afterwards.
  CSVManager::Instance()
      ->addReader<TutorialData>("newbie_des")
      .addReader<TutorialBattleData>("newbie_battle_des");
  CSVManager::Instance()->loadLocalCsv();
  CSVManager::RequestAsset = &requestTables;
  JAlarmManager::Instance();

  // Through these hooks the back key, the atlases and whoever calls `logOut` reach the
  // controller's knowledge by a plain function.
  BackButtonTrigger::currentScene = &sceneOfBackKey;
  AtlasManager::isInTutorial = [] { return !Lessons::now().isFinished; };
  logOut = &Logout;
}

void GameMain::onFirstActive() { MainThreadRunner::Instance(); }

void GameMain::killApp() { Engine::get().quit(); }

// --- settings ---

void GameMain::SetFrameRate(int32_t frameRate) { Engine::get().clock.frameRate = frameRate; }

// --- logout ---

void GameMain::dropWaits() {
  // Comes first in a logout, while the stores still exist. The preparation task, for one, reads
  // DataManager between its waits and must not wake up after Logout() has destroyed it.
  SceneTrip::end();
  stopPreparing();
  forgetWaits();
  forgetBattles();
  forgetStory();
  BlockerScripts::hideLayeredBlocker(BlockerScripts::CONNECTING);  // of a relogin that comes no more
  NetClient::instance()->forgetFailedMsg();
  BundleErrorHandle::endWaits();
  Asking::endAll();
}

// The stores are gone when this returns, but the scene is not yet changed and `cb` has usually not
// run: that is left to the task started at the end. Callers must put what depends on the new scene
// into `cb`.
void GameMain::Logout(OwnedAction cb, bool noempty) {
  GameMain& game = *instance();
  game.dropWaits();
  TopMessageBoxQueue::Instance()->dropWaiting();
  ScreenManager::instance()->dropWaitingBoxes();
  endTopScreens();
  BlockerScripts::hideBlocker();
  SoundManager::StopSEAll();
  // The member is tested, not Instance(), so that only a manager that exists is destroyed. leave()
  // asks for one again at its end.
  if (TutorialManager::instance) TutorialManager::instance->object().destroyNow();
  CSVManager::Instance()->reset();
  DataManager::instance()->object().destroyNow();
  PostDSManager::UnInstatce();
  ScreenManager::instance()->endPartsProgress();
  // Stopping the earlier task does not lose its callback, which stays in the list. If logout B
  // follows A while A still waits, the list holds A and B, and B's arrival runs both in that
  // order.
  game.leaving.stop();
  arrivals.push_back(std::move(cb));
  game.leaving = game.run(game.leave(&tellArrivals, noempty));
}

// The old screens stand on an empty store by now: the cover keeps the player from them.
Task GameMain::leave(OwnedAction cb, bool noempty) {
  ScreenManager::instance()->ShowLoading(true, ScreenManager::ClearData);
  // Shared, because the network callback may come after this task was stopped or has gone on
  // without it. Whether the attempt succeeded is ignored; that it ended is enough.
  const auto hasTried = std::make_shared<bool>(false);
  NetClient::instance()->Init(true, [hasTried](bool) { *hasTried = true; });
  NetClient::instance()->expectLogin();  // the old screens may still ask for something
  const engine::Clock& clock = Engine::get().clock;
  // A logout begun at real time 100 goes on at 105 at the latest, even if the client never reports
  // back.
  const double latest = clock.realTime() + longestConnecting;
  const auto mayGoOn = [&clock, hasTried, latest] { return *hasTried || clock.realTime() >= latest; };
  co_await engine::until(mayGoOn);
  // A scene change may still be under way. Only when the current scene is also the next one can
  // CurrentScene() be relied on below.
  const auto isSettled = [] { return GameManager::CurrentScene() == GameManager::NextScene(); };
  co_await engine::until(isSettled);
  setStatus(loginStatus::None);
  // On the title no scene change would follow to announce the arrival, so the callback runs here.
  // This holds even when the empty scene was asked for: the client then stays on the title.
  if (GameManager::CurrentScene() == Scenes::Title) {
    ScreenManager::instance()->HideLoading(ScreenManager::ClearData);
    cb();
  } else {
    const Scenes goal = noempty ? Scenes::Title : Scenes::EMPTY;
    // Listens before the change is requested, so that the arrival cannot be missed.
    awaitArrival(goal, std::move(cb));
    GameManager::ChangeScene(goal);
  }
  TutorialManager::Instance();
}

// The old scene may still lead elsewhere: a battle without its data goes home.
void GameMain::awaitArrival(GameManager::Scenes goal, OwnedAction cb) {
  // The listener serves for one change only, so a wrong scene needs a new one. With the title as
  // goal and home reported, it listens again, requests the title once more and leaves the cover
  // up.
  once(GameManager::OnScenceChanged, [this, goal, cb = std::move(cb)](Scenes, Scenes now) {
    if (now != goal) {
      awaitArrival(goal, cb);
      return GameManager::ChangeScene(goal);
    }
    ScreenManager::instance()->HideLoading(ScreenManager::ClearData);
    cb();
  });
}
