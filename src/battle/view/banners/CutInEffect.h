// A pilot's face flashes across the screen before a special attack.
#pragma once

#include "battle/view/banners/Show.h"
#include "core/async/OnePerScene.h"
#include "core/enumerations.h"

#include <string>
#include <vector>

namespace engine {
class Animator;
class Picture;
class Sprite;
}  // namespace engine

class CutInEffect : public OnePerScene<CutInEffect> {
 public:
  using OnEffectFinished = Show::Callback;  // once, on a later frame
  static void ShowEffect(Common::Owner owner, int32_t pilotID, const std::string& cvID,
                         OnEffectFinished callback);

  // Called by its clip.
  void OnAnimCompleted();
  void EnableParticle() {}

  Ref<Object> setTexture;                        // holds the picture and its shadow
  std::vector<Ref<engine::Sprite>> spriteBars;   // in the side's colour
  std::vector<Ref<engine::Sprite>> spriteTexts;  // one for each side
  Ref<engine::Sprite> spriteSpeedLine;
  Ref<engine::Picture> texturePilot, textureShadow;

  void onCreated() override;

 private:
  void SetupEffect(Common::Owner owner, int32_t pilotID, const std::string& cvID);
  void Play();
  void Reset() { object().setActive(false); }

  Ref<engine::Animator> anim;
  std::string voiceID;
  Show show;
};
