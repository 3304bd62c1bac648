// In which order the layers of the stage are drawn: backgrounds, models, characters, and all else over them.
#pragma once

#include <algorithm>
#include <string_view>

namespace Novel {

// Models are solid, and drawn at 2000.
inline int queueOf(std::string_view layer, float order) {
  const int first = layer == "background" ? 1000 : layer == "character" ? 2600 : 3300;
  return first + 2 * static_cast<int>(std::clamp(order, -100.0f, 250.0f));
}

}  // namespace Novel
