// What one sees of a battle's land, with its light baked in once for each map.
//
// The flat tops carry the shadows, so their light goes into a texture; all else is small enough for light at
// its corners. The meshes are pieces of the land, so that those out of sight need not be drawn; one texture
// serves them all.
#pragma once

#include "battle/flow/land/landShapes.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"

class LandGround {
 public:
  explicit LandGround(const Land& land);

  std::vector<engine::MeshPtr> meshes;
  engine::TexturePtr texture;

 private:
  struct Top : TileTop {
    int grain, piece;         // texels along it
    int column = 0, row = 0;  // of its first texel
  };
  int pieceOf(int x, int y) const;
  engine::Shape everything() const;
  int placeTops();  // the height of the texture
  void bakeTop(engine::Image& image, const Top& top, const LandLight& light,
               const LandLight::Rays& rays) const;
  engine::MeshPtr join(int piece, engine::Vec2 textureSize, const LandLight& light,
                       const LandLight::Rays& rays) const;

  Land land_;
  std::vector<Top> tops_;
  std::vector<engine::Shape> smalls_;  // one for each piece
  std::vector<engine::Flame> flames_;
};
