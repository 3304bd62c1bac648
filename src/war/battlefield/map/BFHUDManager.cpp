#include "war/battlefield/map/BFHUDManager.h"

COMPONENT(BFHUDManager)

void BFHUDManager::Init() {}
bool BFHUDManager::ShowAttackEffect(int32_t, OnEffectShown) { return false; }
void BFHUDManager::ShowDefendEffect(int32_t) {}
