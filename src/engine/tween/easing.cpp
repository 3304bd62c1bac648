#include "engine/tween/easing.h"

#include <cmath>
#include <iterator>

namespace engine {
namespace {

constexpr float pi = 3.14159265f;

// Falls, and jumps up three times, each time less high.
float bounceOut(float t) {
  constexpr float n = 7.5625f, d = 2.75f;
  auto jump = [&](float middle, float height) { return n * (t - middle / d) * (t - middle / d) + height; };
  if (t < 1 / d) return jump(0, 0);
  if (t < 2 / d) return jump(1.5f, 0.75f);
  if (t < 2.5f / d) return jump(2.25f, 0.9375f);
  return jump(2.625f, 0.984375f);
}

// Each family as its way in; the way out is its mirror image, and in-out is half of each.
float (*const waysIn[])(float) = {
    [](float t) { return 1 - std::cos(t * pi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
    [](float t) {
      return t <= 0 ? 0 : t >= 1 ? 1 : -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * pi / 3);
    },
    [](float t) { return 1 - bounceOut(1 - t); },
};

}  // namespace

float ease(Ease curve, float t) {
  if (curve == Ease::linear) return t;
  const int index = static_cast<int>(curve) - 1;
  if (index / 3 >= std::ssize(waysIn)) return t;  // a template may name any number
  const auto in = waysIn[index / 3];
  switch (index % 3) {
    case 0:
      return in(t);
    case 1:
      return 1 - in(1 - t);
    default:
      return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
  }
}

}  // namespace engine
