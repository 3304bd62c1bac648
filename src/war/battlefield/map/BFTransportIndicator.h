// An arrow that glides along a route, in the colour of the country whose teams travel there.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"
#include "engine/math/vector.h"

#include <functional>

class BFStronghold;
namespace engine {
class MeshView;
}

class BFTransportIndicator : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Battlefield/Transport Indicator";
  using OnIndicateFinished = std::function<void()>;

  std::vector<engine::TexturePtr> indicatorTextures;  // PKU, USH, the player's own
  Ref<engine::MeshView> arrowGO;

  int32_t side = 0;        // the country
  bool isRemoved = false;  // goes once it has arrived

  static Ref<BFTransportIndicator> Create(Object& parent, const BFStronghold& start, const BFStronghold& goal,
                                          int32_t user, bool isSelf, OnIndicateFinished cb);
  void Play();  // once along the route

 private:
  enum class FadeMode { None, FadeIn, FadeOut };

  void Move();
  void fadeOut();
  void _OnUpdateMoveTo();
  void _OnCompleteMoveTo();

  engine::Vec3 startPos, targetPos;
  FadeMode fadeMode = FadeMode::None;
  double expectEndTime = 0;  // game time
  OnIndicateFinished callback;
};
