// How far a download is: a bar, a percentage and a caption, beside a small animation. One stands in the
// corner, another one in the cover of long waits, which shows its own.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"

#include <vector>

class PanelDownload : public Component {
 public:
  std::vector<Ref<engine::TweenPosition>> positionTweeners;  // of the animated elements, one after the other
  std::vector<Ref<engine::TweenAlpha>> alphaTweeners;
  Ref<engine::ProgressBar> sliderProgress;
  Maybe<engine::Label> labelPercent;
  Ref<engine::Sprite> DownloadingSpr;
  Maybe<Object> setBlocker;  // keeps touches from the screens below

  void Show();
  void Hide() { SetActive(false); }
  void SetActive(bool b) { object().setActive(b); }
  void SetBlocker(bool b);
  void UpdateProgress(float progress);          // from 0 to 1
  void ChangeDownLoadStatus(bool downloading);  // or it loads what the device has

  void onCreated() override;
  void onEnabled() override { run(Play()); }

 private:
  Task Play();

  float totalDuration = 0;  // of one round of the animation
};
