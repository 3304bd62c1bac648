// The name out of one of the tables in core/sprites.h; empty, so that nothing is seen, for a number without
// one.
#pragma once

#include "core/sprites.h"

#include <cstdint>
#include <string>

template <size_t N>
std::string spriteName(const std::array<const char*, N>& names, int32_t number) {
  return number >= 0 && static_cast<size_t>(number) < N ? names[static_cast<size_t>(number)] : "";
}
