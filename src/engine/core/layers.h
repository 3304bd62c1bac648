// The names of the 32 layers that objects stand on and cameras draw, from `content/layers.json`.
#pragma once

#include <string_view>

namespace engine {

int layerNamed(std::string_view name);  // −1 when no layer has that name
std::string_view layerName(int layer);  // empty when it has none

}  // namespace engine
