/*
 * Turns the words and colour codes of scripts into engine values, and colours back into text.
 * Unknown words fall back to a default without a report, while a colour that is too short is
 * reported and becomes white.
 */
#include "story/stage/keywords.h"

#include "engine/core/enumerators.h"
#include "story/NovelManager.h"

#include <array>

namespace Novel {
namespace {

constexpr std::string_view digits = "0123456789ABCDEF";

float digit(char c) {
  const size_t value = digits.find(c);
  return value == std::string_view::npos ? -1 : static_cast<float>(value);
}

}  // namespace

engine::Color ColorX::HexToRGB(const std::string& text) {
  std::string bare = text;
  std::erase(bare, '#');
  // The length counts without "#". Digits after the sixth are ignored.
  if (bare.size() < 6) {
    NovelManager::instance().showError("「" + text + "」は色ではありません");
    return {1, 1, 1, 1};
  }
  // Two digits make one channel: in "FF8000", FF gives (16 * 15 + 15) / 255 = 1, and 80 gives 128
  // / 255, about 0.5.
  const auto channel = [&](size_t at) { return (16 * digit(bare[at]) + digit(bare[at + 1])) / 255; };
  return {channel(0), channel(2), channel(4), 1};
}

std::string ColorX::RGBToHex(const engine::Color& color) {
  std::string text;
  for (const float channel : {color.r, color.g, color.b}) {
    const float value = channel * 255;
    text += digits[static_cast<size_t>(std::clamp(std::floor(value / 16), 0.0f, 15.0f))];
    text += digits[static_cast<size_t>(std::lrint(std::max(0.0f, value))) % 16];
  }
  return text;
}

engine::Pivot anchorNamed(const std::string& word) {
  // The order must match engine::Pivot, because the index found is cast to it: "MiddleCenter" is
  // at 4.
  static constexpr std::array names{"UpperLeft",   "UpperCenter", "UpperRight",  "MiddleLeft", "MiddleCenter",
                                    "MiddleRight", "LowerLeft",   "LowerCenter", "LowerRight"};
  const auto found = std::ranges::find(names, word);
  return found == names.end() ? engine::Pivot::center : static_cast<engine::Pivot>(found - names.begin());
}

engine::Label::Align textAlignment(const std::string& word) {
  using Align = engine::Label::Align;
  return word == "Left" ? Align::left : word == "Right" ? Align::right : Align::center;
}

engine::Ease easeNamed(const std::string& word) {
  return engine::enumerator<engine::Ease>(word).value_or(engine::Ease::linear);
}

}  // namespace Novel
