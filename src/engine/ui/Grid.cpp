/*
 * Lays out an object's children in lines, by setting their local positions around a pivot of the
 * whole. Grid uses one fixed cell size; Table first measures the children, then gives each column
 * and row its largest one. Both gather the children that take part, work out the whole size, place
 * them in child order and raise placed, even when there was nothing to place.
 */
#include "engine/ui/Grid.h"

#include <algorithm>

namespace engine {

COMPONENT(Grid, arrangement, perLine, cellWidth, cellHeight, pivot, hidesInactive, place)
COMPONENT(Table, columns, padding, upward, pivot, place)

void Grid::place() {
  std::vector<Object*> cells;
  for (size_t i = 0; i < object().childCount(); ++i)
    if (Object& child = object().child(i); child.isActiveSelf() || !hidesInactive) cells.push_back(&child);
  const int count = static_cast<int>(cells.size()), line = perLine > 0 ? perLine : std::max(1, count);
  // Rounds up, so a started line counts: 7 cells with 3 per line give 3 across and 3 along.
  const int across = std::min(line, std::max(1, count)), along = (count + line - 1) / line;
  const bool rows = arrangement == Arrangement::horizontal;
  // Measured from the first cell's position to the last one's, so 3 columns of 200 span 400, not
  // 600.
  const Vec2 size{static_cast<float>((rows ? across : along) - 1) * cellWidth,
                  static_cast<float>((rows ? along : across) - 1) * cellHeight};
  const Vec2 at = pivotPoint(pivot);
  for (int i = 0; i < count; ++i) {
    const int column = rows ? i % line : i / line, row = rows ? i / line : i % line;
    cells[static_cast<size_t>(i)]->setLocalPosition(
        {static_cast<float>(column) * cellWidth - at.x * size.x,
         (1 - at.y) * size.y - static_cast<float>(row) * cellHeight,
         cells[static_cast<size_t>(i)]->localPosition().z});
  }
  placed.raise();
}

void Table::place() {
  struct Cell {
    Object* child;
    Rect box;
  };
  std::vector<Cell> cells;
  for (size_t i = 0; i < object().childCount(); ++i)
    if (Object& child = object().child(i); child.isActiveSelf())
      if (auto box = boundsOf(child, object())) cells.push_back({&child, *box});
  const size_t line = columns > 0 ? static_cast<size_t>(columns) : std::max<size_t>(1, cells.size());
  std::vector<float> widths(std::min(line, cells.size())), heights((cells.size() + line - 1) / line);
  for (size_t i = 0; i < cells.size(); ++i) {
    // Padding counts on both sides of a child, hence twice.
    widths[i % line] = std::max(widths[i % line], cells[i].box.width + 2 * padding.x);
    heights[i / line] = std::max(heights[i / line], cells[i].box.height + 2 * padding.y);
  }
  Vec2 size{0, 0};
  for (float width : widths) size.x += width;
  for (float height : heights) size.y += height;
  const Vec2 at = pivotPoint(pivot);
  const float left = -at.x * size.x, top = (1 - at.y) * size.y;
  float y = upward ? top - size.y : top;
  for (size_t row = 0; row < heights.size(); ++row) {
    // Upward, y starts at the bottom and is raised by the row's height first, which gives the
    // row's top. Downward, y is the top already and is lowered after the row.
    const float rowTop = upward ? (y += heights[row]) : y;
    float x = left;
    for (size_t i = row * line; i < std::min(cells.size(), (row + 1) * line); ++i) {
      const auto& [child, box] = cells[i];
      // The box is where the child lies now, so it is moved by the difference: with x at 0,
      // padding 5 and a box starting at -20 it goes 25 to the right.
      child->setLocalPosition(child->localPosition() +
                              Vec3(x + padding.x - box.x, rowTop - padding.y - box.top(), 0));
      x += widths[i % line];
    }
    if (!upward) y -= heights[row];
  }
  placed.raise();
}

}  // namespace engine
