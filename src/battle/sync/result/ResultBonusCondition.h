// One of a quest's three goals. A star falls onto it when it is met.
#pragma once

#include "core/prelude.h"

namespace engine {
class Animator;
class Label;
class Picture;
class Sprite;
}  // namespace engine

class ResultBonusCondition : public Component {
 public:
  Ref<engine::Sprite> spriteBG, spriteStar;
  Ref<engine::Label> labelText;
  Ref<engine::Animator> animFallStar;
  Ref<engine::Picture> fallingStar;

  // `last` and `cur` are the quest's reward flag before the battle and after it.
  void Setup(int32_t bType, int32_t bValue, int32_t idx, int32_t last, int32_t cur);
  static bool IsAlreadyCompleted(int32_t idx, int32_t last, int32_t cur);  // for the first time now
  bool wasMet() const { return condStatus; }
  bool isNewlyMet() const { return isNewComplete; }

  void UpdateCompleteDisplay();  // lit
  void SetGoldStar();
  void Show(float delay);  // the star falls

  void OnFallingStarFinished();  // called by its animation

 private:
  Task letStarFall(float delay);

  bool condStatus = false, isNewComplete = false;
};
