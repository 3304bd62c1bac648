#include "battle/view/hud/UnitInfoPanel.h"

COMPONENT(UnitInfoPanel)

void UnitInfoPanel::SetupInfo(Ref<Unit>) {}
void UnitInfoPanel::Show() {}
void UnitInfoPanel::Hide() {}
