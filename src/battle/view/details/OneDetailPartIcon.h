// One of a robot's parts on its page. A tap shows what the part is worth.
#pragma once

#include "core/prelude.h"

#include <functional>

struct RobotPartsDSData;

namespace engine {
class Button;
class Picture;
class Sprite;
class Toggle;
}  // namespace engine

class OneDetailPartIcon : public Component {
 public:
  using OnSelected = std::function<void(const RobotPartsDSData& partData, int32_t partLevel)>;

  Ref<engine::Sprite> spriteRareIcon, spriteRareText, spriteLevel, spriteAddition, spritePart;
  Ref<engine::Picture> textureIcon;
  Ref<engine::Toggle> toggleIcon;
  Ref<engine::Button> buttonIcon;

  void Setup(Ptr<RobotPartsDSData> dsData, int32_t lv, OnSelected cb);  // null: there is no part
  void Selected();
  void Deselected();

  void onCreated() override;

 private:
  void IconSelected() const;
  void OnToggleChange(bool isOn);
  void showPicture();

  OnSelected onSelected;
  Ptr<RobotPartsDSData> srcData;
  int32_t partLv = 0;
};
