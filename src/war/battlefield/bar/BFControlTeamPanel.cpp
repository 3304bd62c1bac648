#include "war/battlefield/bar/BFControlTeamPanel.h"

COMPONENT(BFControlTeamPanel)

void BFControlTeamPanel::Hide() {}
