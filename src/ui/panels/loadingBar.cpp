// The bar that tells how far loading is. There are two of it: one in a corner, and one within the full cover.
#include "core/async/HelpDelayer.h"
#include "core/loadProgress.h"
#include "engine/json/Json.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/ScreenManager.h"

#include <algorithm>

namespace {

constexpr float smoothing = 0.1f;       // seconds between two steps of the bar
// Rising from 0 to a target of 0.5, the first steps give 0.1, 0.18 and 0.244. Falling from 0.5 to
// 0.01, the first step takes off only 0.00098.
constexpr float forth = 5, back = 500;  // the share of the way that one step takes: a bar hardly ever falls
// More than 0, since moveBars stands still while the target is 0.
constexpr float begun = 0.01f;

void tell(const Ref<Object>& bar, std::string_view operation, const engine::Json& value = {}) {
  if (bar) bar->send(operation, value);
}

}  // namespace

void ScreenManager::onFirstActive() {
  loadProgress::changed.add(this, [this](float progress, int32_t step, bool downloading) {
    UpdateDownloadProgress(progress, step, downloading);
  });
  HelpDelayer::Instance()->SetTimeInterval_Safe(
      smoothing, this, [this] { moveBars(); }, true);
}

// The bar within the cover while that is active, else the one in the corner. panelTipsLoading must
// be set in both cases.
Ref<Object> ScreenManager::barInUse() const {
  return panelTipsLoading->object().isActiveSelf() ? panelTipsLoading->downLoadBar : panelDownload;
}

void ScreenManager::hideBars() {
  tell(panelDownload, "Hide");
  tell(panelTipsLoading->downLoadBar, "Hide");
}

void ScreenManager::ShowDownload() {
  const Ref<Object> bar = barInUse();
  if (bar != panelDownload) tell(panelDownload, "Hide");
  tell(bar, "Show");
}

void ScreenManager::HideDownload() { tell(panelDownload, "Hide"); }

void ScreenManager::SetDownloadBlocker(bool b) { tell(barInUse(), "SetBlocker", b); }

void ScreenManager::UpdateDownloadProgress(float progress, int32_t layer, bool Downloading) {
  // Layer 0 stands for a progress on its own and is not kept. Other layers stay in the map and
  // count in later calls too.
  if (layer != 0) layerDownloadProgress[layer] = progress;
  ShowDownload();
  tell(barInUse(), "ChangeDownLoadStatus", Downloading);
  float sum = layer == 0 ? progress : 0;
  int32_t count = layer == 0;
  // Layers below 0 are left out of the mean. With three layers at 1, 0.01 and 0.01 it is 1.02 / 3
  // = 0.34.
  for (const auto& [other, reached] : layerDownloadProgress)
    if (reached >= 0) sum += reached, ++count;
  const float mean = std::min(sum / static_cast<float>(std::max(count, 1)), 1.0f);
  // A numbered layer that reports a plain 0 does not hide the bars: that takes layer 0 or a
  // finished layer, and a mean of 0.
  if (mean == 0 && (layer == 0 || progress == loadProgress::finished)) {
    hideBars();
    realProgressTarget = -1;
    nowProgress = 0;
  } else {
    realProgressTarget = mean;
  }
}

void ScreenManager::moveBars() {
  if (realProgressTarget <= 0) return;
  const float way = realProgressTarget - nowProgress;
  nowProgress += way / (way >= 0 ? forth : back);
  tell(panelDownload, "UpdateProgress", nowProgress);
  tell(panelTipsLoading->downLoadBar, "UpdateProgress", nowProgress);
}

// --- the steps of a long preparation ---

void ScreenManager::preParePartsProgress(int32_t partsCnt) {
  for (int32_t part = 1; part <= partsCnt; ++part) UpdateDownloadProgress(begun, part, false);
}

void ScreenManager::endPartsProgress(int32_t partsCnt) {
  for (int32_t part = 1; part <= partsCnt; ++part)
    UpdateDownloadProgress(loadProgress::finished, part, false);
}

void ScreenManager::endPartsProgress() {
  // Forgets unfinished layers too, which would otherwise count in the next mean.
  layerDownloadProgress.clear();
  realProgressTarget = -1;
  nowProgress = 0;
  hideBars();
}

ScreenManager::IntermidProgressControl ScreenManager::MakePartProgressControl(int32_t partsCnt) {
  preParePartsProgress(partsCnt);
  return IntermidProgressControl(partsCnt);
}

void ScreenManager::IntermidProgressControl::FinishOne() {
  // Completes the parts from the highest number down. With icnt at 3, layer 3 gets 1 and icnt
  // becomes 2. At 0 nothing more happens, so layer 0 is not touched.
  if (icnt >= 1) ScreenManager::instance()->UpdateDownloadProgress(1, icnt--, false);
}

void ScreenManager::IntermidProgressControl::FinishAll() const {
  ScreenManager::instance()->endPartsProgress(ocnt);
}
