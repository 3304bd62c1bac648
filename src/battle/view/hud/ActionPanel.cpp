#include "battle/view/hud/ActionPanel.h"

COMPONENT(ActionPanel)

void ActionPanel::Show(Unit&) {}
void ActionPanel::Show() {}
void ActionPanel::Hide() {}
void ActionPanel::HideAndDisableWeaponSelection() {}
void ActionPanel::ReleaseLinkedUnit() {}
void ActionPanel::ActionConfirmed() {}
void ActionPanel::OnUnitMoving() {}
void ActionPanel::OnUnitMoved() {}
