// What the guild has in stock, and what the player adds to it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

// Pairs an input, a progress bar and a label for each of three resources, fills them from the
// guild's data, and sends the three inputs together as a single request.
class GuildContainerPanel : public BaseUIPanel<GuildContainerPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/ContainerPanel";

  Ref<engine::Label> TitleCaption, inputCation;
  Ref<engine::TextInput> resourceSInput, resourceCInput, resourceMInput;
  Ref<engine::ProgressBar> resourceSProgressBar, resourceCProgressBar, resourceMProgressBar;
  Ref<engine::Label> resourceSLabel, resourceCLabel, resourceMLabel;
  Ref<engine::Button> confirmButton, ButtonClose;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateResource();
  void onSendClick();
  void onRequestReply(int64_t kind, int64_t result, int64_t contribution);

  // Set waiting by onSendClick and asked by onRequestReply, so that one donation is out at a time.
  Asking donating;
};
