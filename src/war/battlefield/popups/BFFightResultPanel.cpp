/*
 * Fills the result of one fight into a hidden panel and plays it through once. `Show` resets what
 * the last run left, fills both sides and starts the mask; the animation then calls `ShowContent`
 * for voice and sound, and `HideResult` at its end. That starts the fade of `tweenPanel`, whose
 * end leads to `close`, where the panel is hidden and the callback given to `Show` is run. A tap
 * goes through `skip` and joins the same way out.
 */
#include "war/battlefield/popups/BFFightResultPanel.h"

#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/view/pilotPicture.h"
#include "data/store/DataManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"
#include "rules/ArenaCommon.h"
#include "ui/effects/AnimateCommon.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "war/battlefield/BattlefieldCommon.h"
#include "war/battlefield/bar/nationLook.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/pilots.h"
#include "wire/player/account.h"

COMPONENT(BFFightResultPanel, tweenMask, tweenPanel, tweenLose, animator, FullScreenBtn, spriteLeftBG,
          spriteRightBG, spriteLeftBar, spriteRightBar, spriteCountry, setWin, setLose, labelCountry,
          setAttackerTexture, setDefenderTexture, textureAttacker, textureDefender, labelAttackerName,
          labelAttackerWinNum, labelDefenderName, labelDefenderWinNum, spriteAttackerRank, spriteDefenderRank,
          ShowContent, HideResult)

namespace {

constexpr const char* animation = "stronghold_attacker";

// Null when the list has no such pilot; `showSides` then passes on no picture and leaves the voice
// empty.
Ptr<PilotDSData> pilotOf(int32_t id) {
  return DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, id);
}

// One that the scene did not prepare is asked for, and seen in the results to come.
engine::TexturePtr pictureOf(const PilotDSData& pilot) {
  if (auto prepared = BattleResourceManager::GetPilotImage(pilot.ID)) return prepared;
  const auto images = ImageManager::Instance();
  if (images->IsPilotImageCached(pilot.ID)) return images->GetPilotImage(pilot.ID);
  images->PerparePilotImage(pilot.ID, pilot.PinName, [](const engine::TexturePtr&) {});
  ScreenManager::instance()->SetDownloadBlocker(false);  // the war goes on meanwhile
  return nullptr;
}

}  // namespace

void BFFightResultPanel::onCreated() {
  OnePerScene::onCreated();
  tweenPanel->finished.add(this, &BFFightResultPanel::close);
  FullScreenBtn->clicked.add(this, &BFFightResultPanel::skip);
  paintSides();
  object().setActive(false);
}

// The player stands on the left.
void BFFightResultPanel::paintSides() const {
  // Painted once, at creation, so the player's nation must be known by then. The right side names
  // its colours in the opposite order: whichever argument is chosen, red on the left goes with
  // blue on the right.
  spriteCountry->sprite = nationLook("Team_Red_logo", "Team_Blue_logo");
  spriteLeftBG->sprite = nationLook("Team_Red_colourBG_2", "Team_Blue_colourBG");
  spriteRightBG->sprite = nationLook("Team_Blue_colourBG_2", "Team_Red_colourBG");
  spriteLeftBar->sprite = nationLook("red_l_bar", "blue_l_bar");
  spriteRightBar->sprite = nationLook("blue_r_bar", "red_r_bar");
}

void BFFightResultPanel::Show(bool isWin, int32_t pointAdded, const Ptr<StrongholdSingleBattleReport>& report,
                              OnFinished cb) {
  object().setActive(false);
  skiping = false;
  // The last run left `tweenPanel` at its faded end, so both tweens go back to their start and
  // stay still until they are played. The casts give the two different tween types a common one,
  // without which the braced list would not compile.
  for (engine::Tweener* tween :
       {static_cast<engine::Tweener*>(tweenPanel.get()), static_cast<engine::Tweener*>(tweenLose.get())}) {
    tween->setFactor(0);
    tween->setEnabled(false);
  }
  callback = std::move(cb);
  // Must be set before `showSides`, which chooses the pilot's line by it.
  isBattleWin = isWin;
  setWin->setActive(isWin);
  setLose->setActive(!isWin);
  labelCountry->text = std::to_string(pointAdded);
  object().setActive(true);
  showSides(*report);
  tweenMask->restart(true);
  isShowing = true;
}

void BFFightResultPanel::showSides(const StrongholdSingleBattleReport& report) {
  // The report's attacker is taken as the player's own side. That is why the left grade below
  // comes from his account, while the right one comes from the report.
  const auto own = pilotOf(report.attackerPilotIndex), other = pilotOf(report.defenderPilotIndex);
  placePortrait(*textureAttacker, *setAttackerTexture, own, own ? pictureOf(*own) : nullptr);
  placePortrait(*textureDefender, *setDefenderTexture, other, other ? pictureOf(*other) : nullptr);
  const char* line = isBattleWin ? VoiceDefine::VOICE_SUFFIX_MVP : VoiceDefine::VOICE_SUFFIX_RETREAT;
  // The name of the clip is the pilot's `CVID` with the suffix for a win or a defeat appended. It
  // stays empty without a pilot or a `CVID`.
  voiceID = own && !own->CVID.empty() ? own->CVID + line : "";

  writeOn(labelAttackerName, report.attackerName);
  writeOn(labelDefenderName, report.defenderName);
  caption(labelAttackerWinNum, "[00145]", report.attackerWinningStreak);
  caption(labelDefenderWinNum, "[00145]", report.defenderWinningStreak);
  const auto grade = static_cast<int32_t>(DataManager::instance()->accountData()->WarRatings);
  spriteAttackerRank->sprite = ArenaCommon::gradeIcon(grade);
  spriteDefenderRank->sprite = ArenaCommon::gradeIcon(report.defenderWarrating);
}

// Without a line of the pilot's, the result comes silently.
void BFFightResultPanel::ShowContent() {
  const auto voice = voiceID.empty() ? nullptr : BattleResourceManager::GetPilotCV(voiceID);
  if (!voice) return;
  VoiceManager::PlayVoice(voice);
  SoundManager::PlaySE(isBattleWin ? BattlefieldCommon::SE_ATTACK_SUCCESS
                                   : BattlefieldCommon::SE_ATTACK_FAILED);
  if (!isBattleWin) tweenLose->playForward();
}

void BFFightResultPanel::skip() {
  // The first tap finds false and leaves true behind, so further taps do nothing until `Show`
  // resets the flag.
  if (std::exchange(skiping, true)) return;
  ShowContent();
  AnimateCommon::PlayAni(animator, animation, 0.9f);
}

void BFFightResultPanel::HideResult() { tweenPanel->playForward(); }

void BFFightResultPanel::close() {
  // The tween reports its end in both directions; only the forward run, started by `HideResult`,
  // closes the panel.
  if (tweenPanel->direction() < 0) return;
  object().setActive(false);
  isShowing = false;
  // Emptied before it is called, and after `isShowing` is cleared: the callback may show the next
  // result at once, and the new callback is not wiped out afterwards.
  if (const auto finished = std::exchange(callback, nullptr)) finished();
}
