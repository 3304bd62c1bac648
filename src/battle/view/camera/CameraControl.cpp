/*
 * Moves the camera rig over the battle map. Buttons and Reset set targets for lean, turn and
 * distance, and onLateStep brings the current values towards them and writes them to the rig. The
 * pivot's place comes from elsewhere: the finger, a MoveTo glide or a followed unit. Glides and
 * fights drive the rig through motions of their own, so isTween and isFightMode hold onLateStep
 * back meanwhile, and allowMove locks out the finger. Init has to come first, as onLateStep does
 * nothing before it.
 */
#include "battle/view/camera/CameraControl.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/MapDefine.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/math/angles.h"
#include "engine/math/motion.h"
#include "engine/tween/motions.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"

COMPONENT(CameraControl, mainCam, fightCam, ultimateCam, mainCamPivot, mainCamOffset, fightMaskGO)

using engine::Vec2;
using engine::Vec3;

namespace {
constexpr float closingTime = 0.3f, maskTime = 0.5f, smoothTime = 0.5f;
constexpr float moveVelocity = 6, maxMoveTime = 0.7f;
constexpr float panFactor = 0.01f;  // map units for each pixel

engine::Motion glide(float seconds, std::function<void()> end) {
  return {.seconds = seconds, .ease = engine::Ease::quadInOut, .end = std::move(end)};
}
}  // namespace

Ref<engine::Camera> CameraControl::mainCamera() { return instance ? instance->mainCam : nullptr; }

void CameraControl::Init(const MapDefine& mapDefine, CameraEventDelegate onEvent) {
  isInited = true;
  // The bounds depend on whether the size is odd or even: 9 tiles give -1 to 9, 10 tiles give -0.5
  // to 10.5. With 9 tiles the pivot starts at 4, the middle of its range.
  const auto begin = [](int32_t tiles) { return tiles % 2 ? -1.0f : -0.5f; };
  least = {begin(mapDefine.width), begin(mapDefine.height)};
  most = least + Vec2(mapDefine.width + 1, mapDefine.height + 1);
  pivotInitPos = Vec3((mapDefine.width - 1) / 2, 0, (mapDefine.height - 1) / 2);
  onCameraEvent = std::move(onEvent);
  Reset();
}

void CameraControl::Reset() {
  isFightMode = closedIn = false;
  look(true, false, false);
  const ZoomStruct& start = zoomSet[1];
  // Setting value and target alike makes the view stand there at once instead of drifting in from
  // the last one.
  offsetPos.rest(start.pos);
  offsetRotX.rest(start.rot.x);
  pivotRotY.rest(start.rot.y);
  zoom.rest(start.zoomRate);
  origZoom = start.zoomRate;
  rotateIndex = 0;
  mainCamPivot->setPosition(pivotInitPos);
  ApplyToCamera();
}

void CameraControl::look(bool atMap, bool atFight, bool atUltimate) {
  mainCam->setEnabled(atMap);
  fightCam->setEnabled(atFight);
  ultimateCam->setEnabled(atUltimate);
}

// The player's finger. What it touched on the map stays below it.

void CameraControl::HandleInput() {
  auto& input = engine::module<engine::Input>();
  if (!allowMove || input.touches().size() != 1) return;
  const engine::Touch& touch = input.touches().front();
  // A pan starts only where objectAt finds nothing under the finger. It keeps the pivot's place at
  // that moment, and pan measures from there.
  if (touch.phase == engine::Touch::began && !input.objectAt(touch.position))
    scroll = {touch.since, touch.position, mainCamPivot->localPosition()};
  if (touch.phase == engine::Touch::ended) scroll.reset();
  // The start time has to match, or a finger left over from a two-finger touch would drag the map
  // from another touch's origin.
  if (touch.phase == engine::Touch::moved && scroll && scroll->since == touch.since)
    pan(*scroll, touch.position - scroll->origin);
}

