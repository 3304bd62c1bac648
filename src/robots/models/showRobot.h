// A whole robot of the player's in a viewer.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

class ShowingUnit;
struct RobotInstance;

// Its parts, with its first weapon in its hands; a slot without a part shows its placeholder.
void showRobot(ShowingUnit& viewer, const RobotInstance& robot);
void showParts(ShowingUnit& viewer, const RobotInstance& robot);  // with empty hands

// One of the player's parts in its place, or the placeholder; one of his weapons in place of the last one.
// The weapon goes with the upper body that holds it, so it comes last.
void showPart(ShowingUnit& viewer, Common::RobotPart place, int64_t uid);
void showWeapon(ShowingUnit& viewer, int64_t uid);
