// Where a new player says how others shall call him. The server alone judges the name: once it has taken one,
// the next step of the tutorial leads on.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"

class PanelTutorialChangeName : public OnePerScene<PanelTutorialChangeName> {
 public:
  Ref<engine::Button> buttonConfirm, buttonClose;
  Ref<engine::TextInput> inputName;
  Ref<engine::Label> tipsLabel;

  static Ref<PanelTutorialChangeName> Create(Object& parent);
  void Show();
  void Hide();

  void onCreated() override;

 private:
  void confirm();
  void close();

  Asking asking;
};
