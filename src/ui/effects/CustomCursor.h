// A sprite as a soft body: a grid whose points follow a central point and a ring of others around it, the
// nearer the more. The first point of the ring can be pulled outwards.
//
// The points stand on objects of their own beside the cursor, and whatever moves one of them moves the grid.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Atlas.h"
#include "engine/view/RigidBody.h"

#include <vector>

class CustomCursor : public Component {
 public:
  struct ReferencePoint {
    engine::Vec3 InitialOffset{0, 0, 0};  // from the central point, as it stands
    Ref<engine::RigidBody> Body3D{};
    // Ties it to the central point. Without a spring it exerts no force.
    struct Joint {
      Ref<engine::RigidBody> connectedBody{};
      engine::Vec3 connectedAnchor{0, 0, 0};
      float spring = 0, damper = 0, minDistance = 0, maxDistance = 0;
    } joint{};
    bool IsDummy() const { return !Body3D; }
  };

  engine::AtlasPtr atlas;
  std::string m_Sprite;
  engine::Vec2 m_SpriteScale{1, 1}, m_SoftBodyScale{1, 1};
  float m_SoftBodyRotation = 0;                     // degrees
  int32_t m_RadiusPoints = 8;                       // on the ring
  int32_t m_VertexDensity = 20;                     // of the grid, along the shorter side
  float m_SphereRadius = 1.4f;                      // puts the ring at (1 − 2 × this) times half the width
  float m_DistanceExponent = 8;                     // how fast a point's pull fades
  float m_Mass = 1, m_Drag = 0, m_AngularDrag = 0;  // of the points

  void Init();
  void Scale(float ratio) { object().setLocalScale({ratio, ratio, ratio}); }
  void Reset();
  void Stretch(float distance);

  const std::vector<ReferencePoint>& ReferencePoints() const {
    return points;
  }  // the central one is the first
  const ReferencePoint& CentralPoint() const { return points.at(0); }
  const std::vector<engine::Vec3>& vertices() const { return shown; }

  void onStep() override;
  void onDestroyed() override;

 private:
  void buildGrid(const engine::Atlas::Piece& piece, engine::Vec2 size);
  void addPoints(float radius);
  void addPoint(engine::Vec2 place);
  void weigh();
  void UpdateMesh();

  std::vector<engine::Vec3> rest, shown;
  std::vector<ReferencePoint> points;
  std::vector<engine::Vec3> offsets;  // of the points, as they are shown
  std::vector<float> weights;         // of each point, for each vertex
  Ref<Object> parentOfPoints;
  engine::Vec3 stretchPoint{0, 0, 0};  // where the one that is pulled rests
};
