/*
 * Glides an arrow from one stronghold to another, fading it in at the start and out towards the
 * end. Create() leaves it hidden, and each Play() makes one pass and then calls back. The fade
 * mode tells the step handler which fade is due, so that fading out starts once in a pass.
 */
#include "war/battlefield/map/BFTransportIndicator.h"

#include "engine/math/angles.h"
#include "engine/tween/motions.h"
#include "engine/ui/Atlas.h"
#include "engine/view/MeshView.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/looks.h"
#include "war/battlefield/map/made.h"

#include <algorithm>

using engine::Ease;
using engine::Vec3;

COMPONENT(BFTransportIndicator, indicatorTextures, arrowGO)

namespace {

constexpr float speed = 1;      // units of the world a second
constexpr float fading = 0.5f;  // seconds, in and out
const Vec3 offset{0, 0.1f, 0};

double now() { return engine::Engine::get().clock.time(); }

}  // namespace

Ref<BFTransportIndicator> BFTransportIndicator::Create(Object& parent, const BFStronghold& start,
                                                       const BFStronghold& goal, int32_t user, bool isSelf,
                                                       OnIndicateFinished cb) {
  const auto made = makeOn<BFTransportIndicator>(parent);
  made->callback = std::move(cb);
  made->startPos = start.object().position() + offset;
  made->targetPos = goal.object().position() + offset;
  made->side = user;
  // Countries 1 and 2 take entries 0 and 1; the player's own arrow takes entry 2.
  show(*made->arrowGO, entryOf(made->indicatorTextures, isSelf ? 2 : user - 1));
  made->object().setActive(false);
  return made;
}

void BFTransportIndicator::Play() {
  object().setActive(true);
  Move();
}

void BFTransportIndicator::Move() {
  const Vec3 way = targetPos - startPos;
  const float duration = length(way) / speed;
  expectEndTime = now() + duration;
  object().setPosition(startPos);
  // Turned by the level part of the way alone, so a difference in height does not tilt the arrow.
  // With no level part there is no direction, and the rotation stays.
  if (const Vec3 level{way.x, 0, way.z}; length(level) > 0) object().setRotation(engine::lookRotation(level));
  engine::moveTo(&object(), targetPos,
                 {.seconds = duration,
                  .ease = Ease::linear,
                  .step = [this] { _OnUpdateMoveTo(); },
                  .end = [this] { _OnCompleteMoveTo(); }});

  arrowGO->setAlpha(0);
  fadeMode = FadeMode::FadeIn;
  engine::fadeTo(&arrowGO->object(), 1,
                 {.seconds = fading, .ease = Ease::linear, .end = [this] { fadeMode = FadeMode::None; }});
}

// On a short way it fades again before it has been seen whole.
void BFTransportIndicator::_OnUpdateMoveTo() {
  // At one unit a second, a way of 4 fades in until 0.5 seconds and out from 3.5. A way of 0.6 is
  // half done at 0.3 seconds, still fading in at about 0.6 of full, and turns to fading out there.
  const bool isHalfway = distance(startPos, object().position()) >= distance(startPos, targetPos) / 2;
  if (fadeMode == FadeMode::FadeIn ? isHalfway
                                   : fadeMode == FadeMode::None && expectEndTime - now() <= fading)
    fadeOut();
}

void BFTransportIndicator::fadeOut() {
  fadeMode = FadeMode::FadeOut;
  // Takes just the time that is left, so the arrow is gone on arrival; a late step must not give a
  // negative time.
  const auto left = static_cast<float>(std::max(0.0, expectEndTime - now()));
  engine::fadeTo(&arrowGO->object(), 0, {.seconds = left, .ease = Ease::linear});
}

void BFTransportIndicator::_OnCompleteMoveTo() {
  engine::stopMotions(object());
  object().setActive(false);
  // Has to come last: the callback may play this same arrow again, which hiding it afterwards
  // would undo, or destroy it if it was flagged as removed.
  callback();
}
