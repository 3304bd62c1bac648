/*
 * Chooses an aspect from the screen's shape once, then fits the camera's area to it now and at
 * each resize; the choice itself is not repeated.
 */
#include "core/CameraUtility.h"

#include "core/geometry.h"
#include "engine/core/Engine.h"
#include "engine/view/Screen.h"

COMPONENT(CameraUtility, aspect, backgroundColor)

void CameraUtility::onFirstActive() {
  _camera = component<engine::Camera>();
  switch (Common::screenShape()) {
    case Common::ScreenShape::fourToThree:
      aspect = {4, 3};
      break;
    case Common::ScreenShape::threeToTwo:
      aspect = {3, 2};
      break;
    case Common::ScreenShape::sixteenToNine:
      aspect = {16, 9};
      break;
    case Common::ScreenShape::other:
      break;
  }
  createBackgroundCamera();
  fit();
  engine::module<engine::Screen>().resized.add(this, &CameraUtility::fit);
}

// Draws nothing but the colour of the bars, before all other cameras.
void CameraUtility::createBackgroundCamera() {
  // The camera is shared, so the first component to make it decides the colour of the bars.
  if (_backgroundCamera) return;
  _backgroundCamera = Object::make("Background Color Camera")->add<engine::Camera>();
  _backgroundCamera->order = -99;
  _backgroundCamera->layers = 0;
  _backgroundCamera->background = backgroundColor;
}

void CameraUtility::fit() {
  const engine::Vec2 screen = engine::module<engine::Screen>().size();
  // Both are height over width. A 4:3 target (0.75) on a 1920 by 1080 screen (0.5625) gives a
  // width of 0.75 from x 0.125, with bars left and right.
  const float target = aspect.y / aspect.x, actual = screen.y / screen.x;
  if (target > actual)
    _camera->area = {(1 - actual / target) / 2, 0, actual / target, 1};
  else
    _camera->area = {0, (1 - target / actual) / 2, 1, target / actual};
}
