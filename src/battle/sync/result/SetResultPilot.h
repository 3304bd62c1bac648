// A pilot's row on the page of results: his experience counts up, from level to level.
#pragma once

#include "core/prelude.h"

class LevelBar;
class ResultLevelUpAnim;
namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

class SetResultPilot : public Component {
 public:
  static constexpr float UPDATE_DURATION = 2;

  Ref<engine::Sprite> spriteRareBG, spriteRareText, spriteGrown, spriteReinNum;
  Ref<engine::Picture> textureIcon;
  Ref<engine::Label> labelName, labelLevel, labelExpIncrease, labelNextExp;
  Ref<LevelBar> sliderExp;
  Ref<Object> mvpGO;
  Ref<ResultLevelUpAnim> animLevelUp;

  void Setup(int64_t pilotUID, int32_t origExp, int32_t origLv, int32_t earnExp, bool isMvp);
  void UpdateValue();  // begins to count
  void Reset();        // hides the row

  void onCreated() override;

 private:
  void showLevel();
  void showMissing();

  int32_t earnedExp = 0;
};
