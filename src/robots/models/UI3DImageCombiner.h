// Keeps the small pictures that stand in a battle's space in one texture: shadows, marks over units and
// targets. Whatever shows one of them shares one material.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/draw/Material.h"
#include "engine/draw/pack.h"

#include <string>
#include <vector>

class UI3DImageCombiner : public OnePerScene<UI3DImageCombiner> {
 public:
  std::vector<engine::TexturePtr> images;  // known by the last part of their names

  // Dresses a quad of its own mesh, whose first two points and last two are opposite edges. Without that
  // picture, or without a combiner in the scene, the quad stays as it is.
  static void ApplyImage(Object& tgt, const std::string& imageName);
  void ApplyImageToTarget(Object& tgt, const std::string& imageName);

  void onCreated() override;  // not later: quads are dressed before its first frame

 private:
  engine::MaterialPtr sharedMat;
  engine::PackedImages atlas;
};
