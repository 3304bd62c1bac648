/*
 * Animates a gain of experience on a progress bar and a pilot's card. Init must hand over both
 * before setGotExp, which works out the final level and experience at once and starts loadUpExp.
 * That method moves the current pair one step, draws it and schedules itself again until isThere
 * says that the target is reached.
 */
#include "war/expeditions/EXPUPlevelAni.h"

#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "pilots/LevelUpCover.h"
#include "rules/formulas.h"
#include "teams/ButtonGroupPilot.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(EXPUPlevelAni)

void EXPUPlevelAni::Init(Ref<engine::ProgressBar> bar, Ref<ButtonGroupPilot> card) {
  expBar = std::move(bar);
  BGP = std::move(card);
}

void EXPUPlevelAni::setGotExp(const PilotInstance& pilot, int32_t expgot) {
  setGotExp(DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot.pilotID), pilot.LV,
            static_cast<float>(pilot.EXP), pilot.ReinNum, expgot);
}

void EXPUPlevelAni::setGotExp(Ptr<PilotDSData> ds, int32_t lv, float exp, int32_t ReinNum, int32_t expgot) {
  if (!ds) return;
  PDS = std::move(ds);
  nowLvExp = {lv, exp};
  targetLvExp = Common::GetFinalLVExpByAddExp(lv, static_cast<int32_t>(exp), PDS->Rare, ReinNum, expgot);
  loadUpExp();
}

// A level that he passes takes four steps, the last one up to 25.
void EXPUPlevelAni::loadUpExp() {
  constexpr float stepTime = 0.05f;
  const bool isLast = nowLvExp.Key == targetLvExp.Key;
  const auto need = static_cast<float>(Common::GetPilotNextExp(nowLvExp.Key, PDS->Rare));
  // With 200 needed, a passed level moves by 50 a step; on the last level a target of 100 moves by
  // 4.
  const float step = isLast ? targetLvExp.Value / 25 : need / 4;
  nowLvExp.Value = std::min(nowLvExp.Value + step, isLast ? std::min(need, targetLvExp.Value) : need);
  updateNowLVEXP();
  // The exact comparison holds because std::min returns need itself once the step reaches it. The
  // next level starts from 0 without a carry, as targetLvExp already holds what is left over.
  if (nowLvExp.Value == need) {
    nowLvExp = {nowLvExp.Key + 1, 0};
    LevelUpCover::Create(BGP->object());
    updateNowLVEXP();
  }
  if (!isThere()) HelpDelayer::Instance()->SafeDelayDo(this, stepTime, [this] { loadUpExp(); });
}

bool EXPUPlevelAni::isThere() const {
  return nowLvExp.Key > targetLvExp.Key ||
         (nowLvExp.Key == targetLvExp.Key && nowLvExp.Value >= targetLvExp.Value);
}

void EXPUPlevelAni::updateNowLVEXP() const {
  expBar->value =
      nowLvExp.Value / static_cast<float>(std::max(1, Common::GetPilotNextExp(nowLvExp.Key, PDS->Rare)));
  BGP->SetLV(nowLvExp.Key);
}
