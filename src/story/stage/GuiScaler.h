// Fits a text that was laid out for a screen of 1280 × 720 to the player's screen. Labels on our canvas need
// none; it is for a stage that counts in pixels.
#pragma once

#include "engine/ui/Label.h"

namespace Novel {

class GuiScaler {
 public:
  explicit GuiScaler(engine::Ref<engine::Label> guiText);  // as large, and there, on a screen of that size

  void fontResize();        // to the screen as it is now; nothing for a text that is gone
  void fontResizeButton();  // the same for one that must be there

  float fixWidth = 1280, fixHeight = 720;  // the other way round for an upright screen
  float corTall = 1, corWide = 1;          // corrections for upright screens and for others
  float ratio = 1;                         // percent

 private:
  engine::Ref<engine::Label> guiText;
  float fixFontSize = 0;
  engine::Vec2 pix;
};

}  // namespace Novel
