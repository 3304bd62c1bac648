#include "war/battlefield/bar/BFControlPanel.h"

COMPONENT(BFControlPanel)

void BFControlPanel::Init(bool) {}
void BFControlPanel::CancelTeamControl() {}
void BFControlPanel::ShowControlOption() {}
void BFControlPanel::HideControlOption() {}
