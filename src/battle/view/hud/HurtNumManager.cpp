#include "battle/view/hud/HurtNumManager.h"

COMPONENT(HurtNumManager)

void HurtNumManager::ShowNums(const std::vector<HitResult>&, Unit&, bool, bool, bool) {}
void HurtNumManager::ShowNum(Unit&, int32_t, bool, bool, bool, bool) {}
