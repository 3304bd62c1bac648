// Texts laid out as quads: wrapped, aligned, fitted into a box, coloured within by codes, with outline or
// shadow.
//
// A code `[RRGGBB]` colours what follows, up to the `[-]` that takes it back; codes nest. Works without a
// graphics card.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Font.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct TextStyle {
  FontPtr font;        // null: the standard font
  float size = 20;     // of the letters
  Vec2 spacing{0, 0};  // added between letters and between lines
  enum class Align { left, center, right, justified } align = Align::left;

  Vec2 room{0, 0};   // lines break at its width; 0 leaves a side open
  int maxLines = 0;  // 0: any number
  enum class Fit {
    none,    // runs over the room's height
    clamp,   // lines and words without room are left out
    shrink,  // letters get smaller until all have room
  } fit = Fit::none;

  bool colorCodes = true;  // off for what players have written
  Color color;
  bool hasGradient = false;  // from top to bottom of each line, over the colour
  Color gradientTop, gradientBottom;
  enum class Effect { none, shadow, outline } effect = Effect::none;
  Color effectColor{0, 0, 0, 1};
  Vec2 effectDistance{1, 1};

  float pixelsPerUnit = 1;  // how sharp the letters are to be drawn
};

struct TextBlock {
  Vec2 size;                       // what the lines take up
  float fontSize = 0;              // smaller than asked for when shrunk
  std::vector<std::string> lines;  // as shown, without codes
  std::vector<Quad> quads;  // from the room's upper left corner, so y is negative; painted with Font::atlas()
  uint32_t atlasVersion = 0;
};

TextBlock layOut(std::string_view text, const TextStyle& style);
Vec2 measure(std::string_view text, const TextStyle& style);
std::string withoutColorCodes(std::string_view text);

}  // namespace engine
