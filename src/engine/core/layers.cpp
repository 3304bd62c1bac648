#include "engine/core/layers.h"

#include "engine/core/Engine.h"
#include "engine/json/Json.h"

namespace engine {
namespace {

struct Layers {
  std::vector<std::string> names;
  Layers() {
    if (auto text = Engine::get().resources.text("", "layers.json"))
      for (const Json& name : Json::parse(*text).items()) names.push_back(name.asText());
    names.resize(32);
  }
};

}  // namespace

int layerNamed(std::string_view name) {
  const auto& names = module<Layers>().names;
  const auto found = std::ranges::find(names, name);
  return name.empty() || found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

std::string_view layerName(int layer) {
  const auto& names = module<Layers>().names;
  return layer >= 0 && layer < 32 ? std::string_view(names[static_cast<size_t>(layer)]) : std::string_view();
}

}  // namespace engine
