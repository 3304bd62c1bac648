// A whole robot of the player's in a viewer.
#pragma once

#include "core/prelude.h"

class ShowingUnit;
struct RobotInstance;

// Its parts, with its first weapon in its hands; a slot without a part shows its placeholder.
void showRobot(ShowingUnit& viewer, const RobotInstance& robot);
