// Letters of one typeface, drawn once for each size into a texture that all fonts share.
//
// Measures are exact fractions of the size, so a text takes the same room on every screen. A letter that the
// typeface lacks comes from another one of the device.
#pragma once

#include "engine/draw/Texture.h"

#include <memory>
#include <string>

namespace engine {

class Font;
using FontPtr = std::shared_ptr<Font>;

class Font {
 public:
  enum class Weight { regular, bold };
  // The game's own, `content/fonts/Regular.ttf` and `Bold.ttf`; without them, one of the device. Measures
  // without drawing where there is no typeface at all.
  static const FontPtr& standard(Weight weight = Weight::regular);
  static FontPtr open(const std::string& file);  // null when it is missing or no typeface
  static FontPtr read(std::string file);         // the same from what the file holds
  ~Font();

  // In parts of the size.
  float ascent() const { return ascent_; }  // from the base line to the top of a line
  float lineHeight() const { return lineHeight_; }
  float advance(char32_t letter);
  float kerning(char32_t left, char32_t right);

  struct Glyph {
    Rect box;  // in pixels, seen from the pen on the base line
    Rect uv;   // empty when there is nothing to draw
  };
  // `outline` is the width of the rim around the letter, in pixels; the letter itself is filled.
  Glyph glyph(char32_t letter, int pixels, float outline = 0);

  // The texture is filled anew when it runs full: a text laid out under another version must be laid out
  // again.
  static const TexturePtr& atlas();
  static uint32_t atlasVersion();

 private:
  struct Faces;
  explicit Font(std::unique_ptr<Faces> faces);

  std::unique_ptr<Faces> faces_;
  float ascent_ = 0.93f, lineHeight_ = 1.17f;
};

}  // namespace engine
