// Marks the scene in which the client prepares the game after a login.
#pragma once

#include "core/async/OnePerScene.h"

class PerpareScene : public OnePerScene<PerpareScene> {};
