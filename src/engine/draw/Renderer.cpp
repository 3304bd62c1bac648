/*
 * Turns a list of surfaces into draw calls. Renderer::draw filters them by queue, layer and
 * visibility, sorts them, lets join merge neighbours of one batch, then sets up a program and
 * state for each result and draws its mesh. While Changes is noting, the same filter runs, but
 * each surface is only hashed with the rectangle it covers, and nothing is sorted or drawn. So
 * whatever alters the picture has to enter these hashes too.
 */
#include "engine/draw/Renderer.h"

#include "engine/draw/Changes.h"
#include "engine/draw/gpu.h"
#include "engine/draw/shaders.h"

#include <GLES3/gl3.h>
#include <tuple>

namespace engine {
namespace {

// Where the processor draws, each step of a shader takes its time, needed or not. So every way of drawing has
// a program of its own, with the steps that it defines.

// The corners of what turns to the camera move to where it sees them: see Mesh::Facing.
const char* const surfaceVertices = R"(
uniform mat4 seen, placed;
uniform vec4 textureFrame, camera, right, up;
uniform int facing;
layout(location = 0) in vec3 point;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec3 normal;
out vec2 texturePlace;
out vec4 tint;
void main() {
  vec4 at = placed * vec4(point, 1);
#ifdef TURNS
  if (facing == 1) {
    vec3 line = mat3(placed) * normal, side = cross(line, camera.xyz - at.xyz * camera.w);
    at.xyz += side * (length(line) / max(length(side), 1e-9));
  } else {
    at += right * normal.x + up * normal.y;
  }
#endif
  texturePlace = uv * textureFrame.zw + textureFrame.xy;
  tint = color;
  gl_Position = seen * at;
})";

const char* const surfacePixels = R"(
uniform sampler2D picture;
uniform vec4 materialColor;
uniform float cutoff, sliceEnd;
in vec2 texturePlace;
in vec4 tint;
out vec4 pixel;
void main() {
  vec2 place = texturePlace;
#ifdef PIE
  vec2 way = texturePlace - 0.5;
  float angle = mod(degrees(atan(way.x, way.y)), 360.0);
  place.x = place.x * 0.5 + (angle < sliceEnd ? 0.0 : 0.5);
#endif
  vec4 color = texture(picture, place) * tint * materialColor;
#ifdef CUTS
  if (color.a < cutoff) discard;
#endif
#ifdef OPAQUE
  color.a = 1.0;
#endif
  pixel = vec4(color.rgb * color.a, color.a);
})";

// The order must be that of the names given to gpu::Program in programOf, since these values serve
// as places in that list.
enum SurfaceUniform {
  seen,
  placed,
  textureFrame,
  camera,
  right,
  up,
  facing,
  materialColor,
  cutoff,
  sliceEnd
};

// Programs are kept by their defines, so materials with the same steps share one. References stay
// valid as the map grows, which lets draw compare programs by address.
gpu::Program& programOf(const Material& material, bool turnsToCamera) {
  static std::map<std::string, gpu::Program> programs;
  std::string steps;
  if (turnsToCamera) steps += "#define TURNS\n";
  if (material.shader == "UI/Pie") steps += "#define PIE\n";
  if (material.cutoff > 0) steps += "#define CUTS\n";
  if (material.blend == Blend::none) steps += "#define OPAQUE\n";
  const auto known = programs.find(steps);
  if (known != programs.end()) return known->second;
  const gpu::Program made(steps + surfaceVertices, steps + surfacePixels,
                          {"seen", "placed", "textureFrame", "camera", "right", "up", "facing",
                           "materialColor", "cutoff", "sliceEnd"});
  return programs.emplace(steps, made).first->second;
}

// Without the number the end is 0, which no angle lies below, so the whole disc shows the rest.
float sliceEndOf(const Material& pie) {
  const auto end = pie.numbers.find("_D1P");
  return end == pie.numbers.end() ? 0 : end->second;
}

constexpr int firstTransparent = 2500;

// The pixels that the box takes up; none when all of its corners lie beyond one edge of the picture.
Rect placeOf(const Box& box, const Mat4& toPicture, const Rect& viewport) {
  Footprint footprint;
  // One bit for each of six edges: the low three for beyond +w, the high three for beyond -w. A
  // corner inside an edge clears its bit, so a bit survives only if all eight corners are outside:
  // with x = 2 and w = 1 at each corner, bit 0 stays. A box that surrounds the view clears them
  // all and is kept.
  int beyond = 0b111111;
  for (int corner = 0; corner < 8; ++corner) {
    const Vec3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
    const Vec4 at = toPicture * Vec4(box.center + box.size * side, 1);
    footprint.add(at);
    for (int axis = 0; axis < 3; ++axis) {
      if (at[axis] <= at.w) beyond &= ~(1 << axis);
      if (at[axis] >= -at.w) beyond &= ~(8 << axis);
    }
  }
  return beyond ? Rect() : footprint.in(viewport);
}

