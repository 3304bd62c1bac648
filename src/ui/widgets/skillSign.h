// The sign of a skill or status: its ground and two layers.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

#include <array>
#include <string>

// All come out of the downloaded atlas where the edition has one, else out of the sprites' own.
void showSign(const std::array<Ref<engine::Sprite>, 3>& layers, const std::string& ground,
              const std::string& icon1, const std::string& icon2);
