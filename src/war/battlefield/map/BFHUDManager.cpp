/*
 * Makes one badge for each stronghold of the battlefield and passes attack and defend bursts on to
 * the badge of the area concerned. Init() has to run once the strongholds are set up, since each
 * badge reads its stronghold's owner and points at once.
 */
#include "war/battlefield/map/BFHUDManager.h"

#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/map/made.h"

COMPONENT(BFHUDManager)

void BFHUDManager::Init() {
  for (const auto& sh : Battlefield::instance->strongholds) {
    const auto icon = makeOn<BFStrongholdIcon>(object());
    icon->Setup(sh);
    strongholdIcons[sh->GetID()] = icon;
  }
}

bool BFHUDManager::ShowAttackEffect(int32_t areaID, OnEffectShown callback) {
  const auto icon = strongholdIcons.find(areaID);
  // The callback is dropped here, so a caller that waits for it must look at the result.
  if (icon == strongholdIcons.end()) return false;
  icon->second->ShowAttack(std::move(callback));
  return true;
}

void BFHUDManager::ShowDefendEffect(int32_t areaID) {
  if (const auto icon = strongholdIcons.find(areaID); icon != strongholdIcons.end())
    icon->second->ShowDefend();
}
