// The collection's menu: parts, stories, weapons, pilots and items. Each entry opens its catalogue.
#pragma once

#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

class CollectionPanel : public BaseUIPanel<CollectionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/Collection Panel";

  Ref<engine::Button> PartButton, StoryButton, WeaponButton, PilotButton, ItemButton, BackButton;
  Ref<engine::Label> captionLabel;

  static void RemovePanel();
  static void HidePanelM() { RemovePanel(); }

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void open(const std::function<void(Object& host)>& catalogue);
};
