/*
 * Keeps the trip under way and runs its actions as scenes arrive; without a trip, arrivals do
 * nothing.
 */
#include "ui/scenes/SceneTrip.h"

#include <algorithm>
#include <optional>

namespace {
std::optional<SceneTrip> underWay;
}

void SceneTrip::begin(SceneTrip trip) { underWay = std::move(trip); }

void SceneTrip::end() { underWay.reset(); }

void SceneTrip::arrive(Scenes scene) {
  if (!underWay) return;
  const SceneTrip trip = *underWay;  // what it does may begin another one
  const bool isOnTheWay = std::ranges::find(trip.through, scene) != trip.through.end();
  // Comes before the actions, so that a trip which `home` begins is not ended here.
  if (!isOnTheWay) end();
  if (scene == Scenes::Home && trip.home) trip.home();
  if (scene == Scenes::EMPTY && isOnTheWay && trip.empty) trip.empty();
}
