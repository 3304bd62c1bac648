/*
 * On first activation, fits a sprite to the UI root: 1280 by 720 units give 1290 by 730.
 */
#include "ui/panels/FrameworkPanel.h"

#include "engine/ui/UiRoot.h"

COMPONENT(FrameworkPanel, spriteFramework)

void FrameworkPanel::onFirstActive() {
  const engine::Vec2 screen = engine::UiRoot::sizeAbove(object());
  spriteFramework->setEnabled(true);
  spriteFramework->resize(static_cast<int>(std::lround(screen.x)) + 10,
                          static_cast<int>(std::lround(screen.y)) + 10);
}
