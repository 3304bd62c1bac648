/*
 * Draws a star of short debug lines around a point.
 */
#include "battle/view/effects/EffectGunBullet.h"

#include "core/Debug.h"
#include "engine/math/angles.h"

COMPONENT(EffectGunBullet, detonationDistance)

void EffectGunBullet::drawPoint(engine::Vec3 pt, engine::Color cl) {
  constexpr float length = 0.1f, step = 45;
  // Eight angles, 0 to 315, on each of two axes give 64 lines.
  for (float x = 0; x < 360; x += step)
    for (float y = 0; y < 360; y += step)
      Debug::DrawLine(pt, pt + engine::fromAngles({x, y, 0}) * engine::Vec3(0, 0, length), cl);
}
