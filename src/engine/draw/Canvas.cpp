/*
 * Keeps quads in memory, copies the changed ones into a vertex buffer and draws them in runs of
 * equal paint. Adding and changing quads marks their span in spoiled_, and nothing reaches the
 * card until draw. While a Changes object is noting, draw only reports the look and place of the
 * quads; otherwise it uploads the marked spans first and then issues the calls, picking a shader
 * program for each run.
 */
#include "engine/draw/Canvas.h"

#include "engine/draw/Changes.h"
#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

// The locations 0 to 2 are those that Canvas::upload fills. canvasPlace is taken before the matrix
// is applied, so clips are tested in the canvas's own space and hold when the canvas moves.
const char* const vertexShader = R"(
uniform mat4 matrix;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 texturePlace, canvasPlace;
out vec4 tint;
void main() {
  texturePlace = uv;
  canvasPlace = at.xy;
  tint = color;
  gl_Position = matrix * vec4(at, 1);
})";

// A clip comes as two vectors: centre and half size, then what one unit towards the inside adds to the alpha.
// The processor would take the time for textures, clips and masks also where there are none: see Renderer.
const char* const fragmentShader = R"(
uniform sampler2D picture;
uniform float alpha;
uniform bool isPremultiplied;
uniform int clipCount;
uniform vec4 clips[8];
uniform sampler2D shape;
uniform vec4 mask[4];  // part, place, border, border of the place
in vec2 texturePlace, canvasPlace;
in vec4 tint;
out vec4 pixel;
// From each side the shape goes on up to its border; between the borders it is solid.
float shapeHere() {
  vec2 at = (texturePlace - mask[0].xy) / mask[0].zw;
  vec2 low = mask[1].xy + min(at / mask[2].xy, 1.0) * mask[3].xy;
  vec2 high = mask[1].xy + mask[1].zw - min((1.0 - at) / mask[2].zw, 1.0) * mask[3].zw;
  return textureLod(shape, mix(low, high, step(0.5, at)), 0.0).a;
}
void main() {
#ifdef PLAIN
  vec4 color = vec4(1);
#else
  vec4 color = texture(picture, texturePlace);
  if (!isPremultiplied) color.rgb *= color.a;
#endif
  float opacity = tint.a * alpha;
#ifdef CLIPS
  for (int i = 0; i < clipCount; ++i) {
    vec2 inside = (clips[i * 2].zw - abs(canvasPlace - clips[i * 2].xy)) * clips[i * 2 + 1].xy;
    opacity *= clamp(min(inside.x, inside.y), 0.0, 1.0);
  }
#endif
#ifdef MASKS
  opacity *= shapeHere();
#endif
  pixel = color * vec4(tint.rgb, 1) * opacity;
})";

// These values follow the order of the uniform names in programFor; a new one must be added at the
// same position in both.
enum Uniform { matrix, alphaFactor, clipCount, clipList, isPremultiplied, shape, maskPlaces };

// All eight variants are made on the first call. The list never changes afterwards, so draw can
// tell programs apart by their address.
gpu::Program& programFor(bool clips, bool masks, bool isPlain) {
  static std::vector<gpu::Program> programs = [] {
    std::vector<gpu::Program> all;
    for (const char* plain : {"", "#define PLAIN\n"})
      for (const char* masks : {"", "#define MASKS\n"})
        for (const char* clips : {"", "#define CLIPS\n"})
          all.emplace_back(vertexShader, std::string(plain) + masks + clips + fragmentShader,
                           std::initializer_list<const char*>{"matrix", "alpha", "clipCount", "clips",
                                                              "isPremultiplied", "shape", "mask"});
    return all;
  }();
  // Clips vary fastest and plain slowest in the loops above: clips on a plain run without a mask
  // give 1 + 0 + 4 = 5.
  return programs[clips + 2 * masks + 4 * isPlain];
}

// Six corners for each quad; the same list serves all canvases.
void bindIndices(size_t quads) {
  static gpu::Handle buffer(gpu::Handle::Kind::buffer);
  static size_t capacity = 0;
  const bool isNew = buffer.renew();
  // The bound vertex array records this binding, so upload must bind its own first, and the buffer
  // is bound even when it is already large enough.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer.id());
  if (!isNew && quads <= capacity) return;
  // Doubling keeps a slowly growing canvas from rebuilding the list each time. The buffer keeps
  // its id when it grows, so the vertex arrays of other canvases still refer to it.
  capacity = std::max<size_t>({1024, quads, isNew ? 0 : capacity * 2});
  std::vector<uint32_t> indices;
  indices.reserve(capacity * 6);
  for (uint32_t first = 0; first < capacity * 4; first += 4)
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)),
               indices.data(), GL_STATIC_DRAW);
}

Vec4 asVector(const Rect& rect) { return {rect.x, rect.y, rect.width, rect.height}; }

