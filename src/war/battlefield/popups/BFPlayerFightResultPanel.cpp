/*
 * Shows one fight at a time as a short notice and tells the caller when it is over. `Show` fills
 * both sides and activates the object; `OnShown` hides it again and runs the callback. `isShowing`
 * spans the time between the two and turns away further calls.
 */
#include "war/battlefield/popups/BFPlayerFightResultPanel.h"

#include "assets/ImageManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rules/war/NationWarCommon.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/pilots.h"

COMPONENT(BFPlayerFightResultPanel, labelAttackerName, labelDefenderName, spriteAttackerResult,
          spriteDefenderResult, spriteAttackerCountry, spriteDefenderCountry, textureAttacker,
          textureDefender, OnShown)

namespace {

// One that is not there yet is asked for, and seen in the notices to come.
engine::TexturePtr faceOf(int32_t pilotID) {
  // The icon prepared for the scene comes first, then the cached one. Failing both, the
  // placeholder is returned; a download is requested only if the pilot is in the list, since his
  // `PinName` is needed for it.
  if (auto prepared = BattleResourceManager::GetPilotIcon(pilotID)) return prepared;
  const auto pilot = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilotID);
  const auto images = ImageManager::Instance();
  if (pilot && images->IsPilotIconCached(pilotID)) return images->GetPilotIcon(pilotID);
  if (pilot) {
    images->PerparePilotIcon(pilotID, pilot->PinName, [](const engine::TexturePtr&) {});
    ScreenManager::instance()->SetDownloadBlocker(false);  // the war goes on meanwhile
  }
  return engine::loadPicture("Textures/UnknownIcon/Unknown_any");
}

}  // namespace

void BFPlayerFightResultPanel::onCreated() {
  OnePerScene::onCreated();
  object().setActive(false);
}

void BFPlayerFightResultPanel::Show(const Ptr<StrongholdSingleBattleReport>& report, OnFinished cb) {
  // A call turned away here never has its callback run, so a caller who waits for it must look at
  // `isShowing` first.
  if (isShowing) return;
  callback = std::move(cb);
  const auto outcome = [](bool hasWon) { return hasWon ? "Win_text" : "loss_text"; };
  spriteAttackerResult->sprite = outcome(report->bAttackerWinner);
  // There is no draw: the defender's text is the opposite of the attacker's.
  spriteDefenderResult->sprite = outcome(!report->bAttackerWinner);
  const auto colorOf = [](int32_t country) {
    return country == NationWarCommon::PKU ? "Red_0000_-s---1" : "blue_0000_-s---1";
  };
  spriteAttackerCountry->sprite = colorOf(report->attackerCountry);
  spriteDefenderCountry->sprite = colorOf(report->defenderCountry);
  textureAttacker->texture = faceOf(report->attackerPilotIndex);
  textureDefender->texture = faceOf(report->defenderPilotIndex);
  writeOn(labelAttackerName, report->attackerName);
  writeOn(labelDefenderName, report->defenderName);
  isShowing = true;
  object().setActive(true);
}

void BFPlayerFightResultPanel::OnShown() {
  object().setActive(false);
  // Cleared before the callback runs, because the callback may show the next report, which `Show`
  // would otherwise refuse.
  isShowing = false;
  if (const auto finished = std::exchange(callback, nullptr)) finished();
}
