// A small sign that flies up and fades when a level has been gained.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

namespace engine {
class TweenAlpha;
class TweenPosition;
}  // namespace engine

class ResultLevelUpAnim : public Component {
 public:
  static constexpr float duration = 0.5f;

  engine::Vec3 fromPos{0}, toPos{0};

  void Play();  // from the start, also while it flies

  void onCreated() override;

 private:
  Ref<engine::TweenPosition> flight;
  Ref<engine::TweenAlpha> fading;
};
