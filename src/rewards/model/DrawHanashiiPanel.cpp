/*
 * Plays the introduction of one pilot. The setup method finds his row and starts a task that waits
 * for the portrait, types his line and starts his voice beside it. Taps are let in only once that
 * is ready; they lead to the end, which closes the panel and then calls onAllFinish.
 */
#include "rewards/model/DrawHanashiiPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "core/async/HelpDelayer.h"
#include "core/async/YieldCallbackWaiter.h"
#include "data/store/DataManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "wire/master/pilots.h"

COMPONENT(DrawHanashiiPanel, defOffset, cvAmpifly, needLoading, Face, nameLabel, contentLabel, fullscreenBtn)

void DrawHanashiiPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(fullscreenBtn)->clicked.add(this, &DrawHanashiiPanel::onNextClick);
}

Ref<DrawHanashiiPanel> DrawHanashiiPanel::setup(int64_t pilotID) {
  // No tap may reach onNextClick before the line has been given to the label.
  fullscreenBtn->object().setActive(false);
  const auto pilot = DataManager::instance()->GetPilotDataList().first(
      [=](const PilotDSData& row) { return row.ID == pilotID; });
  // Without a row the end is put off: ending at once would destroy the panel before the caller can
  // set onAllFinish on what is returned.
  if (pilot)
    run(introduce(pilot));
  else  // once the caller has said what comes next
    HelpDelayer::Instance()->SafeInstantCoroutine(this, [this] { end(); });
  return this;
}

// A portrait that cannot be had is left out.
Task DrawHanashiiPanel::introduce(Ptr<PilotDSData> pilot) {
  nameLabel->text = std::string(pilot->Name);
  if (!pilot->PinName.empty()) {
    const YieldCallbackWaiter shown;
    if (needLoading) ScreenManager::instance()->ShowLoading(false, 0);
    const std::function<void()> ask = [=, this] {
      PreDownloadCacheMgr::getPilotImage_texIns(pilot->ID, pilot->PinName, Face,
                                                [shown, isCovered = needLoading] {
                                                  // Uses the copy taken when the request was made, so
                                                  // the cover is lifted just when it was put up, and
                                                  // the callback need not touch the panel.
                                                  if (isCovered) ScreenManager::instance()->HideLoading(0);
                                                  shown.setDone();
                                                });
    };
    co_await shown.yieldWaitCallback(ask);
    // Waits for the portrait to be placed and then shifts it from there: at (10, -5, 0) an offset
    // of (0, 20, 0) gives (10, 15, 0).
    Face->object().setLocalPosition(Face->object().localPosition() + defOffset);
    constexpr float perLetter = 0.01f;
    contentLabel->setText(std::string(pilot->Talk02Des))->setDelayPerChar(perLetter);
    // The voice runs as its own task, so neither the text nor the button waits for it to load.
    if (PreDownloadCacheMgr::isVaildResourceName(pilot->CVID))
      run(say(std::string(pilot->CVID) + VoiceDefine::VOICE_SUFFIX_JOIN));
  }
  fullscreenBtn->object().setActive(true);
}

Task DrawHanashiiPanel::say(std::string voice) {
  const auto voices = VoiceManager::Instance();
  co_await voices->PrepareVoice(voice, BundleErrorHandleMethod::NO_RETRY);
  // Preparing may fail and is not tried again; the pilot then stays silent while his line is typed
  // as usual.
  if (VoiceManager::IsVoiceCached(voice))
    SoundManager::PlaySE(VoiceManager::GetVoice(voice), VoiceManager::VOICE_LAYER,
                         voices->GLOBAL_VOICE_VOLUME * cvAmpifly);
}

void DrawHanashiiPanel::onNextClick() {
  // A line that has typed itself out in the meantime ends on the first tap.
  if (!contentLabel->isFinish())
    contentLabel->setNowPos2End();
  else
    end();
}

void DrawHanashiiPanel::end() {
  // Taken out first, because closing destroys the panel together with this member. It is called
  // last, when the instance is free and the callback may open the panel for the next pilot.
  const auto then = std::move(onAllFinish);
  HidePanel();
  if (then) then();
}

void DrawHanashiiPanel::HidePanel() {
  SoundManager::StopSE(VoiceManager::VOICE_LAYER);
  // The instance is emptied before the object goes, so a second call finds nothing to destroy.
  if (const auto closing = std::exchange(instance, nullptr)) closing->object().destroy();
}
