// Announces the skills of one side's leader; of the player's side also those of the helper.
#pragma once

#include "battle/view/banners/Show.h"
#include "core/async/OnePerScene.h"

#include <string>

class BannerFrame;
namespace engine {
class Label;
class Picture;
class Sprite;
class TweenAlpha;
class TweenPosition;
class TweenScale;
}  // namespace engine

// One skill on the banner.
class LeaderSkillLine : public Component {
 public:
  Ref<engine::Label> labelSkill, labelDetail;
  Ref<engine::Sprite> spriteBG, spriteIcon1, spriteIcon2;

  void show(int32_t skillID, bool isEnemy);  // 0: there is none
};

class LeaderSkillEffect : public OnePerScene<LeaderSkillEffect> {
 public:
  static constexpr float DELAY_HIDE_DURATION = 3.5f;  // how long the banner stays

  using OnEffectFinished = Show::Callback;  // once, on a later frame
  static void ShowEffect(int32_t pilotID, int32_t nation, int32_t skillID1, int32_t skillID2,
                         const std::string& cvID, bool isEnemy, bool canPlayCV, OnEffectFinished callback);
  static void HideEffect();  // at once, and nobody is called back

  Ref<BannerFrame> frame;
  Ref<engine::Sprite> spriteLogo, spriteGlow, spritePrimaryHeader;
  Ref<LeaderSkillLine> setPrimarySkill, setSecondarySkill;
  Ref<engine::Picture> texturePilot;
  Ref<Object> setPilot;                                   // the picture's frame of reference
  Ref<engine::TweenPosition> pilotTweener, skillTweener;  // come in from both sides
  Ref<engine::TweenAlpha> logoTweener, glowTweener;       // the logo appears out of a flash
  Ref<engine::TweenScale> contentTweener;

  void onCreated() override;

 private:
  void Reset();
  void SetupEffect(int32_t pilotID, int32_t nation, int32_t skillID1, int32_t skillID2, bool isEnemy);
  Task Play(std::string voiceID);

  Show show;
};
