#include "war/battlefield/panels/BFStrongholdControlPanel.h"

#include "war/battlefield/map/BFStronghold.h"

COMPONENT(BFStrongholdControlPanel)

void BFStrongholdControlPanel::Show(bool, const Ref<BFStronghold>&, OnStrongholdControlHide) {}
void BFStrongholdControlPanel::Hide() {}
