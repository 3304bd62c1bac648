/*
 * Follows a lone touch from its beginning to its release, and forgets it once a second finger or
 * an object interferes.
 */
#include "ui/buttons/MapTouch.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"

using engine::Touch;

std::optional<MapTouch::Release> MapTouch::released() {
  auto& input = engine::module<engine::Input>();
  const Touch* touch = input.touches().size() == 1 ? &input.touches().front() : nullptr;
  if (touch && touch->phase == Touch::began) began = {touch->since, touch->position};
  // Another one may have come while nobody looked.
  if (!touch || !began || touch->since != began->since || input.objectAt(touch->position)) began.reset();
  if (!began || touch->phase != Touch::ended) return std::nullopt;
  // The limit itself still counts: 30 pixels away is a tap, 31 is not.
  return Release{touch->position, distance(began->position, touch->position) <= touchMoveEpsilon};
}
