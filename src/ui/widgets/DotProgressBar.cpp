/*
 * Rebuilds a row of dots from a prefab and marks one by swapping sprites. Init clears the old
 * dots, makes new ones and has the grid lay them out before it calls setIdx, which later moves the
 * mark without rebuilding.
 */
#include "ui/widgets/DotProgressBar.h"

#include "engine/core/Engine.h"
#include "engine/ui/Grid.h"

#include <algorithm>

COMPONENT(DotProgressBar, grid)

void DotProgressBar::DestroyChildren(const Object& transform) {
  for (const auto& child : transform.children()) child->destroyNow();
}

void DotProgressBar::DestroyGrid() {
  DestroyChildren(object());
  dotsList.clear();
}

void DotProgressBar::Init(int32_t index, int32_t length) {
  DestroyGrid();
  for (int32_t i = 0; i < length; ++i)
    dotsList.push_back(engine::Engine::get()
                           .templates.instantiate("prefabs/Shopping Mail/One Dot", &object())
                           ->component<engine::Sprite>());
  grid->place();
  setIdx(index);
}

void DotProgressBar::setIdx(int32_t index) {
  for (const auto& dot : dotsList) dot->sprite = UI_UNSELECTED_ICON;
  if (dotsList.empty()) return;
  // An index outside the row lands on its nearest end: of 5 dots, 7 marks dot 4.
  dotsList[static_cast<size_t>(std::clamp(index, 0, static_cast<int32_t>(dotsList.size()) - 1))]->sprite =
      UI_SELECTED_ICON;
}
