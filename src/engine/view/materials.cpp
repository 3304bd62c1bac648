/*
 * Turns JSON into a material and back. Reading starts from a fresh Material and changes only what
 * the JSON names, apart from the shader, which has a default of its own. Writing uses the same
 * keys and leaves out the texture when there is none.
 */
#include "engine/view/materials.h"

#include "engine/ui/Atlas.h"

namespace engine {
namespace {

// Takes items 0 and 1 of an array, the form in which describe writes offset and scale.
Vec2 readPair(const Json& json) { return {json[size_t{0}].asFloat(), json[size_t{1}].asFloat()}; }

}  // namespace

MaterialPtr readMaterial(const Json& json) {
  auto material = std::make_shared<Material>();
  material->useShader(json.get("shader", "Unlit/Texture"));
  // Read after useShader, so the fallback is the queue that the material has once its shader is
  // set.
  material->queue = json.get("queue", material->queue);
  if (const Json* texture = json.find("texture")) material->texture = loadPicture(texture->asText());
  if (const Json* color = json.find("color")) Setting<Color>::read(material->color, *color);
  if (const Json* offset = json.find("offset")) material->textureOffset = readPair(*offset);
  if (const Json* scale = json.find("scale")) material->textureScale = readPair(*scale);
  return material;
}

Json describe(const Material& material) {
  const auto& [r, g, b, a] = material.color;
  const Vec2 offset = material.textureOffset, scale = material.textureScale;
  Json json = Json::object({{"shader", material.shader},
                            {"queue", material.queue},
                            {"color", Json::array({r, g, b, a})},
                            {"offset", Json::array({offset.x, offset.y})},
                            {"scale", Json::array({scale.x, scale.y})}});
  if (material.texture) json.set("texture", material.texture->name);
  return json;
}

}  // namespace engine
