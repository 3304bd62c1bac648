#include "engine/draw/Renderer.h"

#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

// The corners of what turns to the camera move to where it sees them: see Mesh::Facing.
const char* const vertexShader = R"(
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
  if (facing == 1) {
    vec3 line = mat3(placed) * normal, side = cross(line, camera.xyz - at.xyz * camera.w);
    at.xyz += side * (length(line) / max(length(side), 1e-9));
  } else if (facing == 2) {
    at += right * normal.x + up * normal.y;
  }
  texturePlace = uv * textureFrame.zw + textureFrame.xy;
  tint = color;
  gl_Position = seen * at;
})";

const char* const fragmentShader = R"(
uniform sampler2D picture;
uniform vec4 materialColor;
uniform float cutoff;
uniform bool isOpaque;
uniform float sliceEnd;  // of a pie; below 0 it is none
in vec2 texturePlace;
in vec4 tint;
out vec4 pixel;
vec2 placeInPie() {
  vec2 way = texturePlace - 0.5;
  float angle = mod(degrees(atan(way.x, way.y)), 360.0);
  return vec2(texturePlace.x * 0.5 + (angle < sliceEnd ? 0.0 : 0.5), texturePlace.y);
}
void main() {
  vec4 color = texture(picture, sliceEnd < 0.0 ? texturePlace : placeInPie()) * tint * materialColor;
  if (color.a < cutoff) discard;
  if (isOpaque) color.a = 1.0;
  pixel = vec4(color.rgb * color.a, color.a);
})";

enum Uniform {
  seen,
  placed,
  textureFrame,
  camera,
  right,
  up,
  facing,
  materialColor,
  cutoff,
  isOpaque,
  sliceEnd
};

gpu::Program& program() {
  static gpu::Program program(vertexShader, fragmentShader,
                              {"seen", "placed", "textureFrame", "camera", "right", "up", "facing",
                               "materialColor", "cutoff", "isOpaque", "sliceEnd"});
  return program;
}

constexpr int firstTransparent = 2500;

// Whether all corners of the box lie beyond one edge of the picture.
bool isOutside(const Box& box, const Mat4& toPicture) {
  int beyond = 0b111111;
  for (int corner = 0; corner < 8 && beyond; ++corner) {
    const Vec3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
    const Vec4 at = toPicture * Vec4(box.center + box.size * side, 1);
    for (int axis = 0; axis < 3; ++axis) {
      if (at[axis] <= at.w) beyond &= ~(1 << axis);
      if (at[axis] >= -at.w) beyond &= ~(8 << axis);
    }
  }
  return beyond != 0;
}

void setState(const Material& material, const Surface& surface) {
  gpu::setBlend(material.blend);
  material.testsDepth ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
  glDepthMask(material.writesDepth);
  if (material.cull == Material::Cull::none || surface.mesh->facing != Mesh::Facing::fixed)
    return glDisable(GL_CULL_FACE);
  glEnable(GL_CULL_FACE);
  glCullFace(material.cull == Material::Cull::back ? GL_BACK : GL_FRONT);
  const bool isMirrored = determinant(glm::mat3(surface.transform)) < 0;
  glFrontFace(isMirrored ? GL_CCW : GL_CW);
}

void describe(const Surface& surface) {
  const Material& material = *surface.material;
  const gpu::Program& shader = program();
  const Color tint = material.color;
  setState(material, surface);
  shader.set(placed, surface.transform);
  shader.set(textureFrame, Vec4(material.textureOffset, material.textureScale));
  shader.set(facing, static_cast<int>(surface.mesh->facing));
  shader.set(materialColor, Vec4(tint.r, tint.g, tint.b, tint.a * surface.alpha));
  shader.set(cutoff, material.cutoff);
  shader.set(isOpaque, material.blend == Blend::none);
  const auto end = material.numbers.find("_D1P");
  shader.set(sliceEnd, material.shader != "UI/Pie"     ? -1.0f
                       : end == material.numbers.end() ? 0.0f
                                                       : end->second);
  gpu::bind(material.texture.get());
}

}  // namespace

void Renderer::draw(const View& view, std::span<const Surface> surfaces, Queues queues) {
  const Mat4 toPicture = view.projection * view.view;
  order_.clear();
  for (const Surface& surface : surfaces) {
    if (!surface.mesh || !surface.material || surface.material->shader.empty()) continue;
    if (surface.material->queue < queues.from || surface.material->queue >= queues.to) continue;
    if (!(view.layers >> surface.layer & 1)) continue;
    const Box box = surface.mesh->bounds();
    if (isOutside(box, toPicture * surface.transform)) continue;
    const float depth = (view.view * surface.transform * Vec4(box.center, 1)).z;
    order_.push_back({&surface, surface.material->queue < firstTransparent ? depth : -depth});
  }
  std::stable_sort(order_.begin(), order_.end(), [](const Entry& a, const Entry& b) {
    const int one = a.surface->material->queue, other = b.surface->material->queue;
    return one != other ? one < other : a.depth < b.depth;
  });

  if (gpu::isReady()) {
    gpu::setViewport(view);
    gpu::clear(view);
    program().use();
    program().set(seen, toPicture);
    // Where the camera stands, or, when it sees everything from the same side, the way to it.
    const Mat4 place = inverse(view.view);
    program().set(camera, view.projection[3][3] == 0 ? place[3] : -place[2]);
    program().set(right, place[0]);
    program().set(up, place[1]);
  }
  for (const Entry& entry : order_) {
    if (gpu::isReady()) describe(*entry.surface);
    entry.surface->mesh->draw(entry.surface->part);
  }
}

}  // namespace engine
