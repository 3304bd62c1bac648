/*
 * Dresses the cut-in for a side and a pilot, plays its clip with sound and voice, and tells the
 * caller when it is over. ShowEffect hides what was there, stores the callback, sets up the look
 * and starts the clip. The clip's last call, OnAnimCompleted, ends the show and hides the object
 * again. The scene's instance must exist before ShowEffect is called.
 */
#include "battle/view/banners/CutInEffect.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "assets/VoiceDefine.h"
#include "assets/VoiceManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/view/pilotPicture.h"
#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "wire/master/pilots.h"

COMPONENT(CutInEffect, setTexture, spriteBars, spriteTexts, spriteSpeedLine, texturePilot, textureShadow,
          OnAnimCompleted, EnableParticle)

namespace {

using Common::Owner;
constexpr engine::Color selfShadow{178 / 255.0f, 1, 249 / 255.0f, 132 / 255.0f},
    enemyShadow{1, 178 / 255.0f, 178 / 255.0f, 132 / 255.0f};

// Holds references, so it may only be filled with colours that outlive it, such as the constants
// above.
struct Look {
  const engine::Color &bars, &shadow;
  const char *speedLine, *text;
};
// Enemies and their friends share the red look. The player's friends get green bars but the
// player's shadow, and any other owner falls through to the player's blue.
Look lookOf(Owner owner) {
  if (owner == Owner::Enemy || owner == Owner::EnemyFriend)
    return {Common::ENEMY_COLOR, enemyShadow, "cutin_speedline_red_bg", "text_red"};
  if (owner == Owner::Friend)
    return {Common::FRIEND_COLOR, selfShadow, "cutin_speedline_green_bg", "text_green"};
  return {Common::PLAYER_COLOR, selfShadow, "cutin_speedline_bg", "text_blue"};
}

}  // namespace

// The fight waits for the clip's call, so it comes without a clip, too.
void CutInEffect::onCreated() {
  OnePerScene::onCreated();
  anim = GetOrAddComponent<engine::Animator>(*this);
  // The call at 1.2 s falls on the end of the 1.2 s clip and names the method, so renaming
  // OnAnimCompleted means changing this string and the COMPONENT list, too.
  anim->setClip("cutin",
                engine::Clip::load("battle/cutin", {.length = 1.2f, .calls = {{1.2f, "OnAnimCompleted"}}}));
  Reset();
}

void CutInEffect::ShowEffect(Owner owner, int32_t pilotID, const std::string& cvID,
                             OnEffectFinished callback) {
  instance->Reset();
  instance->show.begin(std::move(callback));
  instance->SetupEffect(owner, pilotID, cvID);
  instance->Play();
}

void CutInEffect::SetupEffect(Owner owner, int32_t pilotID, const std::string& cvID) {
  const Look look = lookOf(owner);
  for (const auto& bar : spriteBars) bar->color = look.bars;
  for (const auto& text : spriteTexts) text->sprite = look.text;
  spriteSpeedLine->sprite = look.speedLine;
  showPilotPicture(*texturePilot, *setTexture,
                   DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilotID), true);
  // Must follow showPilotPicture: the shadow reuses the texture of the pilot's picture, tinted and
  // half transparent.
  setPortrait(*textureShadow, texturePilot->texture);
  textureShadow->color = look.shadow;
  // Without a cvID the suffix is left off as well, so that Play sees an empty voiceID and skips
  // the voice. Otherwise the last pilot's voice would remain.
  voiceID = cvID.empty() ? "" : cvID + VoiceDefine::VOICE_SUFFIX_ULTIMATE;
}

void CutInEffect::Play() {
  // Reset left the object inactive, so it is woken before its animator is asked to play.
  object().setActive(true);
  anim->play("cutin");
  SoundManager::PlaySE(SoundDefine::SE_CUTIN, false);
  if (const auto clip = voiceID.empty() ? nullptr : BattleResourceManager::GetPilotCV(voiceID))
    VoiceManager::PlayVoice(clip, false);
}

void CutInEffect::OnAnimCompleted() {
  if (show.end()) Reset();
}