// The shape goes on texture unit 1. Unit 0 is made active again because draw binds the picture of
// the next run without choosing a unit.
void useMask(const gpu::Program& program, const Mask& mask) {
  glActiveTexture(GL_TEXTURE1);
  gpu::bind(mask.texture.get());
  glActiveTexture(GL_TEXTURE0);
  program.set(shape, 1);
  program.set(maskPlaces,
              std::vector{asVector(mask.part), asVector(mask.place), mask.border, mask.placeBorder});
}

std::vector<Vec4> asUniforms(const std::vector<ClipRegion>& clips) {
  std::vector<Vec4> list;
  for (const ClipRegion& clip : clips) {
    const Vec2 center = clip.region.center();
    list.push_back({center, clip.region.width / 2, clip.region.height / 2});
    // The shader multiplies the distance to the edge by these factors: with a softness of 10, a
    // point 5 inside the edge gets an alpha of 0.5. The lower bound avoids a division by zero and
    // makes an edge without softness practically hard.
    list.push_back({1 / std::max(clip.softness.x, 1e-4f), 1 / std::max(clip.softness.y, 1e-4f), 0, 0});
  }
  return list;
}

// Textures count by their address, not by their pixels, so new content in the same texture does
// not change this number.
uint64_t lookOfPaint(const Paint& paint) {
  const Mask& mask = paint.mask;
  return lookOf(paint.texture.get(), paint.blend, mask.texture.get(), mask.part, mask.place, mask.border,
                mask.placeBorder);
}

Rect placeOf(const Quad& quad, const Mat4& toPicture, const Rect& viewport) {
  Footprint footprint;
  for (const Corner& corner : quad) footprint.add(toPicture * Vec4(corner.at, 1));
  return footprint.in(viewport);
}

// Without blending, even a transparent quad overwrites what lies below it. Otherwise one visible
// corner is enough, since the colour is interpolated across the quad. The alpha is the top byte,
// as packed puts it.
bool leavesTrace(Blend blend, float alpha, const Quad& quad) {
  const auto isSeen = [](const Corner& corner) { return corner.color >> 24 > 0; };
  return blend == Blend::none || (alpha > 0 && std::ranges::any_of(quad, isSeen));
}

}  // namespace

struct Canvas::OnCard {
  gpu::Handle corners{gpu::Handle::Kind::buffer}, layout{gpu::Handle::Kind::vertexArray};
  size_t capacity = 0;  // in quads
};

