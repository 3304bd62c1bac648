// The words and colours that scripts write for places and texts.
#pragma once

#include "engine/math/vector.h"
#include "engine/tween/easing.h"
#include "engine/ui/Label.h"

#include <string>

namespace Novel {

struct ColorX {
  // "FF8000", with or without "#". Digits are upper-case: any other counts −1.
  static engine::Color HexToRGB(const std::string& text);
  static std::string RGBToHex(const engine::Color& color);
};

// "LowerLeft", "MiddleCenter", "UpperRight" and so on; the centre for any other word.
engine::Pivot anchorNamed(const std::string& word);

engine::Label::Align textAlignment(const std::string& word);  // "Left", "Right", and the centre for any other

engine::Ease easeNamed(const std::string& word);  // linear for one that is unknown

}  // namespace Novel
