// The box that names a quest's bonus reward. It can be closed once it has opened.
#pragma once

#include "core/async/OnePerScene.h"

namespace engine {
class Button;
class Label;
class TweenAlpha;
class TweenScale;
}  // namespace engine

class ResultBonusRewardPanel : public OnePerScene<ResultBonusRewardPanel> {
 public:
  Ref<engine::Label> labelRewardName;
  Ref<engine::Button> buttonClose;
  Ref<engine::TweenScale> scaleTweener;
  Ref<engine::TweenAlpha> alphaTweener;

  Task Setup(int32_t rType, int32_t rID, int32_t rCount);
  void Play();
  void OnCloseClick();

  void onCreated() override;
};
