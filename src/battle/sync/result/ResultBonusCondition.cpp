/*
 * Shows one goal, dim or lit, and lets a star fall onto it. Setup leaves it dim even if it was met
 * before; ResultBonusPanel then lights it directly or calls Show. In the latter case the animation
 * calls OnFallingStarFinished when the star lands, and that lights it.
 */
#include "battle/sync/result/ResultBonusCondition.h"

#include "assets/SoundManager.h"
#include "core/Common.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rules/formulas.h"

COMPONENT(ResultBonusCondition, spriteBG, spriteStar, labelText, animFallStar, fallingStar,
          OnFallingStarFinished)

namespace {
constexpr engine::Color NORMAL_COLOR{1, 0.84705883f, 0.41960785f, 1},
    DISABLE_COLOR{0.7490196f, 0.627451f, 0.3529412f, 1};
constexpr const char *NORMAL_BG = "result_button_on", *DISABLE_BG = "result_button_off";
}  // namespace

// Goal 0 asks for bit 1, goal 2 for bit 3. True only if the bit is set in `cur` and still clear in
// `last`, so a goal met earlier does not count again.
bool ResultBonusCondition::IsAlreadyCompleted(int32_t idx, int32_t last, int32_t cur) {
  return Common::IsBitSet(cur, idx + 1) && !Common::IsBitSet(last, idx + 1);
}

void ResultBonusCondition::Setup(int32_t bType, int32_t bValue, int32_t idx, int32_t last, int32_t cur) {
  condStatus = Common::IsBitSet(last, idx + 1);
  isNewComplete = IsAlreadyCompleted(idx, last, cur);
  labelText->text = Common::GetBattleBonusConditionStr(bType, bValue);
  labelText->color = DISABLE_COLOR;
  spriteBG->sprite = DISABLE_BG;
}

void ResultBonusCondition::UpdateCompleteDisplay() {
  spriteBG->sprite = NORMAL_BG;
  labelText->color = NORMAL_COLOR;
  spriteStar->object().setActive(true);
}

// Changes both the falling star and the resting one, so that the colour stays the same when it
// lands.
void ResultBonusCondition::SetGoldStar() {
  fallingStar->texture = engine::loadPicture("Textures/falling_star_gold");
  spriteStar->sprite = "result_star_gold_on";
}

void ResultBonusCondition::Show(float delay) { run(letStarFall(delay)); }

Task ResultBonusCondition::letStarFall(float delay) {
  co_await engine::seconds(delay);
  animFallStar->play("fall");
}

void ResultBonusCondition::OnFallingStarFinished() {
  SoundManager::PlaySE(SoundDefine::SE_FALLING_STAR_FINISHED);
  UpdateCompleteDisplay();
}
