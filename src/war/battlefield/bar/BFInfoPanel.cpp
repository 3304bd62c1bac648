#include "war/battlefield/bar/BFInfoPanel.h"

COMPONENT(BFInfoPanel)

void BFInfoPanel::Init(bool) {}
