// The cover of long waits: it hides the scene, and shows a tip with the picture of a pilot, another one every
// 15 seconds.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"
#include "engine/ui/widgetTweens.h"
#include "ui/panels/LoadingText.h"

#include <functional>

struct HelpTipsDS;
struct PilotDSData;

class PanelTipsLoading : public Component {
 public:
  using Action = std::function<void()>;

  Ref<engine::Label> labelLoading, hintsLabel;
  Ref<engine::Picture> charTexture;
  Ref<engine::TweenAlpha> alphaTweenR, alphaTweenL, alphaTweenC;
  Maybe<Object> downLoadBar;

  void Show();
  void KeepShow();  // asked for again while it is up
  void Hide();

  // Fetches the pictures of all tips, so that none comes late.
  static void PrePareTips(Action onFinish);

  static bool canPrePare();  // the first lessons stand on little data

  void onCreated() override;
  void onFirstActive() override;
  void onStep() override;

 private:
  void resetFading();
  void onFaded();
  void showNextTip();
  void showPicture(const HelpTipsDS* tip);

  LoadingText text;
  static inline std::vector<Ptr<HelpTipsDS>> suffedList;  // in the order shown
  size_t nowHintsPos = 0;
  int64_t ShowTimeID = 0;  // what belongs to an earlier `Show` does nothing
};
