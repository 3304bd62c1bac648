// A sprite as a soft body: a grid whose points follow a ring of reference points, the nearer the more. One
// point of the ring can be pulled outwards.
//
// The others rest where they were built and move along with the cursor.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Atlas.h"

#include <vector>

class CustomCursor : public Component {
 public:
  engine::AtlasPtr atlas;
  std::string m_Sprite;
  engine::Vec2 m_SpriteScale{1, 1}, m_SoftBodyScale{1, 1};
  float m_SoftBodyRotation = 0;  // degrees
  int32_t m_RadiusPoints = 8;    // on the ring
  int32_t m_VertexDensity = 20;  // of the grid, along the shorter side
  float m_SphereRadius = 1.4f;   // puts the ring at (1 − 2 × this) times half the width
  float m_DistanceExponent = 8;  // how fast a point's pull fades

  void Init();
  void Scale(float ratio) { object().setLocalScale({ratio, ratio, ratio}); }
  void Reset() { pull({0, 0}); }
  void Stretch(float distance);

  const std::vector<engine::Vec3>& vertices() const { return shown; }

 private:
  void buildGrid(const engine::Atlas::Piece& piece, engine::Vec2 size);
  void weigh(engine::Vec2 size);
  void pull(engine::Vec2 offset);

  std::vector<engine::Vec3> rest, shown;
  std::vector<float> weights;  // of the point that is pulled, for each vertex
  engine::Vec2 stretchPoint{0, 0};
};
