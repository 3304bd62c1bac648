/*
 * Shows the progress of a download and repeats a row of staggered tweens. onCreated sets their
 * delays and the length of a round, which Play, started by onEnabled, waits out between restarts.
 */
#include "ui/panels/PanelDownload.h"

#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/ScreenManager.h"

COMPONENT(PanelDownload, positionTweeners, alphaTweeners, sliderProgress, labelPercent, DownloadingSpr,
          setBlocker, Show, Hide, SetBlocker, UpdateProgress, ChangeDownLoadStatus)

// Here and not in its first frame: in the closed cover that comes only once the panel is to be seen.
void PanelDownload::onCreated() {
  constexpr float step = 0.2f, rest = 1.5f;
  const auto arrange = [](auto& tweeners) {
    for (size_t k = 0; k < tweeners.size(); ++k) {
      tweeners[k]->duration = step;
      tweeners[k]->delay = static_cast<float>(k) * step;
    }
  };
  arrange(positionTweeners);
  arrange(alphaTweeners);
  // Each element starts 0.2 seconds after the one before; five take 5 * 0.2 + 1.5 = 2.5 seconds a
  // round, the last 1.5 at rest.
  totalDuration = static_cast<float>(positionTweeners.size()) * step + rest;
  Hide();
}

void PanelDownload::Show() {
  const Ref<PanelTipsLoading> cover = ScreenManager::instance()->getTipsLoading();
  // While the cover is up, only a panel inside it may show; the one in the corner stays as it is.
  if (cover && cover->object().isActive() && !object().isWithin(cover->object())) return;
  // Only a panel that was off starts at 0, so a repeated Show keeps the progress reached.
  if (!object().isActiveSelf()) UpdateProgress(0);
  SetActive(true);
  SetBlocker(true);
}

void PanelDownload::SetBlocker(bool b) {
  if (setBlocker) setBlocker->setActive(b);
}

void PanelDownload::UpdateProgress(float progress) {
  sliderProgress->value = progress;
  if (labelPercent) labelPercent->text = std::to_string(std::lrint(progress * 100)) + "%";
}

void PanelDownload::ChangeDownLoadStatus(bool downloading) {
  DownloadingSpr->sprite = downloading ? "downloading_text" : "loading_text";
}

// Round after round, until the panel is hidden.
Task PanelDownload::Play() {
  for (;;) {
    for (auto& tween : positionTweeners) tween->restart(true);
    for (auto& tween : alphaTweeners) tween->restart(true);
    co_await engine::seconds(totalDuration);
  }
}
