// A small robot that stands for some teams in a stronghold.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"

namespace engine {
class MeshView;
}

class BFFightingUnit : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Battlefield/BF Fighting Unit";

  std::vector<engine::TexturePtr> skinTextures, indicatorTextures;  // PKU, USH
  Ref<engine::MeshView> rendererUnit, rendererIndicator;

  void Setup(int32_t owner);
};
