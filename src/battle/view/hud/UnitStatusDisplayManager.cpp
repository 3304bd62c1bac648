#include "battle/view/hud/UnitStatusDisplayManager.h"

COMPONENT(UnitStatusDisplayManager)

void UnitStatusDisplayManager::CreateStatusBar(Unit&) {}
void UnitStatusDisplayManager::ShowTargetStatus(Unit&, bool) {}
void UnitStatusDisplayManager::HideStatusBars() {}
void UnitStatusDisplayManager::ShowStatusBars() {}