void CameraControl::pan(const Pan& from, Vec2 moved) {
  // The way is taken from the start of the touch, not added up step by step, so a finger that
  // overshoots the edge and returns finds the map where it was. It is turned with the pivot to
  // match the view: 100 pixels to the right move the pivot 1 unit to its own left.
  Vec3 at = from.lastCamPos + mainCamPivot->localRotation() * Vec3(-moved.x, 0, -moved.y) * panFactor;
  at.x = std::clamp(at.x, least.x, most.x);
  at.z = std::clamp(at.z, least.y, most.y);
  // The ray falls from y = 100 to -100 and meets tiles only. Where there is no tile, the height
  // from the start of the touch stays.
  const auto ground = engine::castRay({{at.x, 100, at.z}, {0, -1, 0}}, Common::LAYER_MASK_TILE_NODE, 200);
  if (!ground.empty()) at.y = ground.front().point.y;
  mainCamPivot->setLocalPosition(at);
}

// Looking at units.

void CameraControl::MoveTo(const Object& tran, bool needCallback, bool isForce) {
  // The debt is added, not replaced: a move without a callback that overtakes one with a callback
  // still reports at its own end.
  owesEvent |= needCallback;  // one that is overtaken never arrives
  if (isForce) {
    engine::stopMotions(*mainCamPivot, false);
    mainCamPivot->setPosition(tran.position());
    return OnMoveCompleted();
  }
  const float way = distance(mainCamPivot->localPosition(), tran.position());
  isTween = true;
  allowMove = false;
  // Short ways take time by distance, long ones are capped: 3 units last 0.5 seconds, and from 4.2
  // units on it is 0.7.
  engine::moveTo(mainCamPivot, tran.position(),
                 glide(std::min(way / moveVelocity, maxMoveTime), [this] { OnMoveCompleted(); }));
}

void CameraControl::OnMoveCompleted() {
  allowMove = true;
  isTween = false;
  // The debt is cleared before the call, so a handler that asks for another move with a callback
  // doesn't lose its own.
  if (std::exchange(owesEvent, false) && onCameraEvent) onCameraEvent(EVENT_MOVE_TO_COMPLETED);
}

void CameraControl::Follow(const Object& t) {
  target = const_cast<Object*>(&t);
  Follow(true);
}
void CameraControl::Follow(bool doFollowCurrentTarget) {
  // False only pauses: the target is kept for a later true, and the finger stays locked out.
  // UnFollow is what forgets the target.
  isFollowing = doFollowCurrentTarget;
  allowMove = false;
}
void CameraControl::UnFollow() {
  target = nullptr;
  allowMove = true;
}

void CameraControl::followTarget() {
  const Vec3 from = mainCamPivot->position(), to = target->position();
  // The share of the way grows with the distance. At 60 frames a second, 0.03 units are halved in
  // a frame, and from 0.06 on the pivot lands on the target at once.
  const float way = distance(from, to), elapsed = engine::Engine::get().clock.delta(),
              part = std::min(1.0f, elapsed * std::min(way, 1.5f) * 1000);
  // A vector of almost no length has no direction to turn from, so near the origin a straight
  // blend takes over from slerp.
  const bool hasDirections = length(from) > 1e-3f && length(to) > 1e-3f;  // seen from the first tile
  mainCamPivot->setPosition(hasDirections ? engine::slerp(from, to, part) : mix(from, to, part));
}

void CameraControl::onLateStep() {
  if (!isInited || isTween || isFightMode) return;
  if (target && isFollowing) followTarget();
  const float elapsed = engine::Engine::get().clock.delta();
  const auto approach = [&](auto& moving, auto way) {
    moving.now = way(moving.now, moving.target, moving.velocity, smoothTime, elapsed);
  };
  // The typed pointers pick the overload for numbers and the one for vectors, since approach can't
  // choose from a bare overloaded name.
  constexpr float (*along)(float, float, float&, float, float) = engine::smoothDamp;
  constexpr Vec3 (*through)(Vec3, Vec3, Vec3&, float, float) = engine::smoothDamp;
  approach(offsetPos, through);
  approach(offsetRotX, engine::smoothDampAngle);
  // Turning from the fourth quarter to the first changes the target from 315 to 45. Plain damping
  // would swing back through 270 degrees.
  approach(pivotRotY, engine::smoothDampAngle);
  approach(zoom, along);
  ApplyToCamera();
}

