#include "battle/combat/StatusBonus.h"

void StatusBonus::Update(const Status&) {}
void StatusBonus::UpdateLandCost(const std::string&, const std::string&) {}
