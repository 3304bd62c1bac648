// Colours that models share.
#pragma once

#include "engine/math/vector.h"

#include <cstdint>

// Red stands in bits 16 to 23, green in 8 to 15, blue in the lowest eight: hex(0xFF8000) gives {1,
// 0.502, 0, 1}.
constexpr engine::Color hex(uint32_t rgb) {
  const auto part = [&](int shift) { return static_cast<float>(rgb >> shift & 255) / 255; };
  return {part(16), part(8), part(0), 1};
}

inline constexpr engine::Color dark = hex(0x2B3038), sole = hex(0x404854), mid = hex(0x565F6B),
                               gunmetal = hex(0x383E49), steel = hex(0xC9D6E2), ember = hex(0xF2A33A);
