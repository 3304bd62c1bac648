#include "tutorial/TutorialManager.h"

#include "assets/SoundManager.h"
#include "battle/flow/BattleRequests.h"
#include "battle/sync/BattleRecordManager.h"
#include "core/Debug.h"
#include "core/async/YieldCallbackWaiter.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"
#include "net/NetworkManager.h"
#include "rewards/banners/EventBannerManager.h"
#include "robots/rules/AutoAssembly.h"
#include "tutorial/PanelBattleTutorial.h"
#include "tutorial/PanelTutorialChangeName.h"
#include "tutorial/TutorialBattleStep.h"
#include "tutorial/TutorialStep.h"
#include "ui/lists/SortingSaver.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "ui/scenes/SceneTrip.h"
#include "wire/master/home.h"
#include "wire/player/account.h"

#include <algorithm>

COMPONENT(TutorialManager)

using Scenes = GameManager::Scenes;

namespace {

constexpr const char* none = "0";  // in the place of a picture
constexpr int32_t firstOfTour = 3, lastOfTour = 8;

bool isBattle(int32_t step) { return step == 1 || step == 2; }

int32_t stepCount() { return static_cast<int32_t>(DataManager::instance()->GetNewbieDSList().size()); }

// The tour explains screens as a new player finds them.
void forgetHabits() {
  SortingSaver::ClearAllSortPrefer();
  AutoAssembly::removeAllSave();
  engine::preferences().remove("LastTeam");
}

}  // namespace

// --- following the server ---

void TutorialManager::onRegistered() {
  given = this;
  isFinished = false;  // until the server says so
  DataManager::AccountDataUdatedEvent.add(this, &TutorialManager::follow);
  DataManager::dsDataCompletedEvent.add(this, [this](int64_t) { follow(); });
  NetworkManager::startQuestReplyEvent.add(this, &TutorialManager::onBattleStarted);
  NetworkManager::errorReplyEvent.add(this, [this](int64_t code, const std::string&) { onRefused(code); });
  GameManager::OnScenceChanged.add(this, [this](Scenes, Scenes now) {
    // Nobody guides a player whose battle could not be ended.
    if (now == Scenes::Home && !isFinished && isBattle(curStep)) UpdateTutorial();
  });
  follow();
}

void TutorialManager::onDestroyed() {
  Reset();
  if (given == this) given = nullptr;
  Registered::onDestroyed();
}

// The steps are rows of the master data: before those are up to date, nobody knows where they end. There may
// be fewer than he has done.
void TutorialManager::follow() {
  const auto store = DataManager::instance();
  const auto account = store->accountData();
  if (!store->DataPatched() || !account) return;
  if (std::exchange(isChecking, false) && account->newbieStep == curStep)
    return NetworkManager::NewbieStepFinished();
  if (root)
    SetTutorialStep(account->newbieStep);
  else
    Init(account->newbieStep);
}

void TutorialManager::take(int32_t step) {
  curStep = step;
  isFinished = step >= stepCount();
  if (!isFinished) forgetHabits();
}

void TutorialManager::Init(int32_t step) {
  take(step);
  root = engine::Engine::get().templates.instantiate("prefabs/Tutorial/TutorialUIRoot (2D)");
  root->rename("TutorialUIRoot");
  root->surviveSceneChange();
  Object& camera = *root->find("Camera");
  viewer = PanelBattleTutorial::Create(camera);
  Object& home = *camera.find("Panel/Tutorial");
  Object& battle = *camera.find("Panel/Tutorial Battle Step");
  if (isFinished) {
    home.destroyNow();
    battle.destroyNow();
    return;
  }
  HomeTutorialPanel = home.component<TutorialStep>();
  battleTutorial = battle.component<TutorialBattleStep>();
  HomeTutorialPanel->Hide();
  battleTutorial->Hide();
  changeNamePanel = PanelTutorialChangeName::Create(camera);
  for (const auto& row : DataManager::instance()->GetNewbieDSList()) PrepareNewbieImage(row->helpPic);
}

