/*
 * Loads the names of the 32 layers from `layers.json` and translates between names, numbers and
 * masks. Without the file all names stay empty, so each lookup by name gives −1. A number above 31
 * in the file makes `at` throw.
 */
#include "engine/core/layers.h"

#include "engine/core/Engine.h"

namespace engine {
namespace {

struct Layers {
  std::array<std::string, 32> names;
  Layers() {
    if (auto text = Engine::get().resources.text("", "layers.json"))
      for (const auto& [name, number] : Json::parse(*text).members()) names.at(number.as<size_t>()) = name;
  }
};

}  // namespace

int layerNamed(std::string_view name) {
  const auto& names = module<Layers>().names;
  const auto found = std::ranges::find(names, name);
  // Unused layers have empty names, so an empty name would otherwise match the first of them.
  return name.empty() || found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

std::string_view layerName(int layer) {
  const auto& names = module<Layers>().names;
  return layer >= 0 && layer < 32 ? std::string_view(names[static_cast<size_t>(layer)]) : std::string_view();
}

void Setting<LayerMask>::read(LayerMask& field, const Json& json, const Binder&) {
  if (!json.isArray()) {
    field = json.as<uint32_t>();
    return;
  }
  // Starts from no layers; names standing for 1 and 3 give 2 | 8 = 10.
  field = 0;
  for (const Json& name : json.items()) {
    const int layer = layerNamed(name.asText());
    if (layer < 0) throw std::invalid_argument("there is no layer named " + name.asText());
    field.bits |= 1u << layer;
  }
}

}  // namespace engine
