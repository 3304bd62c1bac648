/*
 * Flies a ship in its owner's colours from one point to another and reports its arrival. Init()
 * comes first, as it adds the engine effects and stores the callback that the end of a flight
 * calls. Setup() then starts a flight and may be called again for a later one; Reset() just hides
 * the ship.
 */
#include "war/battlefield/map/BFTransportShip.h"

#include "data/store/DataManager.h"
#include "engine/math/angles.h"
#include "engine/tween/motions.h"
#include "engine/ui/Atlas.h"
#include "engine/view/MeshView.h"
#include "engine/view/ParticleSystem.h"
#include "robots/models/EffectEngineBoost.h"
#include "war/battlefield/map/looks.h"
#include "war/battlefield/map/made.h"

#include <algorithm>

using engine::Vec3;

COMPONENT(BFTransportShip, skinTextures, indicatorTextures, Model, Indicator)

namespace {

const Vec3 aboveBase{0, 0.11f, 0};  // over the ground

}  // namespace

Ref<BFTransportShip> BFTransportShip::Create(Object& parent) { return makeOn<BFTransportShip>(parent); }

void BFTransportShip::Init(ShipEventDelegate callback) {
  SetupEngineEffect();
  onShipEvent = std::move(callback);
}

void BFTransportShip::SetupEngineEffect() {
  auto& templates = engine::Engine::get().templates;
  const auto flame = templates.instantiate("Effects/contents/engine_boost/engine_boost", &object());
  flame->setLocalPosition({0, 0.3f, -0.3f});
  boost = flame->component<EffectEngineBoost>();
  const auto dust =
      templates.instantiate("Effects/contents/Effect_motion0001_A/Effect_motion0001_A", &object());
  dust->setLocalAngles({0, 180, 0});
  dust->setLocalPosition({0, 0, 0.05f});
  // The particles are optional: dust without them is left as it is.
  if (const auto cloud = dust->component<engine::ParticleSystem>())
    cloud->rate = 7;  // a robot whirls up more
}

void BFTransportShip::Setup(int32_t owner, bool isSelf, Vec3 startPos, Vec3 endPos, int64_t startTime,
                            int64_t endTime) {
  // Both ends are raised alike, so the ship keeps its height over the ground along the way.
  startPos += aboveBase;
  endPos += aboveBase;
  object().setActive(true);
  // As with the arrows, entry 2 marks the player's own; the skin below still follows the country.
  show(*Indicator, entryOf(indicatorTextures, isSelf ? 2 : owner - 1));
  show(*Model, entryOf(skinTextures, owner - 1));

  const auto whole = static_cast<float>(endTime - startTime);
  const float passed = static_cast<float>(DataManager::GetUTCNow() - startTime) / whole;
  // An earlier flight must not go on pulling at the ship once it has a new start.
  engine::stopMotions(object());
  // The share of time passed gives the place: from 100 to 107, at 102, it is 2/7 of the way. The
  // clamp keeps the ship on the route when the clock lies outside those times.
  object().setPosition(mix(startPos, endPos, std::clamp(passed, 0.0f, 1.0f)));
  // Equal ends give no direction to look in, so the rotation stays.
  if (endPos != startPos) object().setRotation(engine::lookRotation(endPos - startPos));
  engine::moveTo(&object(), endPos,
                 {.seconds = whole, .ease = engine::Ease::linear, .end = [this] { OnMoveCompleted(); }});
  if (boost) boost->Show(true);
}

void BFTransportShip::OnMoveCompleted() {
  // The flame goes out before the report, so that a receiver who starts a new flight at once does
  // not lose it again.
  if (boost) boost->Show(false);
  onShipEvent(this, EVENT_MOVE_COMPLETED);
}

void BFTransportShip::Reset() { object().setActive(false); }
