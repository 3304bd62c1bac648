// The line to type a robot's name in. The edit page takes the name; it reaches the server when the robot is
// saved.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/BaseUIPanel.h"

class RobotNamePanel : public BaseUIPanel<RobotNamePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Robot Name Panel";

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonChange, ButtonClose;
  Ref<engine::TextInput> NmaeInput;

  static Ref<RobotNamePanel> Create(Object& parent, const std::string& name);
  static void HidePanel() { RemovePanel(); }

  void onSettingClick();
  void onCloseClick() { removeThis(); }

  void OninitDo() override;
};
