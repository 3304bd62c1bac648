/*
 * Runs the page of drops as a chain in which each tween's end starts the next step: the mask, then
 * the three bars, then header, skip button and icons. A timed wait or a press on skip leads to
 * OnRewardsShown, which swaps the skip button for confirm, and confirming hands control back
 * through the callback. Setup has to be done before Show, since it sets rewardCount, fills the
 * icons and fixes where the bars travel to. Disabling the page rewinds its tweens and hides its
 * parts for the next opening.
 */
#include "battle/sync/result/ResultRewardPanel.h"

#include "assets/SoundManager.h"
#include "battle/sync/result/ResultRewardIcon.h"
#include "core/async/HelpDelayer.h"
#include "data/store/BattleResultInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/widgetTweens.h"

#include <cmath>

COMPONENT(ResultRewardPanel, setHeader, band, spriteMask, spriteTopBar, spriteBottomBar, spriteMainBar,
          gridReward, buttonConfirm, buttonSkip)

namespace {

constexpr float iconStep = 0.1f, rest = 0.7f;
// The band stands on the lower edge and is as high as its rows of icons need. The template shifts it to the
// left, so that it ends where the page beside it begins.
constexpr float lowerEdge = -308, aroundIcons = 128;

engine::Tweener& tween(const Ref<engine::Widget>& widget) { return *widget->component<engine::Tweener>(); }

}  // namespace

void ResultRewardPanel::onCreated() {
  OnePerScene::onCreated();
  const int width = static_cast<int>(std::lround(engine::UiRoot::sizeAbove(object()).x + 20));
  for (const auto& bar : {spriteTopBar, spriteBottomBar, spriteMainBar}) bar->width = width;
  ExpandRewardIcons(MAX_REWARD_ICON);
  tween(spriteMask).finished.add(this, &ResultRewardPanel::OnMaskTweenCompleted);
  tween(spriteMainBar).finished.add(this, &ResultRewardPanel::OnMainBarTweenCompleted);
  buttonSkip->clicked.add(this, &ResultRewardPanel::OnSkipClick);
  buttonConfirm->clicked.add(this, &ResultRewardPanel::OnConfirmClick);
  rewind();
  object().setActive(false);
}

// The list grows but does not shrink: icons beyond the current drops are kept and hidden by Setup.
void ResultRewardPanel::ExpandRewardIcons(size_t size) {
  while (icons.size() < size) icons.push_back(ResultRewardIcon::Create(gridReward->object()));
  gridReward->place();
}

void ResultRewardPanel::rewind() {
  for (const auto& part : {spriteMask, spriteTopBar, spriteBottomBar, spriteMainBar}) {
    tween(part).setEnabled(false);
    tween(part).setFactor(0);
  }
  // The bars stay undrawn until the mask has opened; OnMaskTweenCompleted enables them again.
  for (const auto& bar : {spriteTopBar, spriteBottomBar, spriteMainBar}) bar->setEnabled(false);
  setHeader->setActive(false);
  buttonConfirm->object().setActive(false);
  buttonSkip->object().setActive(false);
}

Task ResultRewardPanel::Setup(Ptr<BattleResultInfo> result) {
  rewardCount = result->dropItemList.size();
  ExpandRewardIcons(rewardCount);
  makeRoom();
  // The pictures are fetched one after the other, so the whole wait is the sum of the single ones.
  for (size_t i = 0; i < icons.size(); ++i) {
    if (i < rewardCount)
      co_await icons[i]->Setup(result->dropItemList[i]);
    else
      icons[i]->Reset();
  }
}

void ResultRewardPanel::makeRoom() {
  const size_t perLine = static_cast<size_t>(gridReward->perLine);
  // Rounds up to whole lines, and an empty list still takes one: with 5 per line, 7 drops give (7
  // + 4) / 5 = 2.
  const float lines = static_cast<float>((std::max<size_t>(rewardCount, 1) + perLine - 1) / perLine);
  const float height = aroundIcons + lines * gridReward->cellHeight;
  // The band is placed by its middle, so half its height is added to keep the lower edge fixed.
  // Two lines of 100 make it 328 high, with its middle at -308 + 164 = -144.
  band->setLocalPosition({band->localPosition().x, lowerEdge + height / 2, 0});
  spriteMainBar->height = static_cast<int>(height);
  spriteTopBar->component<engine::TweenPosition>()->to = {0, height / 2, 0};
  spriteBottomBar->component<engine::TweenPosition>()->to = {0, -height / 2, 0};
}

// --- opening ---

void ResultRewardPanel::Show(OnFinished cb) {
  callback = std::move(cb);
  object().setActive(true);
  tween(spriteMask).restart(true);
}

void ResultRewardPanel::OnMaskTweenCompleted() {
  SoundManager::PlaySE(SoundDefine::SE_SHOW_INTERFACE);
  for (const auto& bar : {spriteTopBar, spriteBottomBar, spriteMainBar}) {
    bar->setEnabled(true);
    tween(bar).restart(true);
  }
}

void ResultRewardPanel::OnMainBarTweenCompleted() {
  setHeader->setActive(true);
  buttonSkip->object().setActive(true);
  ShowRewards();
}

void ResultRewardPanel::ShowRewards() {
  for (size_t i = 0; i < rewardCount; ++i) icons[i]->Show(static_cast<float>(i + 1) * iconStep);
  revealing = run(awaitRewards());
}

Task ResultRewardPanel::awaitRewards() {
  // Lasts until the final icon's delay is over: with 3 drops they start at 0.1, 0.2 and 0.3
  // seconds, and the wait ends at 0.3.
  co_await engine::seconds(static_cast<float>(rewardCount) * iconStep);
  OnRewardsShown();
}

void ResultRewardPanel::OnRewardsShown() {
  // After a skip the wait is still running and would come here a second time.
  revealing.stop();
  buttonSkip->object().setActive(false);
  buttonConfirm->object().setActive(true);
  HelpDelayer::Instance()->SafeDelayDo(this, rest, [this] { canClose = true; });
}

// --- the player's answers ---

void ResultRewardPanel::OnSkipClick() {
  for (size_t i = 0; i < rewardCount; ++i) icons[i]->Show();
  OnRewardsShown();
}

void ResultRewardPanel::OnConfirmClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  // Until the delay begun in OnRewardsShown has set canClose, a press makes its sound and nothing
  // more.
  if (!canClose) return;
  object().setActive(false);
  // Taken out before the call, so it runs once, and a callback that shows the page again does not
  // lose the new one.
  if (const OnFinished finished = std::exchange(callback, nullptr)) finished();
}
