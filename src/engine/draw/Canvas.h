// The flat drawing of one panel: coloured, textured quads that stay on the graphics card between frames.
//
// Whoever owns it adds its shapes in drawing order; neighbours of one texture and blend go out in one draw
// call. As long as the order and the number of quads stay, a shape that changes is written in its place and
// only that part is sent again. Moving, fading and clipping the whole canvas sends nothing.
#pragma once

#include "engine/draw/Changes.h"
#include "engine/draw/Texture.h"
#include "engine/draw/View.h"

#include <array>
#include <span>
#include <vector>

namespace engine {

uint32_t packed(Color color);

struct Corner {
  Vec3 at;
  Vec2 uv;
  uint32_t color;
};

// Lower left, upper left, upper right, lower right; any four points will do.
using Quad = std::array<Corner, 4>;
Quad makeQuad(Rect place, Rect uv, Color color = {});

// Cuts a picture to the shape of another one, whose edges keep their size. The picture lies at `part` of its
// own texture, the shape at `place` of its texture; the borders (left, bottom, right, top) are parts of the
// picture and of the shape's texture.
struct Mask {
  TexturePtr texture;  // without one, nothing is cut
  Rect part, place;
  Vec4 border{0.5f}, placeBorder{0};
  bool operator==(const Mask&) const = default;
};

struct Paint {
  TexturePtr texture;  // without one, the quads are plain
  Blend blend = Blend::alpha;
  Mask mask = {};
  bool operator==(const Paint&) const = default;
};

// Shows what lies in the region and fades towards its edge over the given width on each side.
struct ClipRegion {
  Rect region;
  Vec2 softness{0, 0};
};

class Canvas {
 public:
  Canvas();
  ~Canvas();

  void clear();
  size_t add(const Paint& paint,
             std::span<const Quad> quads);  // above all that was added before; returns its place
  void change(size_t place, std::span<const Quad> quads);
  size_t size() const { return quads_.size(); }

  Mat4 transform{1};  // from the canvas to the world
  float alpha = 1;
  static constexpr size_t maxClips = 4;
  std::vector<ClipRegion> clips;  // in the canvas's own space: its own and those of the panels around it

  void tell(const View& view, Changes& changes) const;  // what it is about to draw
  void draw(const View& view);

 private:
  struct Run {
    Paint paint;
    size_t end;  // the quad after its last
  };
  struct Span {
    size_t begin, end;
  };
  struct OnCard;
  void spoil(size_t begin, size_t end);
  void upload();
  Rect shownIn(const View& view) const;
  Span trim(Span quads, const View& view, const Rect& shown) const;

  std::vector<Quad> quads_;
  std::vector<Run> runs_;
  std::vector<Span> spoiled_;  // in order, apart from each other
  std::unique_ptr<OnCard> onCard_;
};

}  // namespace engine
