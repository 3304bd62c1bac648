/*
 * Builds camera matrices and carries points between the world and a viewport. Both ways pass
 * through drawn coordinates, which run from -1 to 1 across the picture: toViewport() divides by w
 * to get there, and the way back applies the inverse of projection * view and divides by w again.
 */
#include "engine/math/projection.h"

#include <cmath>

namespace engine {
namespace {

// The depth of what is drawn runs from -1 at the near plane to 1 at the far one.
Vec3 unproject(Vec3 drawn, const Mat4& view, const Mat4& projection) {
  const Vec4 point = inverse(projection * view) * Vec4(drawn, 1);
  return Vec3(point) / point.w;
}

Vec2 toDrawn(Vec2 point, Rect viewport) {
  return {(point.x - viewport.x) / viewport.width * 2 - 1, (point.y - viewport.y) / viewport.height * 2 - 1};
}

}  // namespace

Mat4 perspective(float heightAngle, float aspect, float near, float far) {
  // The factor is pi / 360, which halves the angle and turns it into radians; 90 degrees give a
  // reach of 1.
  const float reach = 1 / std::tan(heightAngle * 0.0087266463f);
  Mat4 matrix(0);
  matrix[0][0] = reach / aspect;
  matrix[1][1] = reach;
  matrix[2][2] = (far + near) / (far - near);
  // Puts the depth into w, so that the division by w makes far things small.
  matrix[2][3] = 1;
  // At z = near the sum is -near, and divided by w = near it gives -1.
  matrix[3][2] = -2 * far * near / (far - near);
  return matrix;
}

Mat4 orthographic(float halfHeight, float aspect, float near, float far) {
  Mat4 matrix(1);
  matrix[0][0] = 1 / (halfHeight * aspect);
  matrix[1][1] = 1 / halfHeight;
  matrix[2][2] = 2 / (far - near);
  matrix[3][2] = -(far + near) / (far - near);
  return matrix;
}

Mat4 viewFrom(Vec3 position, Quat rotation) {
  Mat4 matrix = glm::mat4_cast(conjugate(rotation));
  // Points are shifted before they are turned, so the last column is -position already turned. The
  // conjugate undoes the rotation only if that has length 1.
  matrix[3] = matrix * Vec4(-position, 1);
  return matrix;
}

Vec3 toViewport(Vec3 world, const Mat4& view, const Mat4& projection, Rect viewport) {
  const Vec4 seen = view * Vec4(world, 1), drawn = projection * seen;
  return {viewport.x + (drawn.x / drawn.w + 1) / 2 * viewport.width,
          viewport.y + (drawn.y / drawn.w + 1) / 2 * viewport.height, seen.z};
}

Vec3 fromViewport(Vec3 point, const Mat4& view, const Mat4& projection, Rect viewport) {
  // point.z is a distance before the camera, and unproject() wants a drawn depth, so a point
  // straight ahead at that distance is projected first.
  const Vec4 ahead = projection * Vec4(0, 0, point.z, 1);
  return unproject(Vec3(toDrawn(point, viewport), ahead.z / ahead.w), view, projection);
}

Ray rayThrough(Vec2 point, const Mat4& view, const Mat4& projection, Rect viewport) {
  const Vec2 drawn = toDrawn(point, viewport);
  const Vec3 near = unproject(Vec3(drawn, -1), view, projection);
  return {near, normalize(unproject(Vec3(drawn, 1), view, projection) - near)};
}

}  // namespace engine
