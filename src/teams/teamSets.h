// The robots and pilots of a saved team, by their places.
#pragma once

#include "wire/player/teams.h"

#include <array>

inline constexpr std::array savedRobots{&TeamSettingSave::Robot1UID, &TeamSettingSave::Robot2UID,
                                        &TeamSettingSave::Robot3UID, &TeamSettingSave::Robot4UID};
inline constexpr std::array savedPilots{&TeamSettingSave::Pilot1UID, &TeamSettingSave::Pilot2UID,
                                        &TeamSettingSave::Pilot3UID, &TeamSettingSave::Pilot4UID};
