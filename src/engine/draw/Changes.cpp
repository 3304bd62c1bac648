/*
 * Finds out which rectangles of a picture differ from the last one and has only those drawn again.
 * Changes::draw runs the callback once to note things through add, compares the two ordered lists,
 * and then runs it once for each spoiled rectangle with the limit set to it. The callback must
 * therefore draw the same thing each time.
 */
#include "engine/draw/Changes.h"

#include "engine/draw/gpu.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// Each further rectangle costs as much as drawing about so many pixels more.
constexpr float extraCost = 4000;
// spoil merges on reaching this number, whatever the cost, so the list never grows beyond it.
constexpr size_t most = 24;

float areaOf(const Rect& place) { return place.width * place.height; }

Rect around(const Rect& one, const Rect& other) {
  const float x = std::min(one.x, other.x), y = std::min(one.y, other.y);
  return {x, y, std::max(one.right(), other.right()) - x, std::max(one.top(), other.top()) - y};
}

// Set only during the noting pass; this is what noting returns.
Changes* current = nullptr;

// The destructor restores the old value even when the drawing throws.
template <class T>
class WhileSet {  // until the end of the block
 public:
  WhileSet(T& variable, T value) : variable_(variable), before_(std::exchange(variable, value)) {}
  ~WhileSet() { variable_ = before_; }
  WhileSet(const WhileSet&) = delete;

 private:
  T& variable_;
  T before_;
};

}  // namespace

Rect common(const Rect& one, const Rect& other) {
  const float x = std::max(one.x, other.x), y = std::max(one.y, other.y);
  return {x, y, std::max(0.0f, std::min(one.right(), other.right()) - x),
          std::max(0.0f, std::min(one.top(), other.top()) - y)};
}

void Footprint::add(const Vec4& corner) {
  // Dividing by a w near zero or below it would throw the point far off or mirror it. One such
  // corner settles the result for the whole footprint.
  if (corner.w <= 1e-4f) {
    crosses_ = true;
    return;
  }
  const Vec2 at = Vec2(corner) / corner.w;
  low_ = glm::min(low_, at);
  high_ = glm::max(high_, at);
}

Rect Footprint::in(const Rect& viewport) const {
  if (crosses_) return viewport;
  const Vec2 origin(viewport.x, viewport.y), size(viewport.width, viewport.height);
  // Maps -1..1 to the viewport: at a width of 800 from 0, -0.5 becomes 0.25 * 800 = 200.
  const Vec2 low = origin + (low_ + 1.0f) / 2.0f * size, high = origin + (high_ + 1.0f) / 2.0f * size;
  return common(viewport, {low.x, low.y, high.x - low.x, high.y - low.y});
}

Changes* Changes::noting() { return current; }

void Changes::add(uint64_t look, const Rect& place) {
  if (!isEmpty(place)) now_.push_back({look, place});
}

std::vector<Rect> Changes::draw(int width, int height, const std::function<void()>& draw) {
  std::swap(last_, now_);
  now_.clear();
  {
    const WhileSet<Changes*> setting(current, this);
    draw();
  }
  const Ground ground{width, height, gpu::era()};
  // The new size must be stored before compare, because spoil crops to ground_.
  const bool isNew = std::exchange(ground_, ground) != ground;
  if (!isNew) compare();
  // Holds the places from compare and also those that were spoiled from outside since the last
  // picture.
  std::vector<Rect> places = std::exchange(spoiled_, {});
  // With several samples for each pixel, drivers do not agree on where a limit cuts.
  if (isNew || !gpu::isReady() || (!places.empty() && gpu::hasSmoothEdges()))
    places.assign(1, Rect(0, 0, static_cast<float>(width), static_cast<float>(height)));
  for (const Rect& place : places) {
    const WhileSet setting(gpu::limit(), std::optional(place));
    draw();
  }
  return places;
}

void Changes::compare() {
  const auto isSame = [](const Thing& one, const Thing& other) {
    return one.look == other.look && one.place == other.place;
  };
  // Most pictures differ in a few things only.
  const auto [begin, lastBegin] = std::ranges::mismatch(now_, last_, isSame);
  auto end = now_.end(), lastEnd = last_.end();
  while (end != begin && lastEnd != lastBegin && isSame(end[-1], lastEnd[-1])) --end, --lastEnd;

  constexpr std::ptrdiff_t reach = 256;  // what has moved further in the order counts as new
  auto old = lastBegin;
  // Both lists are walked in order. From old B, C to new C, E: C is found one further on, so the
  // skipped B is spoiled, and E is not found and spoiled too.
  for (auto now = begin; now != end; ++now) {
    const auto limit = old + std::min(reach, lastEnd - old);
    const auto same = std::find_if(old, limit, [&](const Thing& thing) { return isSame(thing, *now); });
    if (same == limit) {
      spoil(now->place);
      continue;
    }
    for (; old != same; ++old) spoil(old->place);
    ++old;
  }
  for (; old != lastEnd; ++old) spoil(old->place);
}

// Neighbours are drawn as one where that costs less.
void Changes::spoil(Rect place) {
  // Edges may reach into the next pixel.
  const Vec2 low(std::floor(place.x) - 1, std::floor(place.y) - 1);
  place = common({low.x, low.y, std::ceil(place.right()) + 1 - low.x, std::ceil(place.top()) + 1 - low.y},
                 Rect(0, 0, ground_.width, ground_.height));
  if (isEmpty(place)) return;
  // The pixels that a merged rectangle would cover needlessly: two squares of 10 by 10 with a gap
  // of 10 between them add 300 - 200 = 100. Overlap can make it negative.
  const auto addedBy = [&](const Rect& other) {
    return areaOf(around(place, other)) - areaOf(place) - areaOf(other);
  };
  // A merged place is larger and may now be close to others, so the search starts again. Each
  // round removes one rectangle, so it ends.
  while (!spoiled_.empty()) {
    const auto best = std::ranges::min_element(spoiled_, {}, addedBy);
    if (addedBy(*best) > extraCost && spoiled_.size() < most) break;
    place = around(place, *best);
    spoiled_.erase(best);
  }
  spoiled_.push_back(place);
}

}  // namespace engine
