/*
 * Looks a shader up by name in a fixed table and copies its drawing settings into the material.
 * The table's names are listed by shaderNames, which the renderer walks to make its programs
 * early. Texture, tint, numbers and testsDepth are left alone by a change of shader.
 */
#include "engine/draw/Material.h"

#include "engine/draw/shaders.h"

namespace engine {
namespace {

using Cull = Material::Cull;

struct Shader {
  std::string_view name;
  int queue;
  Blend blend;
  Cull cull;
  bool writesDepth;
  float cutoff;
};

constexpr int opaque = 2000, cutOut = 2450, transparent = 3000, overWidgets = Material::overWidgets;

// Rows that write depth have queues below 2500 and are sorted near to far; the others blend and
// are sorted far to near.
constexpr Shader shaders[] = {
    {"Unlit/Texture", opaque, Blend::none, Cull::back, true, 0},
    {"Unlit/Cutout", cutOut, Blend::none, Cull::back, true, 0.5f},
    {"Unlit/Transparent", transparent, Blend::alpha, Cull::back, false, 0},
    {"Unlit/Additive", transparent, Blend::add, Cull::none, false, 0},
    {"Unlit/Multiply", transparent, Blend::multiply, Cull::none, false, 0},
    {"UI/Pie", overWidgets, Blend::alpha, Cull::none, false, 0},
    {"Sprites/Default", transparent, Blend::alpha, Cull::none, false, 0},
    {"Mobile/Unlit (Supports Lightmap)", opaque, Blend::none, Cull::back, true, 0},
    {"DoubleSided/Mobile/UnlitWithColor", opaque, Blend::none, Cull::none, true, 0},
};

}  // namespace

std::vector<std::string_view> shaderNames() {
  std::vector<std::string_view> names;
  for (const Shader& known : shaders) names.push_back(known.name);
  return names;
}

bool Material::useShader(std::string_view name) {
  for (const Shader& known : shaders) {
    if (known.name != name) continue;
    shader = name;
    queue = known.queue;
    blend = known.blend;
    cull = known.cull;
    writesDepth = known.writesDepth;
    cutoff = known.cutoff;
    return true;
  }
  // Only the name is cleared: queue, blend and the rest keep their former values.
  shader.clear();
  return false;
}

}  // namespace engine
