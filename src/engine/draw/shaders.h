// The ways in which materials can be drawn, by the names that `Material::useShader` knows.
#pragma once

#include <string_view>
#include <vector>

namespace engine {

std::vector<std::string_view> shaderNames();

// Compiles them before they are needed, or the first shot of a battle would hold it up. Tells how many were
// not ready. Without a graphics card there are none.
int warmUpShaders();

}  // namespace engine
