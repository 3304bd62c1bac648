/*
 * Shows a pilot who leaves the battle, with his words and voice. ShowEffect starts Play, which
 * slides picture and text in and then waits. Either the end of that wait or a tap leads to Close,
 * which clears the frame and calls back.
 */
#include "battle/view/banners/UnitRetreatEffect.h"

#include "assets/VoiceDefine.h"
#include "assets/VoiceManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/view/banners/BannerFrame.h"
#include "battle/view/pilotPicture.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/UiRoot.h"
#include "wire/master/pilots.h"

COMPONENT(UnitRetreatEffect, frame, labelText, labelName, texturePilot, setPilot, pilotMoveTweener,
          textPanelTweener, OnClick)

using engine::Vec3;

void UnitRetreatEffect::onCreated() {
  OnePerScene::onCreated();
  frame->Reset();
}

void UnitRetreatEffect::ShowEffect(int32_t pilotID, const std::string& pName, const std::string& content,
                                   const std::string& cvID, OnEffectFinished callback) {
  UnitRetreatEffect& self = *instance;
  // The old run has to stop before the new callback is registered, or its Close would end the new
  // show early and call that callback.
  self.playing.stop();
  self.frame->Reset();
  self.canInput = false;
  self.show.begin(std::move(callback));
  self.labelName->text = pName;
  self.labelText->text = content;
  showPilotPicture(*self.texturePilot, *self.setPilot,
                   DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilotID));
  self.frame->open();
  if (const auto clip = cvID.empty()
                            ? nullptr
                            : BattleResourceManager::GetPilotCV(cvID + VoiceDefine::VOICE_SUFFIX_RETREAT))
    VoiceManager::PlayVoice(clip, false);
  self.playing = self.run(self.Play());
}

Task UnitRetreatEffect::Play() {
  constexpr float MOVE_DURATION = 0.3f;
  // The start lies a picture's width past the size of the UI: at a width of 1280 it is x = 2304,
  // from where the pilot moves in to 275.
  const float beyond = engine::UiRoot::sizeAbove(object()).x + 1024;  // a picture's width
  BannerFrame::play(*pilotMoveTweener, Vec3(beyond, 0, 0), Vec3(275, 0, 0), MOVE_DURATION, 0);
  BannerFrame::play(*textPanelTweener, Vec3(0, -200, 0), Vec3(0, 120, 0), MOVE_DURATION, 0);
  co_await engine::seconds(MOVE_DURATION);
  canInput = true;
  co_await engine::seconds(SHOW_DURATION);
  Close();
}

void UnitRetreatEffect::OnClick() {
  if (!canInput) return;
  // Stops the wait first, so that Play can't reach Close a second time.
  playing.stop();
  Close();
}

void UnitRetreatEffect::Close() {
  // Locks out further taps. The callback comes last, since it may show the next pilot and must
  // find this one cleared away.
  canInput = false;
  frame->Reset();
  show.end();
}
