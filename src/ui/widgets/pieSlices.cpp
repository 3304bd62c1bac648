/*
 * Does the arithmetic of the pie charts: shares of the sum become running angles, and a tween from
 * 0 to 1 drives the blending of two sets.
 */
#include "ui/widgets/pieSlices.h"

#include "engine/tween/motions.h"

#include <numeric>

namespace pieSlices {

std::vector<float> ends(const std::vector<float>& values) {
  const float sum = std::accumulate(values.begin(), values.end(), 0.0f);
  std::vector<float> degrees;
  float end = 0;
  // Each end adds to the one before: {1, 3} gives 90 and 360. A sum of 0 is replaced by 1, so
  // zeros give ends of 0 instead of dividing by zero.
  for (float value : values) degrees.push_back(end += value / (sum == 0 ? 1 : sum) * 360);
  return degrees;
}

std::vector<float> blend(const std::vector<float>& from, const std::vector<float>& to, float share) {
  // The shorter set counts as filled up with zeros, so added slices grow from nothing and dropped
  // ones shrink to it.
  std::vector<float> values(std::max(from.size(), to.size()));
  for (size_t i = 0; i < values.size(); ++i)
    values[i] = (1 - share) * (i < from.size() ? from[i] : 0) + share * (i < to.size() ? to[i] : 0);
  return values;
}

void move(Component& chart, float seconds, std::function<void(float share)> update) {
  engine::runValue(&chart, 0, 1, {.seconds = seconds, .ease = engine::Ease::sineInOut}, std::move(update));
}

}  // namespace pieSlices
