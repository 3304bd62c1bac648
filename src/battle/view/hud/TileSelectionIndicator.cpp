#include "battle/view/hud/TileSelectionIndicator.h"

COMPONENT(TileSelectionIndicator)

void TileSelectionIndicator::Show(engine::Vec3) {}
void TileSelectionIndicator::Hide() {}
