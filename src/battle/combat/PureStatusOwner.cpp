#include "battle/combat/PureStatusOwner.h"

void PureStatusOwner::RefreshStatusBonus() {}
