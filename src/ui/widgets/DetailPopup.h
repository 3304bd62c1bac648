// The small box that tells of a skill or status while its icon is held down: icon, name and text. It stands
// above the icon, and within the window.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <string>

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

class DetailPopup {
 public:
  static constexpr int BG_HEIGHT_OFFSET = 72;  // the box is higher than its text by this
  static constexpr float LABEL_CONTENT_Y_OFFSET = 10;

  Ref<engine::Sprite> spriteBG, spriteIconBG, spriteIcon1, spriteIcon2;
  Ref<engine::Label> labelName, labelContent;
  Ref<engine::Panel> panelMain;

 protected:
  virtual ~DetailPopup() = default;
  void showIcon(const std::string& ground, const std::string& icon1, const std::string& icon2);
  void showText(const std::string& text);  // the box follows it
  // `lift`: of the box's foot above that point of the world.
  void place(engine::Vec3 position, float lift);
};
