// What the level of an account brings.
#pragma once

#include <algorithm>
#include <cstdint>

namespace Common {

constexpr int32_t actionPointsAt(int32_t level) { return 20 + 2 * (level / 2); }  // the most that he can hold
constexpr int32_t friendsAt(int32_t level) { return std::min(50, 10 + 2 * (level / 5)); }

}  // namespace Common
