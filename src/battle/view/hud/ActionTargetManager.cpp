#include "battle/view/hud/ActionTargetManager.h"

COMPONENT(ActionTargetManager)

void ActionTargetManager::ShowTargets(bool, Unit&, const std::vector<ValidTarget>&) {}
void ActionTargetManager::ShowDamageReceiver(bool, const std::vector<ValidTarget>&) {}
void ActionTargetManager::HideTargets() {}
