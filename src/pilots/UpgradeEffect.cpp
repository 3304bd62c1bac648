/*
 * Plays what the server has made of a feeding, from its reply to the result page. The workshop
 * hands the reply to `perpare`, which fills in the new figures and starts a task; that fetches
 * voice and portrait, and then `setEffect` sets the workshop's animator going. The clip's calls
 * end in `endAni`, which gives the reply back to the workshop. `m_REP` must therefore be kept
 * until then.
 */
#include "pilots/UpgradeEffect.h"

#include "assets/SoundManager.h"
#include "assets/VoiceDefine.h"
#include "assets/VoiceManager.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Atlas.h"
#include "home/HomeBG.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/pilotStats.h"
#include "rules/robots/ownedItems.h"
#include "ui/effects/AnimateCommon.h"
#include "ui/effects/ParticleControl.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/workshop.h"

COMPONENT(UpgradeEffect, PilotIcon, PilotBG, targetTexture, targetIcon, targetBG, EXPBar, targetInfo,
          targetLV, targetEXP, targetRank, resultTexture, success_particle, gread_particle, effectParticle,
          buttonStep)

namespace {

constexpr const char* clip = "UI_Pilot_Panel";
constexpr float stamp = 0.9f;  // part of the clip

}  // namespace

void UpgradeEffect::onFirstActive() { buttonStep->clicked.add(this, &UpgradeEffect::onStepClick); }

// Without a known pilot there is nothing to play.
void UpgradeEffect::perpare(Ptr<ResponseEnhancePilot> reply) {
  m_REP = std::move(reply);
  const auto row = m_REP->result ? DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID,
                                                                                     m_REP->result->pilotID)
                                 : nullptr;
  // `m_REP` is already set, so `endAni` can pass it on: a reply without a result leads back to the
  // feeding page.
  if (!row) return endAni();
  if (HomeBG::instance) HomeBG::instance->changeBG("upgrade_bg");
  // Clears the slots of the last feeding. `showFed` fills as many as there are pilots: with 2 fed
  // and 5 slots, the other 3 stay hidden.
  for (size_t i = 0; i < PilotIcon.size(); ++i) hidePilot({.icon = PilotIcon[i], .frame = PilotBG[i]});
  showTarget(*row);
  object().run(start(row));
}

void UpgradeEffect::showTarget(const PilotDSData& row) const {
  const bool isGreat = m_REP->bonusType == 1;
  targetInfo->setActive(true);
  targetLV->text = Localize::Get("[10124]", m_REP->result->LV);
  targetEXP->text = "+" + std::to_string(m_REP->expGain);
  showPilotRow(row, {.icon = targetIcon, .rank = targetRank, .frame = targetBG});
  showExp(EXPBar, m_REP->result->LV, m_REP->result->EXP, row.Rare);
  const auto picture = engine::loadPicture(isGreat ? "Enhance Ani/UI_energize/texture/Enhance_great"
                                                   : "Enhance Ani/UI_energize/texture/Enhance_complete");
  for (const auto& texture : resultTexture) texture->texture = picture;
  gread_particle->setActive(isGreat);
  success_particle->setActive(!isGreat);
}

// His voice and his portrait may have to be fetched first.
Task UpgradeEffect::start(Ptr<PilotDSData> row) {
  ScreenManager::instance()->ShowLoading(false, 0);
  VoiceID = row->CVID.empty() ? "" : row->CVID + VoiceDefine::VOICE_SUFFIX_STRENGTH;
  // A voice that does not exist is forgotten here, so that `playPilotVoice` stays silent.
  if (VoiceManager::HasVoice(VoiceID))
    co_await VoiceManager::Instance()->PrepareVoice(VoiceID, BundleErrorHandleMethod::NO_RETRY);
  else
    VoiceID.clear();
  showFigure(*row, targetTexture, [self = Ref(this)] {
    // The loading sign goes first, whether or not this page still exists when the portrait comes.
    ScreenManager::instance()->HideLoading(0);
    if (self) self->setEffect();
  });
}

void UpgradeEffect::showFed() const {
  const auto& fed = pilotWorkshop().fed;
  for (size_t i = 0; i < std::min(fed.size(), PilotIcon.size()); ++i)
    showPilotRow(*fed[i], {.icon = PilotIcon[i], .frame = PilotBG[i]});
}

void UpgradeEffect::setEffect() {
  showFed();
  canClick = false;
  // Ends the hold that the workshop began with the reply, so that a tap can reach `buttonStep`.
  pilotWorkshop().holdTouches(false);
  pilotWorkshop().effectAni->set("state", 1);
  effectParticle->setActive(true);
  ParticleControl::startALLparticleEff(*effectParticle);
  Debug::Log("m_REP.bonusType:", static_cast<int>(m_REP->bonusType));
  SoundManager::PlaySE(m_REP->bonusType == 1 ? "S21" : "S20");
}

void UpgradeEffect::onStepClick() {
  const auto& animator = pilotWorkshop().effectAni;
  // A tap at 0.5 jumps to 0.9; one at 0.95 changes nothing, since the jump would go back.
  if (!canClick && AnimateCommon::GetAniProcess(animator) < stamp)
    AnimateCommon::PlayAni(animator, clip, stamp);
}

void UpgradeEffect::playPilotVoice() const {
  if (!VoiceID.empty()) VoiceManager::PlayVoice(VoiceID);
}

void UpgradeEffect::endAni() {
  Debug::Log("endAni");
  ParticleControl::stopALLparticleEff(*effectParticle);
  pilotWorkshop().effectAni->set("state", 2);
  canClick = true;
  targetInfo->setActive(false);
  // Comes last, because it switches to another page.
  pilotWorkshop().EndEffect(m_REP);
}
