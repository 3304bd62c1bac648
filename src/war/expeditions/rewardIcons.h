// Shows rewards as icons in a grid.
#pragma once

#include "core/prelude.h"
#include "rules/TICU.h"

#include <vector>

class ButtonGiftItem;
namespace engine {
class Grid;
}

Ref<ButtonGiftItem> addIcon(engine::Grid& grid, const TICU& reward, float size);
// In place of those that stood there.
std::vector<Ref<ButtonGiftItem>> showIcons(engine::Grid& grid, const std::vector<TICU>& rewards, float size);