// Red is the lowest byte, so opaque red is 0xFF0000FF. In little-endian memory the bytes lie as
// red, green, blue, alpha, the order in which the vertex attribute reads them.
uint32_t packed(Color color) {
  const auto byte = [](float part) {
    return static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
  };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

Quad makeQuad(Rect place, Rect uv, Color color) {
  const uint32_t paint = packed(color);
  return {Corner{{place.x, place.y, 0}, {uv.x, uv.y}, paint},
          {{place.x, place.top(), 0}, {uv.x, uv.top()}, paint},
          {{place.right(), place.top(), 0}, {uv.right(), uv.top()}, paint},
          {{place.right(), place.y, 0}, {uv.right(), uv.y}, paint}};
}

// The constructor and destructor stand below OnCard because unique_ptr needs the complete type to
// delete it.
Canvas::Canvas() : onCard_(new OnCard) {}
Canvas::~Canvas() = default;

void Canvas::clear() {
  quads_.clear();
  runs_.clear();
  spoiled_.clear();
}

// Only the last run is compared, as joining an earlier one would break the drawing order. A run
// begins where the one before it ends, so its end is all that is stored. An empty list returns
// before it could make an empty run.
size_t Canvas::add(const Paint& paint, std::span<const Quad> quads) {
  const size_t place = quads_.size();
  if (quads.empty()) return place;
  quads_.insert(quads_.end(), quads.begin(), quads.end());
  if (runs_.empty() || runs_.back().paint != paint) runs_.push_back({paint, 0});
  runs_.back().end = quads_.size();
  spoil(place, quads_.size());
  return place;
}

// Runs are left alone, so the quads keep the paint they were added with. The range is checked
// before anything is written.
void Canvas::change(size_t place, std::span<const Quad> quads) {
  if (place + quads.size() > quads_.size())
    throw std::out_of_range("these quads were never added to the canvas");
  std::copy(quads.begin(), quads.end(), quads_.begin() + static_cast<std::ptrdiff_t>(place));
  spoil(place, place + quads.size());
}

// Changes that lie close together go out as one: a call costs more than a few quads.
void Canvas::spoil(size_t begin, size_t end) {
  constexpr size_t close = 32;
  // Finds the first span that does not end too far before the new one. With {0, 4} marked, {30,
  // 31} joins it because 30 <= 4 + 32, while {40, 41} becomes a span of its own.
  auto next =
      std::find_if(spoiled_.begin(), spoiled_.end(), [=](Span span) { return begin <= span.end + close; });
  if (next == spoiled_.end() || end + close < next->begin) {
    spoiled_.insert(next, {begin, end});
    return;
  }
  next->begin = std::min(next->begin, begin);
  next->end = std::max(next->end, end);
  // The grown span may now come close to those behind it, so they are taken in until a gap of more
  // than 32 quads is left.
  while (next + 1 != spoiled_.end() && (next + 1)->begin <= next->end + close) {
    next->end = std::max(next->end, (next + 1)->end);
    spoiled_.erase(next + 1);
  }
}

void Canvas::upload() {
  OnCard& card = *onCard_;
  const auto bytes = [](size_t quads) { return static_cast<GLsizeiptr>(quads * sizeof(Quad)); };
  // The single | is deliberate: with || the second handle would not be renewed when the first one
  // is new.
  const bool isNew = card.corners.renew() | card.layout.renew();
  glBindVertexArray(card.layout.id());
  glBindBuffer(GL_ARRAY_BUFFER, card.corners.id());
  bindIndices(quads_.size());
  if (isNew) {
    const auto attribute = [](int place, int count, GLenum type, size_t offset) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Corner),
                            reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(Corner, at));
    attribute(1, 2, GL_FLOAT, offsetof(Corner, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
  }
  // Half as much again is reserved, so 100 quads get room for 150. New storage has no content,
  // hence everything is marked for sending.
  if (isNew || card.capacity < quads_.size()) {
    card.capacity = quads_.size() + quads_.size() / 2;
    glBufferData(GL_ARRAY_BUFFER, bytes(card.capacity), nullptr, GL_DYNAMIC_DRAW);
    spoiled_.assign(1, {0, quads_.size()});
  }
  for (const Span span : spoiled_)
    glBufferSubData(GL_ARRAY_BUFFER, bytes(span.begin), bytes(span.end - span.begin), &quads_[span.begin]);
}

void Canvas::draw(const View& view) {
  // Applied from right to left: canvas to world, world to camera, camera to picture.
  const Mat4 toPicture = view.projection * view.view * transform;
  Rect shown = common(view.viewport, gpu::limit().value_or(view.viewport));
  for (const ClipRegion& clip : clips)
    shown = common(shown, placeOf(makeQuad(clip.region, {}), toPicture, view.viewport));
  // Marked spans survive this return, so a canvas out of sight uploads its changes only once it is
  // seen.
  if (quads_.empty() || isEmpty(shown)) return;
  const auto placeIn = [&](size_t quad) {
    return common(shown, placeOf(quads_[quad], toPicture, view.viewport));
  };
  if (Changes* changes = Changes::noting()) {
    // Matrix, viewport, alpha and clips enter the look of each quad, so moving or fading the
    // canvas changes them all.
    uint64_t all = lookOf(toPicture, view.viewport, alpha);
    for (const ClipRegion& clip : clips) all = lookOf(all, clip);
    size_t i = 0;
    for (const Run& run : runs_) {
      const uint64_t paint = lookOf(all, lookOfPaint(run.paint));
      for (; i < run.end; ++i)
        if (leavesTrace(run.paint.blend, alpha, quads_[i]))
          changes->add(lookOf(paint, quads_[i]), placeIn(i));
    }
    return;
  }
  if (gpu::isReady()) upload();
  // The spans are still needed here for counting, which is why upload does not clear them. The
  // counts are kept up even when there is nothing to draw with.
  for (const Span span : spoiled_) {
    ++drawCount().uploads;
    drawCount().uploadedBytes += (span.end - span.begin) * sizeof(Quad);
  }
  spoiled_.clear();
  drawCount().calls += static_cast<int>(runs_.size());
  drawCount().triangles += static_cast<int>(quads_.size()) * 2;
  if (!gpu::isReady()) return;

  gpu::setViewport(view);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  // The shader holds eight clip vectors, two for each clip, which is the same limit as maxClips.
  const int count = static_cast<int>(std::min(clips.size(), maxClips));
  const gpu::Program* last = nullptr;
  size_t next = 0;
  for (const Run& run : runs_) {
    // Under a limit, quads outside it are dropped from both ends of the run; those in the middle
    // stay, so that the run remains one call.
    size_t begin = std::exchange(next, run.end), end = run.end;
    while (gpu::limit() && begin < end && isEmpty(placeIn(begin))) ++begin;
    while (gpu::limit() && begin < end && isEmpty(placeIn(end - 1))) --end;
    if (begin == end) continue;
    const bool isMasked = run.paint.mask.texture != nullptr;
    gpu::Program& program = programFor(count > 0, isMasked, !run.paint.texture);
    // These values are the same for all runs of this draw, so they are set only when the program
    // differs from that of the last run.
    if (std::exchange(last, &program) != &program) {
      program.use();
      program.set(matrix, toPicture);
      program.set(alphaFactor, alpha);
      program.set(clipCount, count);
      if (count) program.set(clipList, asUniforms(clips));
    }
    gpu::setBlend(run.paint.blend);
    gpu::bind(run.paint.texture.get());
    if (isMasked) useMask(program, run.paint.mask);
    program.set(isPremultiplied, run.paint.texture && run.paint.texture->isPremultiplied);
    // The offset is in bytes: a run from quad 3 starts at 3 * 6 * 4 = 72.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((end - begin) * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(begin * 6 * sizeof(uint32_t)));
  }
}

}  // namespace engine
