/*
 * Places texts and buttons on the story's canvas and fades them through setAlpha, which a subclass
 * can extend. init has to come first, since it makes the label that the other steps write to.
 * There are two ways to give a place: setPosition adds a shift for the screen's shape, and
 * setLocalPosition counts from the anchor.
 */
#include "story/stage/CanvasObject.h"

#include "core/geometry.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/ui/UiRoot.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/stage/GameSetting.h"
#include "story/stage/keywords.h"

#include <cmath>

COMPONENT(Novel::TextObject)

namespace Novel {

engine::Pivot CanvasObject::anchorOf(const std::string& word) { return anchorNamed(word); }

void CanvasObject::init(const std::string& kind) {
  make(GameSetting::PATH_PREFAB + kind, NovelManager::instance().scene->gameView.Canvas.get());
  label = rootObject->componentInChildren<engine::Label>(true);
  const engine::Pivot pivot = anchorNamed(said("anchor"));
  label->pivot = pivot;
  // The text is aligned to the side its pivot is on: an x of 0 gives left, 0.5 center and 1 right.
  const float side = engine::pivotPoint(pivot).x;
  label->align = side < 0.5f   ? engine::Label::Align::left
                 : side > 0.5f ? engine::Label::Align::right
                               : engine::Label::Align::center;
  label->color = ColorX::HexToRGB(said("color"));
  label->fontSize = number("fontsize");
  setAlpha(0);
}

// Counts code points, not bytes, so no character is split: a "cut" of 3 leaves "abc" of "abcde".
// Without a number in "cut" the whole text stays. The result is built in a string of its own,
// because the argument may be the record's "val", which is overwritten here.
void CanvasObject::write(const std::string& text) {
  const auto most = engine::toNumber<int32_t>(said("cut"));
  std::string_view rest = text;
  std::string shown;
  for (int32_t i = 0; !rest.empty() && (!most || i < *most); ++i)
    engine::appendCodePoint(shown, engine::takeCodePoint(rest));
  param->set("val", shown);
  label->text = shown;
}

// An aspect rate of 1 gives 0, and 1.5 gives 111.
float CanvasObject::edgeShift() { return (Common::getAspectRate() - 1) * 222; }

void CanvasObject::setPosition(Vec3 place) {
  if (place.y == 0) return;  // stays where its template has it
  // The shift takes the sign of y, so it leads away from the middle: with a shift of 111, 200
  // becomes 311 and -200 becomes -311.
  rootObject->setLocalPosition({place.x, place.y + std::copysign(edgeShift(), place.y), place.z});
}

// Takes the shift off again, so that setPosition gets back to the same place: 311 is recorded as
// 200.
void CanvasObject::recordPlace() const {
  const Vec3 place = rootObject->localPosition();
  param->set("x", engine::toText(place.x));
  param->set("y", engine::toText(place.y - std::copysign(edgeShift(), place.y)));
}

void CanvasObject::moveAnchor(const std::string& word) {
  // Read before the anchor changes, as the distance counts from the old one. On a canvas 1000
  // wide, an x of -50 from an anchor at 0.5 moves to 450 when the anchor goes to 1.
  const Vec3 place = localPosition();
  setAnchor(word);
  setLocalPosition(place);
}

engine::Vec3 CanvasObject::anchorPlace() const {
  const Object& canvas = *rootObject->parent();
  const engine::Vec2 size = engine::UiRoot::sizeAbove(canvas) / canvas.localScale().x;
  return {(anchor - 0.5f) * size, 0};
}
void CanvasObject::setLocalPosition(Vec3 place) { rootObject->setLocalPosition(anchorPlace() + place); }
engine::Vec3 CanvasObject::localPosition() const { return rootObject->localPosition() - anchorPlace(); }

void CanvasObject::show(float time, Ease ease, float) {
  isShow = true;
  fade(
      0, 1, time, ease, [this](float alpha) { setAlpha(alpha); }, [this] { completed(); });
}

void CanvasObject::hide(float time, Ease ease, float) {
  isShow = false;
  fade(
      1, 0, time, ease, [this](float alpha) { setAlpha(alpha); }, [this] { completed(); });
}

void TextObject::set(const Params&) {
  if (!rootObject) {
    init("Text");
    if (said("anchor") == "LowerLeft") moveAnchor("LowerLeft");
  }
  if (!said("color").empty()) label->color = ColorX::HexToRGB(said("color"));
  if (!said("fontsize").empty()) label->fontSize = number("fontsize");
  // Every set makes the text transparent, so it takes a show to see it again.
  setAlpha(0);
  write(said("val"));
}

}  // namespace Novel
