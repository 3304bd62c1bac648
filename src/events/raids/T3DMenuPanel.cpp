/*
 * Slides the raids' banner in while a chapter of type LV runs, and out when none does.
 * setupBanner() decides this at the first activation, on ShowPanel() and every 3 seconds while the
 * panel is active. The static calls go through instance, so they do nothing before the first
 * activation has set it.
 */
#include "events/raids/T3DMenuPanel.h"

#include "core/async/HelpDelayer.h"
#include "engine/ui/Button.h"
#include "rules/StrongEnemyCommon.h"
#include "ui/panels/HelpTweener.h"

COMPONENT(T3DMenuPanel, EventBanner, RaidButton)

constexpr float bannerRefreshTime = 3;  // seconds

void T3DMenuPanel::onFirstActive() {
  instance = this;
  if (const auto button = EventBanner->object().existing<engine::Button>())
    button->clicked.add(this, [this] {
      if (RaidButton && RaidButton->isActive()) RaidButton->component<engine::Button>()->click();
    });
  setupBanner();
  HelpDelayer::Instance()->SetTimeInterval_Safe(bannerRefreshTime, this, [this] {
    if (object().isActive()) setupBanner();
  });
}

void T3DMenuPanel::ShowPanel() {
  if (!instance) return;
  instance->object().setActive(true);
  instance->setupBanner();
}

void T3DMenuPanel::HidePanel() {
  if (instance) instance->object().setActive(false);
}

void T3DMenuPanel::followButton() {
  Object& place = *EventBanner->object().parent();
  if (RaidButton && place.position() != RaidButton->position()) place.setPosition(RaidButton->position());
}

void T3DMenuPanel::setupBanner() {
  Object& banner = EventBanner->object();
  followButton();
  const auto tweener = banner.parent()->component<HelpTweener>();
  const bool isShown = banner.isActiveSelf();
  if (!StrongEnemyCommon::GetRunningEventChapterDS(StrongEnemyCommon::LV).empty()) {
    // Without this return, each check would play the entrance again.
    if (isShown) return;
    banner.setActive(true);
    // The banner stays active until its exit has ended, so a check in between must not start the
    // exit anew.
    tweener->PlayStartTween(true);
  } else if (isShown && !tweener->isSomeTweenTweening()) {
    // The panel may be gone by the time the exit ends, hence the reference that is tested first.
    tweener->PlayFinishTween([this, panel = Ref<T3DMenuPanel>(this)] {
      if (panel) EventBanner->object().setActive(false);
    });
  }
}