void TutorialManager::SetTutorialStep(int32_t step) {
  if (step == curStep) return;
  report.answered();
  if (step <= lastDone) tellServer();
  // Who has left is in a battle of his own by now, and nothing may call him out of it.
  if (isFinished) return void(curStep = step);
  if (curStep == 0 && step == 1)
    engine::guarded("UserCreateReport", [] {
      ZentraSDKManager::Instance()->UserCreateReport(DataManager::instance()->accountData()->nickName);
    });
  take(step);
  UpdateTutorial();
}

void TutorialManager::Reset() {
  if (root) root->destroy();
  root = nullptr;
}

// --- where a step is played ---

void TutorialManager::UpdateTutorial() {
  if (!root) return;
  curData = DataManager::instance()->GetNewbieDSList().first(&NewbieDS::stepID, curStep);
  helpPIDs = GetHelpPicList(curData ? std::string(curData->helpPic) : "");
  leading.stop();
  if (isFinished)
    leading = run(preGotoHomeScenceAction(&TutorialManager::ExitTutorial));
  else if (curStep >= firstOfTour && curStep <= lastOfTour)
    leading = run(preGotoHomeScenceAction(&TutorialManager::showTour));
  else if (isBattle(curStep))
    StartBattleTutorial();
  else if (curStep == 0)
    enterName();
  else
    leading = run(preGotoHomeScenceAction(&TutorialManager::ExitTutorial));
}

void TutorialManager::enterName() {
  ScreenManager::instance()->ShowLoading(true, 0);
  GameManager::ChangeScene(Scenes::Tutorial);
  changeNamePanel->Show();
  HomeTutorialPanel->Hide();
  battleTutorial->Hide();
}

// A logout ends the way, as it ends the manager.
Task TutorialManager::preGotoHomeScenceAction(void (TutorialManager::*then)()) {
  if (changeNamePanel) changeNamePanel->Hide();
  if (battleTutorial) battleTutorial->Hide();
  if (GameManager::CurrentScene() != Scenes::Home) {
    ScreenManager::instance()->ShowLoading(true, 0);
    auto progress = ScreenManager::instance()->MakePartProgressControl(1);
    co_await SoundManager::Instance()->Init();
    co_await PrepareNewbieImage();  // on a device where he has not played before
    Debug::Log("PrePareOpenningAssestBundle:PrepareAllActiveEventBanner");
    progress.FinishOne();
    const YieldCallbackWaiter banners;
    const std::function<void()> prepare = [banners] {
      EventBannerManager::PrepareAllActiveEventBanner([banners] { banners.setDone(); });
    };
    co_await banners.yieldWaitCallback(prepare);
    progress.FinishAll();
    GameManager::ChangeScene(Scenes::Home);
  }
  (this->*then)();
}

void TutorialManager::showTour() {
  HomeTutorialPanel->Show();
  HomeTutorialPanel->setup();
}

// The next battle has the scene of the one before, and nobody goes from a scene to itself. Home is on the way
// of whoever has just arrived there.
void TutorialManager::StartBattleTutorial() {
  BattleRecordManager::Instance()->RecordClear();
  isStarting = true;
  if (!curData) return onBattleStarted(-1);
  changeNamePanel->Hide();
  HomeTutorialPanel->Hide();
  ScreenManager::instance()->ShowLoading(true, 0);
  if (GameManager::CurrentScene() == Scenes::EMPTY) return startBattle();
  SceneTrip::begin({.through = {Scenes::Home, Scenes::EMPTY}, .empty = [] {
                      SceneTrip::end();
                      if (instance) instance->startBattle();
                    }});
  GameManager::ChangeScene(Scenes::EMPTY);
}

void TutorialManager::startBattle() {
  constexpr int32_t firstTeam = 1, nobody = 0;
  BattleRequests::StartQuest(curData->questID, firstTeam, nobody);
  battleTutorial->Show(curStep - 1);
  run(PrepareNewbieImage());  // it shows some, also on a device that has not seen the opening
}

// Without his battle he would stay in an empty scene.
void TutorialManager::onBattleStarted(int64_t code) {
  if (std::exchange(isStarting, false) && code != 0) leaveForHome();
}

