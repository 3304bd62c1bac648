// Keeps a picture up to date: where it differs from the last one it is drawn again, and nowhere else.
//
// Everything is drawn twice. First it is only noted what each thing looks like and where it lies; what has
// come, gone, changed or taken another place in the order spoils the pixels that it covers. Then it is drawn
// in earnest, once within each spoiled place.
#pragma once

#include "engine/draw/View.h"

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

namespace engine {

class Changes {
 public:
  // Returns the places that were drawn, in whole pixels; none when the picture is the last one.
  std::vector<Rect> draw(int width, int height, const std::function<void()>& draw);
  void spoil(Rect place);  // what lies there will look different, though nobody can tell by what is drawn

  // For whoever draws: null in earnest.
  static Changes* noting();
  void add(uint64_t look, const Rect& place);

 private:
  struct Thing {
    uint64_t look;
    Rect place;
  };
  void compare();

  struct Ground {
    int width = 0, height = 0;
    uint64_t era = 0;  // see gpu::drawAnew
    bool operator==(const Ground&) const = default;
  };
  Ground ground_;
  std::vector<Thing> last_, now_;
  std::vector<Rect> spoiled_;
};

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

}  // namespace engine
