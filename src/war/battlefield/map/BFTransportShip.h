// A ship that carries a team from one stronghold to another. The map keeps them and uses them again.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"
#include "engine/math/vector.h"

#include <functional>

class EffectEngineBoost;
namespace engine {
class MeshView;
}

class BFTransportShip : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Battlefield/Transport Ship";
  static constexpr int32_t EVENT_MOVE_COMPLETED = 1;
  using ShipEventDelegate = std::function<void(Ref<BFTransportShip>, int32_t eventCode)>;

  std::vector<engine::TexturePtr> skinTextures;       // PKU, USH
  std::vector<engine::TexturePtr> indicatorTextures;  // PKU, USH, the player's own
  Ref<engine::MeshView> Model, Indicator;

  static Ref<BFTransportShip> Create(Object& parent);
  void Init(ShipEventDelegate callback);

  // Sets out, in server seconds; one that is late shows up on its way.
  void Setup(int32_t owner, bool isSelf, engine::Vec3 startPos, engine::Vec3 endPos, int64_t startTime,
             int64_t endTime);
  void Reset();

 private:
  void SetupEngineEffect();
  void OnMoveCompleted();

  Ref<EffectEngineBoost> boost;
  ShipEventDelegate onShipEvent;
};
