// From the world to a picture and back, in left-handed space: what stands before a camera has a positive
// depth.
#pragma once

#include "engine/math/rays.h"
#include "engine/math/vector.h"

namespace engine {

Mat4 perspective(float heightAngle, float aspect, float near,
                 float far);  // degrees; aspect is width by height
Mat4 orthographic(float halfHeight, float aspect, float near, float far);
Mat4 viewFrom(Vec3 position, Quat rotation);  // world to camera

// `viewport` may be in pixels or in parts of the screen; z is the depth before the camera.
Vec3 toViewport(Vec3 world, const Mat4& view, const Mat4& projection, Rect viewport);
Vec3 fromViewport(Vec3 point, const Mat4& view, const Mat4& projection, Rect viewport);
Ray rayThrough(Vec2 point, const Mat4& view, const Mat4& projection,
               Rect viewport);  // from the near plane on

}  // namespace engine