// Nor does anything lead on from a battle that is over, if the server does not count it.
void TutorialManager::onRefused(int64_t code) {
  if (isBattle(curStep) && report.isDue()) return leaveForHome();
  onBattleStarted(code);
}

void TutorialManager::leaveForHome() {
  ExitTutorial();
  GameManager::ChangeScene(Scenes::Home);
}

// The tour may be ahead of the server, which then has more to hear, or behind it, after a chapter that began
// anew. What it hears twice it counts twice.
void TutorialManager::StepFinished(int32_t step) {
  lastDone = std::max(lastDone, step);
  if (curStep <= lastDone && !report.isDue()) tellServer();
}

// It counts each report. So before one is repeated, the account shows whether it was heard.
void TutorialManager::tellServer() {
  report.ask([this, isNew = true]() mutable {
    if (std::exchange(isNew, false)) return NetworkManager::NewbieStepFinished();
    isChecking = true;
    NetworkManager::RefreshAccount();
  });
}

void TutorialManager::ExitTutorial() {
  isFinished = true;
  Debug::Log("ExitTutorial");
  if (!root) return;
  for (const auto& panel : root->find("Camera")->children()) panel->setActive(false);
}

// --- the battle's script ---

bool TutorialManager::IsBattleTutorialFinished() const {
  return isFinished || !battleTutorial || battleTutorial->IsFinished();
}

void TutorialManager::ShowBattleTutorial() {
  if (!IsBattleTutorialFinished()) battleTutorial->NextStep();
}

int32_t TutorialManager::aiTargetNode() const { return battleTutorial ? battleTutorial->aiTargetNode : -1; }

// --- pictures that explain ---

void TutorialManager::ShowBattleTutorial(std::function<void()> callback) {
  std::vector<engine::TexturePtr> pictures;
  for (const std::string& name : helpPIDs)
    if (const auto picture = GetNewbieImage(name)) pictures.push_back(picture);
  if (viewer && !pictures.empty()) return viewer->Show(pictures, std::move(callback));
  callback();
}

void TutorialManager::ShowBattleTutorial(const std::vector<engine::TexturePtr>& pictures) {
  if (viewer && !pictures.empty()) viewer->Show(pictures, nullptr);
}

void TutorialManager::ShowBattleTutorial(const std::vector<std::string>& names) {
  if (viewer && !names.empty()) viewer->Show(names, nullptr);
}

engine::TexturePtr TutorialManager::GetNewbieImage(const std::string& name) const {
  const auto found = newbieImages.find(name);
  return found == newbieImages.end() ? nullptr : found->second;
}

void TutorialManager::PrepareNewbieImage(const std::string& helpPic) {
  for (const std::string& name : GetHelpPicList(helpPic))
    if (name != none && !name.empty() && !newbieImages.contains(name) &&
        std::ranges::find(prepareList, name) == prepareList.end())
      prepareList.push_back(name);
}

Task TutorialManager::PrepareNewbieImage() {
  if (prepareList.empty()) co_return;
  const auto screen = ScreenManager::instance();
  const auto report = [screen](float progress) {
    screen->UpdateDownloadProgress(progress, ScreenManager::Tut, true);
  };
  screen->ShowDownload();
  const auto total = static_cast<float>(prepareList.size());
  while (!prepareList.empty()) {
    const std::string name = prepareList.front();
    report(1 - static_cast<float>(prepareList.size()) / total);
    const YieldCallbackWaiter waiter;
    const auto file = std::make_shared<std::string>();
    const std::function<void()> fetch = [name, file, waiter] {
      EventBannerManager::initNewbieBannerPic(name, [file, waiter](const std::string& path) {
        *file = path;
        EventBannerManager::prepareTexture(path, [waiter] { waiter.setDone(); });
      });
    };
    co_await waiter.yieldWaitCallback(fetch);
    if (const auto picture = EventBannerManager::getTexture(*file)) newbieImages[name] = picture;
    std::erase(prepareList, name);
  }
  screen->HideDownload();
  report(-1);
}
