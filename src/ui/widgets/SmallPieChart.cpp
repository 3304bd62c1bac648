/*
 * Paints a ring pixel by pixel and shows it as the picture's texture. Values become slice ends in
 * degrees, missing colours are added, and the angle of each pixel in the ring then picks its
 * colour. The colours stay in `ncls`, so a slice keeps its own from one draw to the next. A tween
 * paints again at each step, starting from the values last drawn.
 */
#include "ui/widgets/SmallPieChart.h"

#include "engine/math/Random.h"
#include "ui/widgets/pieSlices.h"

#include <algorithm>
#include <cmath>

COMPONENT(SmallPieChart, pieDraw, dataDiffDegree, softGradiant, OuterRaduis, InnerRaduis, LowQOuterRaduis,
          LowQInnerRaduis, softGradiantDir, ncls, DebugDraw)

using engine::Color;

namespace {

constexpr Color white{1, 1, 1, 1}, clear{0, 0, 0, 0};

// Each channel follows the same curve around the hue circle, shifted by its own sixths. For hue 0
// the factor is 0 for red and 1 for green and blue, so red gets `value` and the others value * (1
// - saturation).
Color fromHue(float hue, float saturation, float value) {
  const auto channel = [&](float shift) {
    const float k = std::fmod(shift + hue * 6, 6.0f);
    return value - value * saturation * std::clamp(std::min(k, 4 - k), 0.0f, 1.0f);
  };
  return {channel(5), channel(3), channel(1), 1};
}

float hueOf(Color color) {
  const float high = std::max({color.r, color.g, color.b}),
              range = high - std::min({color.r, color.g, color.b});
  // A grey has no hue and would divide by zero below; it counts as hue 0.
  if (range == 0) return 0;
  // Adding 6 before the remainder keeps the hue from going negative when blue exceeds green: (1,
  // 0, 0.5) gives 5.5 sixths, about 0.92.
  const float sixths = high == color.r   ? std::fmod((color.g - color.b) / range + 6, 6.0f)
                       : high == color.g ? (color.b - color.r) / range + 2
                                         : (color.r - color.g) / range + 4;
  return sixths / 6;
}

float random(float low, float high) { return engine::Random::presentation().range(low, high); }

Color withHue(float hue) {
  // Drawn in a statement of its own: C++ leaves the order of arguments open, so two draws within
  // one call could swap places.
  const float saturation = random(0.3f, 0.7f);
  return fromHue(hue, saturation, random(0.5f, 1));
}

// Clockwise from the left.
float degreesAt(engine::Vec2 fromCenter) {
  // Negating x puts zero at the left: (-1, 0) gives 0, (0, 1) gives 90, (1, 0) gives 180, and (0,
  // -1) gives -90, which becomes 270.
  const float degrees = std::atan2(fromCenter.y, -fromCenter.x) * 57.29578f;
  return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

// Each hue keeps the band around it free.
Color SmallPieChart::findNextColor(const std::vector<Color>& used) {
  std::vector<float> hues;
  for (const Color& color : used) hues.push_back(hueOf(color));
  std::ranges::sort(hues);
  // The bands together cover at most n / (n + 1) of the range, so some of it stays free however
  // many colours are in use.
  const float band = 0.5f / static_cast<float>(used.size() + 1);
  std::vector<std::pair<float, float>> free;
  float from = 0, length = 0;
  for (float hue : hues) {
    if (from < hue - band) free.emplace_back(from, hue - band);
    from = hue + band;
  }
  if (from < 1) free.emplace_back(from, 1);
  for (const auto& [low, high] : free) length += high - low;
  // One draw over the total free length picks each range in proportion to its width. With hue 0.5
  // in use the band is 0.25, leaving 0 to 0.25 and 0.75 to 1; a draw of 0.3 passes the first range
  // and lands at 0.8.
  float place = random(0, length);
  for (const auto& [low, high] : free) {
    if (place < high - low) return withHue(low + place);
    place -= high - low;
  }
  // Reached when the draw equals the whole length or rounding carries it past the last range.
  return withHue(random(0, 1));
}

Color SmallPieChart::colorAt(float degrees, const std::vector<float>& ends) const {
  // The first end not below the angle belongs to the slice. When all values are zero, all ends are
  // 0 and angles above that find no slice, so the ring stays clear.
  const auto slice = static_cast<size_t>(std::ranges::lower_bound(ends, degrees) - ends.begin());
  if (slice == ends.size()) return clear;
  const Color own = ncls[slice];
  // Each slice gives up half a separator at both ends: with ends 90 and 360 and a width of 2, the
  // second slice runs from 91 to 359.
  const float start = (slice == 0 ? 0 : ends[slice - 1]) + dataDiffDegree / 2,
              end = ends[slice] - dataDiffDegree / 2;
  const bool isLeading = softGradiantDir != SoftDir::ANTICLOCK;
  const float way = isLeading ? degrees - start : end - degrees;
  // The light starts with a fifth of white and fades to the slice's own colour over `softGradiant`
  // degrees. A width of 0 fails the test, so nothing is divided by it.
  if (way > 0 && way <= softGradiant) return mix(mix(white, own, 0.8f), own, way / softGradiant);
  return degrees >= end || degrees <= start ? white : own;
}

void SmallPieChart::DrawPieChart(const std::vector<float>& values, bool lowQ) {
  const float outer = lowQ ? LowQOuterRaduis : OuterRaduis, inner = lowQ ? LowQInnerRaduis : InnerRaduis;
  nValue = values;
  // The colours must reach the number of slices before painting, because colorAt() indexes `ncls`
  // without a check.
  const std::vector<float> ends = pieSlices::ends(values);
  while (ncls.size() < ends.size()) ncls.push_back(findNextColor(ncls));

  const int size = static_cast<int>(2 * outer);
  engine::Image image(size, size);
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      // Half a pixel is added to measure from its middle, which keeps the ring symmetric: with a
      // radius of 90, columns 0 and 179 lie at -89.5 and 89.5.
      const engine::Vec2 way{static_cast<float>(x) + 0.5f - outer, static_cast<float>(y) + 0.5f - outer};
      const float distance = glm::length(way);
      if (distance >= inner && distance <= outer) image.set(x, y, colorAt(degreesAt(way), ends));
    }
  // The texture is made once; later draws only exchange its image.
  if (preText)
    preText->replace(std::move(image));
  else
    preText = engine::Texture::make(std::move(image));
  pieDraw->texture = preText;
  pieDraw->object().setActive(true);
}

void SmallPieChart::TweenMoveTo(float time, std::vector<float> values) {
  pieSlices::move(*this, time, [this, values = std::move(values)](float share) {
    // Only the step at share 1 uses the full-quality radii.
    DrawPieChart(pieSlices::blend(nValue, values, share), share < 1);
  });
}

// --- on show ---

void SmallPieChart::onFirstActive() {
  if (!DebugDraw) return;
  ncls.push_back({43 / 255.0f, 163 / 255.0f, 226 / 255.0f, 1});
  ncls.push_back({192 / 255.0f, 25 / 255.0f, 24 / 255.0f, 1});
}

void SmallPieChart::onStep() {
  if (!DebugDraw) return;
  for (auto [value, step] : {std::pair(&ad, &ada), std::pair(&bd, &bda)}) {
    *value += *step;
    // The sign is set by the side that was passed and not flipped, so a value still outside on the
    // next step keeps heading back.
    if (*value > 1 || *value < 0) *step = std::copysign(*step, *value > 1 ? -1.0f : 1.0f);
  }
  DrawPieChart({ad, bd});
}
