// Finds out where a picture differs from the last one of the same place, so that only there it is drawn
// again.
//
// Whoever is about to draw says of each thing, in drawing order, what it looks like and where. What has come,
// gone, changed or taken another place in the order spoils the pixels that it covers.
#pragma once

#include "engine/math/vector.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// A number for a look: another one for each list of values. They must hold no bytes without meaning.
template <class... T>
uint64_t lookOf(const T&... values) {
  uint64_t look = 0;
  const auto take = [&](const auto& value) {
    const std::string_view bytes(reinterpret_cast<const char*>(&value), sizeof value);
    look = (look ^ std::hash<std::string_view>()(bytes)) * 0x9E3779B97F4A7C15u;
    look ^= look >> 32;
  };
  (take(values), ...);
  return look;
}

// The pixels that some corners take up in a picture.
class Footprint {
 public:
  void add(const Vec4& corner);  // as a view projects it
  // Of what crosses the camera's own plane nobody can say; it counts as all over the viewport.
  Rect in(const Rect& viewport) const;

 private:
  Vec2 low_{1e9f}, high_{-1e9f};
  bool crosses_ = false;
};

Rect common(const Rect& one, const Rect& other);  // without size when they lie apart
inline bool isEmpty(const Rect& place) { return place.width <= 0 || place.height <= 0; }

class Changes {
 public:
  void begin(int width, int height);
  void add(uint64_t look, const Rect& place);
  void spoil(Rect place);  // what lies there looks different, for a reason that nobody else tells
  // Whole pixels, in as few rectangles as are worth it; none when the picture is the last one.
  std::vector<Rect> end();
  void forget() { width_ = 0; }  // the last picture is lost

 private:
  struct Thing {
    uint64_t look;
    Rect place;
  };
  void compare();

  int width_ = 0, height_ = 0;
  bool isNew_ = true;
  std::vector<Thing> last_, now_;
  std::vector<Rect> spoiled_;
};

}  // namespace engine
