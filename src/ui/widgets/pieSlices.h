// What the pie charts share: values as slices, and the way from one set of values to another.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <vector>

namespace pieSlices {

std::vector<float> ends(const std::vector<float>& values);  // where each slice ends, in degrees

// From the values last drawn: each step goes on from the one before, and the last one is exactly `to`.
std::vector<float> blend(const std::vector<float>& from, const std::vector<float>& to, float share);
void move(Component& chart, float seconds, std::function<void(float share)> update);

}  // namespace pieSlices