void CameraControl::ApplyToCamera() {
  mainCamPivot->setLocalAngles({0, pivotRotY.now, 0});
  mainCamOffset->setLocalAngles({offsetRotX.now, 0, 0});
  // Comes after the lean is set, because standingBack reads the offset's rotation.
  mainCamOffset->setLocalPosition(standingBack(zoom.now));
}

Vec3 CameraControl::standingBack(float distance) const {
  // Backs away along the line of sight, then adds the level's own shift. At the top level, leaning
  // 90 degrees, a distance of 30 ends up straight above the pivot.
  return mainCamOffset->localRotation() * Vec3(0, 0, -distance) + offsetPos.now;
}

// The player's buttons.

void CameraControl::Zoom() {
  zoomIndex = (zoomIndex + 1) % static_cast<int32_t>(zoomSet.size());
  Debug::Log("z = ", zoomIndex, " | zoomSet = ", zoomSet.size());
  offsetRotX.target = level().rot.x;
  offsetPos.target = level().pos;
  zoom.target = level().zoomRate;
  // Levels have their own turn, 45 degrees or 0 from above, so the pivot's target changes with the
  // level too.
  UpdateTargetPivotRotY();
}

void CameraControl::Rotate() {
  rotateIndex = (rotateIndex + 1) % 4;
  UpdateTargetPivotRotY();
}

void CameraControl::UpdateTargetPivotRotY() {
  // One quarter turn at level 1 gives 90 + 45 = 135.
  pivotRotY.target = static_cast<float>(rotateIndex * 90) + level().rot.y;
}

// Fights.

void CameraControl::Shake() { engine::shake(&object(), {0.5f, 0.5f, 0}, {.seconds = 0.2f}); }
void CameraControl::Shake(float amount, float time) {
  Debug::Log("Camera Shake amount = ", amount, " | time = ", time);
  engine::shake(&object(), {amount, amount, 0}, {.seconds = time});
}

void CameraControl::PlayFightMode(Vec3 expectedPos, float expectedZoom) {
  // The delayed end of an earlier fight would otherwise switch off the camera of this one.
  ending.stop();
  engine::stopMotions(*mainCamPivot);
  // An event that MoveTo still owes is dropped here and won't be sent.
  isTween = owesEvent = false;
  isFightMode = closedIn = true;
  allowMove = false;
  fightCam->setEnabled(true);
  engine::moveTo(mainCamPivot, expectedPos,
                 glide(closingTime, [] { FightManager::instance->StartFighting(); }));
  // Seen from above, only the pivot moves. Otherwise the present distance is noted first, for
  // EndFightMode to return to.
  if (!isTopView()) {
    origZoom = zoom.now;
    engine::moveLocalTo(mainCamOffset, standingBack(expectedZoom), glide(closingTime, nullptr));
  }
  fadeMask(1);
}

void CameraControl::EndFightMode(bool needMove) {
  closedIn = false;
  // Leaves fight mode at once and doesn't touch the mask.
  if (!needMove) return OnFightModeEndZoomCompleted();
  // From above there is no motion whose end could report, so a wait of the same length stands in.
  // It is kept in `ending` for PlayFightMode to stop.
  if (isTopView())
    ending = run(DelayCall(closingTime, [this] { OnFightModeEndZoomCompleted(); }));
  else
    engine::moveLocalTo(mainCamOffset, standingBack(origZoom),
                        glide(closingTime, [this] { OnFightModeEndZoomCompleted(); }));
  fadeMask(0);
}

Task CameraControl::DelayCall(float t, std::function<void()> callback) {
  co_await engine::seconds(t);
  callback();
}

void CameraControl::OnFightModeEndZoomCompleted() {
  isFightMode = false;
  // A MoveTo that is still gliding keeps the finger locked out and frees it at its own end.
  allowMove = !isTween;
  if (!isTopView()) zoom.target = origZoom;
  fightCam->setEnabled(false);
}

void CameraControl::fadeMask(float alpha) {
  if (fightMaskGO) engine::fadeTo(fightMaskGO, alpha, {.seconds = maskTime});
}

void CameraControl::PlayUltimateMode() { look(false, false, true); }
// Returns to the fight, so the map and the fight over it are both drawn again.
void CameraControl::StopUltimateMode() { look(true, true, false); }
