// The scenes that GameManager leads to, by the names of their files.
#pragma once

#include "ui/scenes/GameManager.h"

#include <string>

GameManager::Scenes sceneNamed(const std::string& file);  // None if it is none of them
