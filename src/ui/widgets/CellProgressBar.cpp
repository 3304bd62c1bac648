/*
 * Shows nval by giving each cell its on or off sprite, and runs each flash as a task of its own. A
 * flash and its stopper share a flag: stopping only sets it, and the task looks at it when it is
 * back at its first sprite. The number may change meanwhile, so a stopped flash asks for the
 * cell's look at the end.
 */
#include "ui/widgets/CellProgressBar.h"

#include "engine/ui/Grid.h"

#include <algorithm>

COMPONENT(CellProgressBar, barCells, onSprite, offSprite, flashSprites, nval)

namespace {

constexpr auto once = CellProgressBar::FlashType::Once, pingPong = CellProgressBar::FlashType::PingPong;

// The old look fades away over the new one.
Ref<engine::Sprite> coverWithItself(const engine::Sprite& cell) {
  const auto old = Object::make("fading", &cell.object())->add<engine::Sprite>();
  old->atlas = *cell.atlas;
  old->sprite = *cell.sprite;
  old->type = *cell.type;
  old->color = *cell.color;
  old->resize(cell.width, cell.height);
  old->depth = cell.depth + 1;
  return old;
}

}  // namespace

void CellProgressBar::setValue(int32_t n) {
  const auto cells = barCells->object().children();
  // Both are set, so that onStep sees no difference afterwards. With 5 cells, 7 becomes 5 and -2
  // becomes 0.
  nval = pnval = std::clamp(n, 0, static_cast<int32_t>(cells.size()));
  for (size_t i = 0; i < cells.size(); ++i) cells[i]->component<engine::Sprite>()->sprite = lookOf(i);
}

const std::string& CellProgressBar::lookOf(size_t place) const {
  return static_cast<int32_t>(place) < nval ? onSprite : offSprite;
}

void CellProgressBar::stopCellFlash(int32_t index) {
  if (const auto running = allFC.find(index); running != allFC.end()) *running->second = true;
}

void CellProgressBar::setCellFlash(int32_t index, float duration, FlashType type) {
  stopCellFlash(index);
  // Each flash has its own flag, so the one before it still stops. The key is the index as given,
  // even where the place is clamped: with 5 cells, index 9 flashes the last cell and is stopped by
  // 9.
  const Stop stop = allFC[index] = std::make_shared<bool>(false);
  const auto cells = barCells->object().children();
  if (cells.empty() || flashSprites.empty()) return;
  const auto place = static_cast<size_t>(std::clamp(index, 0, static_cast<int32_t>(cells.size()) - 1));
  run(flash(place, stop, duration, type));
}

Task CellProgressBar::flash(size_t place, Stop stop, float duration, FlashType type) {
  const auto cell = barCells->object().child(place).component<engine::Sprite>();
  if (!cell) co_return;
  const auto count = static_cast<int32_t>(flashSprites.size());
  const auto shown = std::ranges::find(flashSprites, *cell->sprite);
  const int32_t start = shown == flashSprites.end() ? 0 : static_cast<int32_t>(shown - flashSprites.begin());
  // With one sprite, turning back would lead to index count - 2, which is -1.
  const bool turns = type == pingPong && count > 1;  // one sprite alone goes round
  const float each = duration / static_cast<float>(count);
  bool isBack = false, hasTurned = false;
  for (int32_t at = start;;) {
    // hasTurned keeps the loop from ending before its first step.
    if (at == start && hasTurned && (type == once || *stop)) break;
    at += isBack ? -1 : 1;
    if (at == count || at < 0) {
      hasTurned = true;
      if (turns) isBack = at == count;
      // With three sprites from 0, PingPong goes 1, 2, 1, 0, 1 and so on, and shows no end twice;
      // the others go 1, 2, 0.
      at = !turns ? 0 : isBack ? count - 2 : 1;
    }
    const auto old = coverWithItself(*cell);
    cell->sprite = flashSprites[static_cast<size_t>(at)];
    engine::fadeTo(&old->object(), 0, {.seconds = each, .ease = engine::Ease::sineInOut});
    co_await engine::seconds(each);
    if (old) old->object().destroy();
  }
  // A Once flash that nobody stopped leaves the cell with the flash sprite it ended on.
  if (*stop) cell->sprite = lookOf(place);
}
