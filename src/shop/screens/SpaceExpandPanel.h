// Sells more room for parts or for pilots.
#pragma once

#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

class SpaceExpandPanel : public BaseUIPanel<SpaceExpandPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Expand Panel";
  Ref<engine::Button> BackButton, PartExpandButton, PilotExpandButton;
  Ref<engine::Label> TitleLabel;

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;
};