uint64_t lookOfMaterial(const Material& material) {
  // The slice end counts only for a pie; elsewhere -1 stands in, so a number the shader ignores
  // causes no change.
  return lookOf(material.texture.get(), material.textureOffset, material.textureScale, material.color,
                material.queue, material.blend, material.cull, material.writesDepth, material.testsDepth,
                material.cutoff, material.shader == "UI/Pie" ? sliceEndOf(material) : -1);
}

// Specks fly all over the picture, so each of them counts by itself.
void noteSpecks(const View& view, const Surface& surface, uint64_t look, Changes& changes) {
  const Mesh& mesh = *surface.mesh;
  const Mat4 toPicture = view.projection * view.view, camera = inverse(view.view);
  // Leftover points that do not make four are skipped. Each point needs a normal and a uv, as at()
  // throws without them; colors may be missing.
  for (size_t first = 0; first + 4 <= mesh.points().size(); first += 4) {
    uint64_t speck = look;
    Footprint footprint;
    for (size_t i = first; i < first + 4; ++i) {
      const Vec3 &point = mesh.points()[i], &way = mesh.normals().at(i);
      speck = lookOf(speck, point, way, mesh.uvs().at(i));
      if (i < mesh.colors().size()) speck = lookOf(speck, mesh.colors()[i]);
      // Moves the corner along the camera's right and up just as the vertex shader does; the two
      // must stay alike, or the noted rectangle misses the speck.
      footprint.add(toPicture * (surface.transform * Vec4(point, 1) + camera[0] * way.x + camera[1] * way.y));
    }
    changes.add(speck, footprint.in(view.viewport));
  }
}

void note(const View& view, const Surface& surface, bool isJoined, const Rect& place, Changes& changes) {
  const uint64_t look = lookOf(view.view, view.projection, view.viewport, surface.transform, surface.alpha,
                               surface.part, lookOfMaterial(*surface.material),
                               isJoined);  // which may move an edge by a hair
  if (surface.mesh->facing == Mesh::Facing::specks)
    noteSpecks(view, surface, look, changes);
  else
    changes.add(lookOf(look, surface.mesh->version()), place);
}

void setState(const Material& material, const Surface& surface) {
  gpu::setBlend(material.blend);
  material.testsDepth ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
  glDepthMask(material.writesDepth);
  // What turns to the camera may be wound either way on the picture, so culling could hide it.
  if (material.cull == Material::Cull::none || surface.mesh->facing != Mesh::Facing::fixed)
    return glDisable(GL_CULL_FACE);
  glEnable(GL_CULL_FACE);
  glCullFace(material.cull == Material::Cull::back ? GL_BACK : GL_FRONT);
  // A scale of (-1, 1, 1) has determinant -1 and turns clockwise triangles around, so the front
  // must be swapped for the right side to be culled.
  const bool isMirrored = determinant(glm::mat3(surface.transform)) < 0;
  glFrontFace(isMirrored ? GL_CCW : GL_CW);
}

void setView(const gpu::Program& shader, const View& view) {
  shader.set(seen, view.projection * view.view);
  // Where the camera stands, or, when it sees everything from the same side, the way to it.
  const Mat4 place = inverse(view.view);
  // The last part tells the shader which it is: with 1 the point is subtracted from the camera's
  // place, with 0 the direction is used as it is.
  shader.set(camera, view.projection[3][3] == 0 ? place[3] : -place[2]);
  shader.set(right, place[0]);
  shader.set(up, place[1]);
}

void describe(const gpu::Program& shader, const Surface& surface) {
  const Material& material = *surface.material;
  const Color tint = material.color;
  setState(material, surface);
  shader.set(placed, surface.transform);
  shader.set(textureFrame, Vec4(material.textureOffset, material.textureScale));
  shader.set(facing, static_cast<int>(surface.mesh->facing));
  // The surface's alpha fades the material's: 0.5 and 0.5 give 0.25. With Blend::none the shader
  // overrides the result with 1.
  shader.set(materialColor, Vec4(tint.r, tint.g, tint.b, tint.a * surface.alpha));
  shader.set(cutoff, material.cutoff);
  shader.set(sliceEnd, sliceEndOf(material));
  gpu::bind(material.texture.get());
}

}  // namespace

