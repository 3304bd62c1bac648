// How a surface is drawn: its texture, its tint, and what it does to the picture behind it. Shared by
// surfaces that look alike.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/draw/View.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

struct Material {
  // Sets blend, cull, depth and queue as a shader of that name has them. An unknown name leaves the material
  // without a shader, and then nothing is drawn with it.
  bool useShader(std::string_view name);

  std::string name;
  std::string shader = "Unlit/Texture";
  TexturePtr texture;
  Vec2 textureOffset{0, 0}, textureScale{1, 1};
  Color color;

  // Materials are drawn in the order of their queues: from 2500 on from far to near, so that one shows
  // through the other, below that from near to far. From `overWidgets` on they cover the widgets, too.
  int queue = 2000;
  static constexpr int overWidgets = 4000;
  Blend blend = Blend::none;
  enum class Cull { none, back, front } cull = Cull::back;
  bool writesDepth = true, testsDepth = true;
  float cutoff = 0;  // pixels with less alpha are left out

  // What a shader asks for by name. "UI/Pie" draws a disc whose first slice ends at "_D1P" degrees, clockwise
  // from the top: the left half of the texture is the picture of that slice, the right half that of the rest.
  std::map<std::string, float, std::less<>> numbers;
};
using MaterialPtr = std::shared_ptr<Material>;

}  // namespace engine
