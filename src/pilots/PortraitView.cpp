/*
 * Lays a portrait on its side over the screen, steps it through three sizes and puts it back.
 * goToFacePlay opens, onZoomClick changes the size and recoverToDetail closes, with isOpen_
 * guarding both ends. The picture's parent is what moves and turns, while FacePlaySV does the
 * zooming. The status bar's former state is kept meanwhile and given back on closing or
 * destruction.
 */
#include "pilots/PortraitView.h"

#include "assets/ButtonAddSound.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/tween/motions.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PanelSpring.h"
#include "home/HomeStatus.h"
#include "ui/widgets/SlideSet.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/pilotMarks.h"

COMPONENT(PortraitView, faceTexture, FacePlaySV, ZoomButton, PanelButton, others, isSeenBefore)

namespace {
const engine::Motion turning{.seconds = 0.3f, .ease = engine::Ease::quadOut};
}

void PortraitView::onFirstActive() {
  // Taken before anything has moved the parent, since recoverToDetail brings it back to this
  // place.
  place_ = turning().localPosition();
  others->put(true);
  for (const auto& button : {ZoomButton, PanelButton}) button->object().setActive(false);
  faceTexture->component<engine::Button>()->clicked.add(this, [this] {
    if (isOpen_) return recoverToDetail();
    if (isSeenBefore) goToFacePlay();
  });
  PanelButton->clicked.add(this, &PortraitView::recoverToDetail);
  engine::module<engine::Input>().backPressed.add(this, &PortraitView::recoverToDetail);
  ButtonAddSound::addNormalBtnSound(ZoomButton)->clicked.add(this, &PortraitView::onZoomClick);
}

void PortraitView::onDestroyed() {
  // The status bar is not part of this page and would stay hidden if the page went while the
  // portrait is open.
  if (isOpen_) HomeStatus::setShown(hadStatusBar_);
}

void PortraitView::load(const PilotDSData& pilot) {
  // Where the portrait does not stand on the page by itself, it stays hidden until goToFacePlay.
  faceTexture->object().setActive(isSeenBefore);
  showFigure(pilot, faceTexture);
}

engine::Vec2 PortraitView::pictureSize() const {
  // The size on the page before any zoom, with the scales of both the picture and its parent. The
  // turn is left out: x is still his width.
  return engine::Vec2(*faceTexture->width, *faceTexture->height) *
         engine::Vec2(faceTexture->object().localScale() * turning().localScale());
}

// It fills the height of the screen with its width, so that a player who turns his device sees all of him.
void PortraitView::goToFacePlay() {
  if (isOpen_ || !*faceTexture->texture) return;
  isOpen_ = true;
  zoom_ = 0;
  FacePlaySV->setEnabled(true);
  faceTexture->object().setActive(true);
  // A quarter turn takes (x, y) to (-y, x), so the parent goes to (y, -x) to bring the picture's
  // middle to the origin. With the middle at (10, 20) it turns to (-20, 10), and the parent's (20,
  // -10) cancels that.
  const engine::Vec3 middle = faceTexture->object().localPosition() * turning().localScale();
  turn({middle.y, -middle.x, 0}, 90);
  // His width now stands upright: a view 1000 high and a picture 500 wide give a zoom of 2.
  baseZoom_ = FacePlaySV->panel()->clipRect().height / pictureSize().x;
  FacePlaySV->ZoomTo({baseZoom_, baseZoom_, 0}, {0, 0, 0});
  // Read before the bar is hidden in the next line; where there is no bar, it counts as hidden.
  hadStatusBar_ = HomeStatus::instance && HomeStatus::instance->object().isActiveSelf();
  HomeStatus::setShown(false);
  others->slide(false);
  for (const auto& button : {ZoomButton, PanelButton}) button->object().setActive(true);
  writeOn(ZoomButton, "1x");
}

// Closer, he shows his head.
void PortraitView::onZoomClick() {
  zoom_ = (zoom_ + 1) % zoomSet.size();
  writeOn(ZoomButton, std::to_string(static_cast<int>(zoomSet[zoom_])) + "x");
  const float scale = baseZoom_ * zoomSet[zoom_];
  // How far the lying picture, whose height now runs across, exceeds the view's width. Half of it,
  // divided by the scale, moves the view from the middle to the end. With a scale of 4, a height
  // of 400 and a view 600 wide, that is 1000 beyond and a shift of 125; at 1x he stays in the
  // middle.
  const float beyond = scale * pictureSize().y - FacePlaySV->panel()->clipRect().width;
  FacePlaySV->ZoomTo({scale, scale, 0}, {zoom_ == 0 ? 0 : beyond / 2 / scale, 0, 0});
}

void PortraitView::recoverToDetail() {
  // The back key, the rest of the screen and a tap on the picture all lead here; only a call while
  // it is open does anything.
  if (!std::exchange(isOpen_, false)) return;
  FacePlaySV->ResetZoom();
  FacePlaySV->setEnabled(false);
  turn(place_, 0);
  faceTexture->object().setActive(isSeenBefore);
  HomeStatus::setShown(hadStatusBar_);
  others->slide(true);
  for (const auto& button : {ZoomButton, PanelButton}) button->object().setActive(false);
}

void PortraitView::turn(engine::Vec3 place, float angle) const {
  // Inside the class the plain name means the method that gives the parent, so the motion needs
  // the leading colons.
  engine::moveLocalTo(&turning(), place, ::turning);
  engine::turnTo(&turning(), {0, 0, angle}, ::turning);
}
