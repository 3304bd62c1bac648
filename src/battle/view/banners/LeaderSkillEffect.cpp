/*
 * Plays the banner that announces a leader's skills. ShowEffect clears what an earlier show left,
 * registers the callback, fills in pictures, colours and start positions, and hands Play to the
 * frame for the timed part: slide in, voice, wait, close. Meanwhile the handler that onCreated
 * puts on the glow brings in the logo. ShowEffect needs a living instance, while HideEffect does
 * nothing without one.
 */
#include "battle/view/banners/LeaderSkillEffect.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "assets/VoiceDefine.h"
#include "assets/VoiceManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/view/banners/BannerFrame.h"
#include "battle/view/pilotPicture.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"
#include "ui/widgets/skillSign.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"

COMPONENT(LeaderSkillLine, labelSkill, labelDetail, spriteBG, spriteIcon1, spriteIcon2)
COMPONENT(LeaderSkillEffect, frame, spriteLogo, spriteGlow, spritePrimaryHeader, setPrimarySkill,
          setSecondarySkill, texturePilot, setPilot, pilotTweener, skillTweener, logoTweener, glowTweener,
          contentTweener)

using engine::Vec3;

void LeaderSkillLine::show(int32_t skillID, bool isEnemy) {
  const auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID);
  // An ID without a row hides the whole line, so the texts of an earlier skill can't stay in view.
  object().setActive(row != nullptr);
  if (!row) return;
  labelSkill->text = row->Name;
  labelDetail->text = row->Description;
  showSign({spriteBG, spriteIcon1, spriteIcon2}, isEnemy ? Common::SKILL_ICON_ENEMY : Common::SKILL_ICON_SELF,
           row->IconID, row->IconID2);
}

void LeaderSkillEffect::onCreated() {
  OnePerScene::onCreated();
  glowTweener->finished.add(this, [this] {
    // The glow also finishes after its own way back. Without this check that second end would
    // start the logo and the reverse again.
    if (glowTweener->direction() < 0) return;
    logoTweener->playForward();
    glowTweener->playReverse();
  });
  Reset();
}

void LeaderSkillEffect::Reset() {
  for (const auto& tween : {logoTweener, glowTweener}) tween->setFactor(0);
  frame->Reset();
}

void LeaderSkillEffect::ShowEffect(int32_t pilotID, int32_t nation, int32_t skillID1, int32_t skillID2,
                                   const std::string& cvID, bool isEnemy, bool canPlayCV,
                                   OnEffectFinished callback) {
  instance->Reset();
  instance->show.begin(std::move(callback));
  instance->SetupEffect(pilotID, nation, skillID1, skillID2, isEnemy);
  instance->frame->open();
  instance->contentTweener->restart(true);
  // An empty voice ID stands for silence: Play gets one when the caller forbids the voice or gives
  // no cvID.
  instance->frame->run(
      instance->Play(canPlayCV && !cvID.empty() ? cvID + VoiceDefine::VOICE_SUFFIX_LEADER : ""));
}

void LeaderSkillEffect::HideEffect() {
  if (instance) instance->Reset();
}

void LeaderSkillEffect::SetupEffect(int32_t pilotID, int32_t nation, int32_t skillID1, int32_t skillID2,
                                    bool isEnemy) {
  constexpr engine::Color playerColor{0.3372549f, 0.67058825f, 1, 1}, friendColor{0, 1, 0.5019608f, 1},
      enemyColor{1, 0, 0, 1};
  // An enemy is red whatever its skills. On the player's side the first skill decides: with
  // skillID1 = 0 the banner is green even if skillID2 is set.
  const engine::Color color = isEnemy ? enemyColor : skillID1 != 0 ? playerColor : friendColor;
  for (const auto& sprite : {frame->spriteTopBar, frame->spriteBottomBar, spriteLogo, spritePrimaryHeader})
    sprite->color = color;
  // Nation 0 borrows sign 3, which gives "tactics_command_logo03" and "tactics_03_glow".
  const int32_t sign = nation == 0 ? 3 : nation;
  spriteLogo->sprite = engine::formatText("tactics_command_logo{0:00}", sign);
  spriteGlow->sprite = engine::formatText("tactics_{0:00}_glow", sign);

  // Alone, each stands in the middle.
  const bool areBoth = skillID1 != 0 && skillID2 != 0;
  setPrimarySkill->object().setLocalPosition({0, areBoth ? 80 : 20, 0});
  setSecondarySkill->object().setLocalPosition({45, areBoth ? -60 : 20, 0});
  setPrimarySkill->show(skillID1, isEnemy);
  setSecondarySkill->show(skillID2, isEnemy);

  showPilotPicture(*texturePilot, *setPilot,
                   DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilotID));

  // The enemy's comes from the other side.
  const float side = isEnemy ? 1 : -1;
  pilotTweener->to = {298 * side, 0, 0};
  skillTweener->to = {isEnemy ? -690 : 0, 0, 0};
  // Picture and text start 2000 beyond their places, on opposite sides. For the player the picture
  // goes from -2298 to -298 and the text from 2000 to 0; for an enemy it is 2298 to 298 and -2690
  // to -690.
  pilotTweener->from = pilotTweener->to + Vec3(2000 * side, 0, 0);
  skillTweener->from = skillTweener->to - Vec3(2000 * side, 0, 0);
  for (const auto& tween : {pilotTweener, skillTweener}) {
    // Both wait at their new start until Play sends them forward, once the bar is open.
    tween->setEnabled(false);
    tween->setFactor(0);
  }
}

Task LeaderSkillEffect::Play(std::string voiceID) {
  co_await engine::seconds(0.3f);  // the bar is open
  glowTweener->restart(true);
  SoundManager::PlaySE(SoundDefine::SE_LEADER_SKILL, false);
  pilotTweener->playForward();
  skillTweener->playForward();
  if (const auto clip = voiceID.empty() ? nullptr : BattleResourceManager::GetPilotCV(voiceID))
    VoiceManager::PlayVoice(clip, true);
  co_await engine::seconds(DELAY_HIDE_DURATION);
  frame->close();
  frame->maskTweener->playReverse();
  contentTweener->playReverse();
  co_await engine::seconds(frame->closingTime());
  // Reset comes before end, because the callback may begin the next show at once and a later Reset
  // would wipe it.
  Reset();
  show.end();
}
