// Celebrates that a number of the player's has grown: the level of the account, the rank in the arena or the
// grade in the war.
//
//   LevelUpEffect::Playeff(1, rank, LevelUpEffect::STYLE::RANK_UP, [] { ... });  // over home's screens
//
// The result scene has one of its own. The player closes it, once its animation lets him.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

namespace engine {
class Button;
class Label;
class Panel;
class Sprite;
}  // namespace engine

class LevelUpEffect : public OnePerScene<LevelUpEffect> {  // the newest one
 public:
  enum class STYLE : int32_t { LEVEL_UP, RANK_UP, GRADE_UP };
  using OnEffectShown = std::function<void()>;  // it has been closed

  Ref<engine::Button> button;
  Ref<engine::Label> labelLevel, labelAPLimit, labelFriendLimit;
  Ref<engine::Panel> panelContent, panelRank;
  Maybe<engine::Sprite> LevelUPSSprite, LevelUPGSprite, LevelUPBSprite;  // title, its glow, the ground
  Ref<engine::Sprite> RankTex;

  static Ref<LevelUpEffect> Playeff(int32_t origLv, int32_t newLv, STYLE style, OnEffectShown cb);
  static Ref<LevelUpEffect> Create(Object& parent);

  Ref<LevelUpEffect> changeStyle(STYLE style);
  void Show(int32_t origLv, int32_t newLv, OnEffectShown cb);
  void HideEffect();

  // Called by its animation.
  void ShowDetail();
  void EnableExit();

  void onCreated() override;

 private:
  OnEffectShown callback;
};
