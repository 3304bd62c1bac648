// The menu of the pilots' workshop. While feeding succeeds greatly more often, its button says so.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"

class PilotMenuPart : public Component {
 public:
  Ref<engine::Button> buttonBackward, ButtonUpgrade, ButtonSell, ButtonShow;
  Ref<Object> Adjparent;                 // the assistant stands here
  Ref<engine::Picture> SuccessUpObject;  // the sign of the campaign: three pictures side by side

  void onFirstActive() override;

 private:
  void showCampaign();
};
