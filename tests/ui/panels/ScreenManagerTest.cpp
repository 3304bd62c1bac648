/*
 * Checks how the manager joins the wishes of many layers into one download bar and one loading
 * cover. Progress is reported per layer, with -1 to sign off, and the bar moves in steps towards
 * the mean. The cover tests switch layers on and off and let frames pass, as closing and fading
 * take time.
 */
#include "core/async/HelpDelayer.h"
#include "tests/ui/fixture.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/PanelTipsLoading.h"

namespace {

struct Bar : Component {
  float progress = 0;
  void Show() { object().setActive(true); }
  void Hide() { object().setActive(false); }
  void UpdateProgress(float reached) { progress = reached; }
};
COMPONENT(Bar, Show, Hide, UpdateProgress)

class ScreenManagerTest : public UiTest {
 protected:
  const Ref<ScreenManager> screen = ScreenManager::instance();
  const Ref<Bar> bar = screen->getDownLoading()->add<Bar>();

  void report(float progress, int32_t layer) { screen->UpdateDownloadProgress(progress, layer, true); }
  float afterSteps(int count) {
    frames(count, 0.1f);
    return bar->progress;
  }
  bool isShown() const { return bar->object().isActiveSelf(); }
};

TEST_F(ScreenManagerTest, TheBarGoesTowardsTheMeanOfWhatIsStillLoading) {
  frames(1, 0);
  report(0.5f, 10);
  report(1, 11);
  report(-1, 12);
  // The target is (0.5 + 1) / 2 = 0.75, as layer 12 has signed off; a fifth of it is 0.15.
  EXPECT_NEAR(afterSteps(1), 0.15f, 1e-4f) << "a fifth of the way to 0.75";
  EXPECT_NEAR(afterSteps(60), 0.75f, 1e-3f);
  report(0.1f, 11);
  EXPECT_NEAR(afterSteps(1), 0.75f - 0.45f / 500, 1e-3f) << "it hardly ever falls back";
  report(-1, 10);
  EXPECT_TRUE(isShown());
  report(-1, 11);
  EXPECT_FALSE(isShown());
}

TEST_F(ScreenManagerTest, TheStepsOfAPreparationCompleteFromTheLastOneDown) {
  auto parts = screen->MakePartProgressControl(2);
  EXPECT_TRUE(isShown());
  // One more than the two parts, which must do no harm.
  for (int i = 0; i < 3; ++i) parts.FinishOne();
  report(0.5f, 3);
  parts.FinishAll();
  // Finished parts do not hide the bar; endPartsProgress does.
  EXPECT_TRUE(isShown());
  screen->endPartsProgress();
  EXPECT_FALSE(isShown());
}

TEST_F(ScreenManagerTest, TheCoverStaysWhileAnyLayerAsksForIt) {
  const auto isUp = [&](const auto& panel) { return panel->object().isActiveSelf(); };
  screen->ShowLoading(false, 0);
  EXPECT_TRUE(isUp(screen->getLoading()));
  screen->ShowLoading(true, ScreenManager::Atlas);
  screen->HideLoading(0);
  EXPECT_FALSE(isUp(screen->getLoading()));
  EXPECT_TRUE(isUp(screen->getTipsLoading()));
  screen->HideLoading(ScreenManager::Atlas);
  frames(30);
  EXPECT_FALSE(isUp(screen->getTipsLoading()));

  screen->showLoadingTransation_Tips(0.5f, hear("scene"), true);
  frames(20);
  EXPECT_EQ(taken(), "");
  frames(10);
  EXPECT_EQ(taken(), "scene ");
  EXPECT_TRUE(isUp(screen->getTipsLoading()));
  frames(50);
  EXPECT_FALSE(isUp(screen->getTipsLoading()));
}

TEST_F(ScreenManagerTest, WhatIsAnsweredAtOnceShowsNoSignOfWaiting) {
  const Ref<engine::TweenAlpha> sign = screen->getLoading()->opening;
  // Twice, as the wait has to begin anew: 0.4 s shows nothing, a full second shows the sign.
  for (int answers = 0; answers < 2; ++answers) {
    screen->ShowLoading(false, 0);
    frames(4, 0.1f);
    EXPECT_EQ(sign->value(), 0);
    screen->HideLoading(0);
  }
  screen->ShowLoading(false, 0);
  frames(10, 0.1f);
  EXPECT_EQ(sign->value(), 1);
  screen->HideLoading(0);
}

}  // namespace