// Makes the programs before the first picture needs them. The nine shaders, each with and without
// turning, ask 18 times but share 8 programs. Adds up what use() returns, or gives 0 when the card
// is not ready.
int warmUpShaders() {
  int made = 0;
  if (!gpu::isReady()) return made;
  for (const std::string_view name : shaderNames()) {
    Material material;
    material.useShader(name);
    for (const bool turnsToCamera : {false, true}) made += programOf(material, turnsToCamera).use();
  }
  return made;
}

void Renderer::draw(const View& view, std::span<const Surface> surfaces, Queues queues) {
  const Mat4 toPicture = view.projection * view.view;
  order_.clear();
  for (const Surface& surface : surfaces) {
    if (!surface.mesh || !surface.material || surface.material->shader.empty()) continue;
    // The upper end is left out, so ranges that meet, such as up to 4000 and from 4000, draw
    // nothing twice.
    if (surface.material->queue < queues.from || surface.material->queue >= queues.to) continue;
    if (!(view.layers >> surface.layer & 1)) continue;
    const Joiner::Piece* piece = joiner_.find(surface);
    const Box box = surface.mesh->bounds();
    const Rect place = placeOf(box, toPicture * surface.transform, view.viewport);
    if (isEmpty(place)) continue;
    if (Changes* changes = Changes::noting()) {
      note(view, surface, piece, place, *changes);
      continue;
    }
    // What is joined goes to the graphics card anew whenever a piece is left out.
    if (!piece && isEmpty(common(place, gpu::limit().value_or(place)))) continue;
    // Depth grows away from the camera. Negated for transparent ones, depths 10 and 4 become -10
    // and -4, so the farther is drawn first.
    const float depth = (view.view * surface.transform * Vec4(box.center, 1)).z;
    const bool isOpaque = surface.material->queue < firstTransparent;
    // Transparent pieces keep batch 0, because there distance alone has to decide the order; they
    // join only if they happen to be neighbours.
    order_.push_back(
        {&surface, piece, isOpaque && piece ? piece->batch->number : 0, isOpaque ? depth : -depth});
  }
  if (Changes::noting()) return gpu::clear(view);
  // Being stable, it leaves surfaces of equal queue, batch and depth in the order given, so they
  // do not swap from frame to frame.
  std::stable_sort(order_.begin(), order_.end(), [](const Entry& a, const Entry& b) {
    return std::tie(a.surface->material->queue, a.batch, a.depth) <
           std::tie(b.surface->material->queue, b.batch, b.depth);
  });
  // Must come before drawing, as it fills drawn_ and finishes the batches' meshes.
  join();

  if (gpu::isReady()) {
    gpu::clear(view);
    gpu::setViewport(view);
  }
  const gpu::Program* last = nullptr;
  for (const Surface& surface : drawn_) {
    if (gpu::isReady()) {
      gpu::Program& program = programOf(*surface.material, surface.mesh->facing != Mesh::Facing::fixed);
      // A view's uniforms are set only when the program changes, since they stay with the program
      // while it draws further surfaces.
      if (std::exchange(last, &program) != &program) {
        program.use();
        setView(program, view);
      }
      describe(program, surface);
    }
    surface.mesh->draw(surface.part);
  }
}

// From the surfaces in their order to those that are drawn: neighbours of one batch become one.
void Renderer::join() {
  drawn_.clear();
  std::vector<Joiner::Batch*> begun;
  const Joiner::Batch* last = nullptr;
  for (const Entry& entry : order_) {
    Joiner::Batch* batch = entry.piece ? entry.piece->batch : nullptr;
    // The last drawn surface is read only when this batch equals the one before, so drawn_ is not
    // empty then. A batch interrupted by another surface starts a new part: A, A, B, A becomes
    // three draws.
    if (!batch || batch != last || drawn_.back().alpha != entry.surface->alpha) {
      Surface& drawn = drawn_.emplace_back(*entry.surface);
      if (batch) {
        drawn.mesh = &batch->mesh;
        // The joined mesh is drawn without a transform, so its points have to be in world space.
        drawn.transform = Mat4(1);
        drawn.part = batch->begin();
        // Part 0 marks the batch's first run in this draw, so it is listed, and later finished,
        // once.
        if (drawn.part == 0) begun.push_back(batch);
      }
    }
    if (batch) batch->add(entry.piece->triangles);
    last = batch;
  }
  // Waits until every run has added its triangles, because later parts belong to the same mesh.
  for (Joiner::Batch* batch : begun) batch->finish();
}

}  // namespace engine
