// Shows rewards as icons in a grid, in place of those that stood there.
#pragma once

#include "core/prelude.h"
#include "rules/TICU.h"

#include <vector>

class ButtonGiftItem;
namespace engine {
class Grid;
}

std::vector<Ref<ButtonGiftItem>> showIcons(engine::Grid& grid, const std::vector<TICU>& rewards, float size);
