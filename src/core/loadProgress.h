// How far the client's loading steps are. Whoever works reports here; the screen layer shows the mean of the
// steps that still run.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/log.h"

namespace loadProgress {

enum Step : int32_t {
  postDataLoad = 992,
  hashTreeLoad = 993,
  masterDataLoad = 994,
  postDataUpdate = 995,
  hashTreeSave = 996,
  masterDataSave = 997,
  assetBundles = 1000,
};
inline constexpr float finished = -1;

// From 0 to 1, or `finished`; the step; and whether something is being downloaded.
inline engine::Event<float, int32_t, bool> changed;

// A screen that fails to show it does not stop the work.
inline void report(Step step, float progress, bool downloading = false) {
  engine::guarded("the loading progress", [&] { changed(progress, step, downloading); });
}

}  // namespace loadProgress
