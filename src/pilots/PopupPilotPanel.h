// A pilot's picture over the whole screen, until the player taps it.
//
//   PopupPilotPanel::Create(*host)->setup(pilotID)->onAllFinish = [] { ... };
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "ui/panels/BaseInsCreatable.h"

#include <functional>

class PopupPilotPanel : public BaseInsCreatable<PopupPilotPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Popup Pilot Panel";

  Ref<engine::Picture> Face;
  Ref<engine::Button> fullscreenBtn;
  engine::Vec3 defOffset{0, 0, 0};  // of the picture, from where the pilot's row places it
  bool needLoading = false;         // a cover lies over the screen until it is there

  std::function<void()> onAllFinish;  // the popup has gone by then

  Ref<PopupPilotPanel> setup(int64_t pilotID);
  void onNextClick();
  static void HidePanel();

  void onFirstActive() override;
};
