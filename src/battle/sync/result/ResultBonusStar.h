// A star of the result scene: there at once, or with a flourish.
#pragma once

#include "core/prelude.h"

#include <array>

namespace engine {
class Sprite;
class TweenAlpha;
class TweenScale;
class Tweener;
}  // namespace engine

class ResultBonusStar : public Component {
 public:
  Ref<engine::Sprite> spriteStar;
  Ref<engine::TweenAlpha> alphaTweener;
  Ref<engine::TweenScale> scaleTweener;

  void Show();
  void Play(float delay);

  void onCreated() override;

 private:
  std::array<Ref<engine::Tweener>, 2> tweeners() const;
};
