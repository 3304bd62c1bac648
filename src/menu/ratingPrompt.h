// Whether a player who comes home from a story or a result is asked to rate the game.
#pragma once

#include "ui/scenes/GameManager.h"

namespace ratingPrompt {

void onSceneChange(GameManager::Scenes from, GameManager::Scenes to);

}  // namespace ratingPrompt
