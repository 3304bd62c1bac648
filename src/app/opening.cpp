// While the opening plays for a new player, the client gets everything that his first battle needs.
#include "app/GameMain.h"
#include "app/preparationSteps.h"
#include "assets/AssetBundleManager.h"
#include "assets/AtlasManager.h"
#include "core/loadProgress.h"
#include "data/persist/InitBundleData.h"
#include "engine/ui/Button.h"
#include "menu/MenuPanel.h"
#include "story/OpenningScene.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"

using namespace preparationSteps;

// The scene counts from the moment it is the next one, so the answer is already yes while the
// change to it is still under way.
static bool isOpening() {
  constexpr auto opening = GameManager::Scenes::Openning;
  return GameManager::NextScene() == opening || GameManager::CurrentScene() == opening;
}

// Runs twice for a new player: first to load behind the opening, then with ignoreOpening from the
// handler at its end, which leads to goOn. Otherwise goOn runs straight away.
void Preparation::PerpareCompleted(bool ignoreOpening) {
  MenuPanel::AnnoucementShown = false;
  const bool hasOpeningAhead = isOpening() && !ignoreOpening;
  preparing = GameMain::instance()->run(hasOpeningAhead ? PrePareOpenningAssestBundle() : goOn());
  if (hasOpeningAhead) ScreenManager::instance()->HideLoading(0);
}

Task Preparation::PrePareOpenningAssestBundle() {
  report(0.001f);
  const auto parts = std::make_shared<ScreenManager::IntermidProgressControl>(
      ScreenManager::instance()->MakePartProgressControl(9));
  const Step partIsDone = [parts] { parts->FinishOne(); };
  // This returns early when the player has left the opening. The progress is completed all the
  // same, but the handlers that lead on are set only if the opening is still there.
  co_await prepareWhileOpening(partIsDone);
  parts->FinishAll();
  report(loadProgress::finished);
  if (isOpening()) PrePareOpenningAssestBundle_Finish();
}

Task Preparation::prepareWhileOpening(Step partIsDone) {
  co_await PrepareInitalAssestBundle();
  co_await prepareTips();
  if (!isOpening()) co_return;
  co_await PrePerparing(partIsDone);
  // These run strictly one after another, in this order.
  constexpr Task (Preparation::*steps[])() = {
      &Preparation::PerpareTutorialImage, &Preparation::prepareTutorialAtlases,
      &Preparation::PerparingAtlas,       &Preparation::PerpareRobotAnim,
      &Preparation::prepareTips,          &Preparation::PerpareTitleBG};
  for (const auto step : steps) {
    // Asked again before each step, because the scene may have changed during the wait for the one
    // before.
    if (!isOpening()) co_return;
    // Counted before the step runs, so the last step is still loading when its part is reported;
    // FinishAll closes the bar afterwards.
    partIsDone();
    co_await (this->*step)();
  }
}

// Only to the device: the first battle opens them.
Task Preparation::PrepareInitalAssestBundle() {
  // Shared with the callbacks, which may be called long after the loop. With nothing in the list
  // it stays 0 and the wait ends at once.
  const auto due = std::make_shared<size_t>(0);
  for (const auto& [category, name] : InitBundleData::Instance()->GetList()) {
    if (category.empty() || name.empty()) continue;
    // Counted before the request, so that an answer during the call cannot take the unsigned count
    // below zero.
    ++*due;
    AssetBundleManager::Instance()->RequestAsset(
        category, name, [due](auto&&...) { --*due; }, BundleErrorHandleMethod::RETRY_WITH_MSGBOX, false,
        true);
  }
  const auto areAllThere = [due] { return *due == 0; };
  co_await engine::until(areAllThere);
}

Task Preparation::PerpareTutorialImage() { co_await TutorialManager::Instance()->PrepareNewbieImage(); }

Task Preparation::prepareTutorialAtlases() {
  co_await fired(AtlasManager::Instance()->PrepareTUTBeforeHomeSceneNeedAtlas());
}

Task Preparation::prepareTips() {
  // Turns the callback of PrePareTips into something a task can wait for; the copies in both
  // lambdas have to share their state with this one.
  const YieldCallbackWaiter waiter;
  const std::function<void()> start = [waiter] {
    PanelTipsLoading::PrePareTips([waiter] { waiter.setDone(); });
  };
  co_await waiter.yieldWaitCallback(start);
}

// The next end of the animation, or a tap on the button that skips it, leads on.
void Preparation::PrePareOpenningAssestBundle_Finish() {
  OpenningScene::OnInitDo(
      {untilLogout(), [] { OpenningScene::instance->skipButton->object().setActive(true); }});
  OpenningScene::OnLoopTimesChange.add(untilLogout(), [this](bool& isOver) {
    // The result goes back through the reference: the opening is over once the animation has
    // looped at least once.
    isOver = OpenningScene::instance->loopedTimes > 0;
    if (!isOver) return;
    // Taken off before going on, so that a further loop cannot start goOn a second time.
    OpenningScene::OnLoopTimesChange.removeAll(untilLogout());
    PerpareCompleted(true);
  });
}
