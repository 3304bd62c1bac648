#include "war/battlefield/map/Battlefield.h"

#include "war/battlefield/map/BFStronghold.h"

COMPONENT(Battlefield)

void Battlefield::Init(bool) {}
Ref<BFStronghold> Battlefield::stronghold(int32_t) const { return {}; }
void Battlefield::ShowValidDeploy(int32_t) {}
void Battlefield::ShowValidMove(int32_t, int32_t) {}
void Battlefield::BackToNormal() {}
void Battlefield::SetupTeamShipping(int32_t) {}
