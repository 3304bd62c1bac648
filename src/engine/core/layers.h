// The 32 layers that objects stand on and cameras draw, with their names from `content/layers.json`.
#pragma once

#include "engine/core/Setting.h"

#include <cstdint>
#include <string_view>

namespace engine {

int layerNamed(std::string_view name);  // −1 when no layer has that name
std::string_view layerName(int layer);  // empty when it has none

// A set of layers, one bit for each. In templates: ["UI", "TopUI"], or the number.
struct LayerMask {
  uint32_t bits = ~0u;

  constexpr LayerMask(uint32_t bits = ~0u) : bits(bits) {}
  constexpr operator uint32_t() const { return bits; }
  constexpr bool has(int layer) const { return bits >> layer & 1; }
};

template <>
struct Setting<LayerMask> {
  static void read(LayerMask& field, const Json& json, const Binder&);
  static void repoint(LayerMask&, const Remap&) {}
};

}  // namespace engine
