/*
 * Turns touches into a look and into calls. Presses, hovering and switching all end in show, which
 * shifts the face, dims the listed parts and sets sprite and tint for one state. When the button
 * is not pressed, rest picks that state from whether it is enabled and hovered. click runs the
 * template's calls before it raises clicked.
 */
#include "engine/ui/Button.h"

#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetCollider.h"

namespace engine {

COMPONENT(WidgetCollider, margin)
COMPONENT(Button, tweenTarget, defaultColor, hoverColor, pressedColor, disabledColor, normalSprite,
          hoverSprite, pressedSprite, disabledSprite, pressedShift, disabledDimmed, onClickCalls, click)

void Button::onCreated() {
  // A button that nobody has drawn yet can be seen and pressed all the same.
  if (object().isStandIn() && !object().existing<Widget>()) {
    auto face = object().add<Sprite>();
    face->sprite = name();
    face->resize(160, 48);
  }
  if (object().isStandIn() && !object().existing<Collider>()) object().add<WidgetCollider>();
  // The widget's own colour must be taken before the first show below, which overwrites it with a
  // tinted one.
  if (const auto* widget = face().existing<Widget>(); widget && defaultColor.a < 0)
    defaultColor = widget->color;
  show(rest());
}

void Button::onDisabled() {
  // Forgotten here so that the button does not come back looking hovered.
  hovered_ = false;
  show(rest());
}

void Button::onPress(bool down) { show(down ? State::pressed : rest()); }

void Button::onHover(bool over) {
  hovered_ = over;
  show(rest());
}

void Button::click() {
  if (!isActive()) return;
  Ref<Button> self = this;  // a handler may close the screen
  // Runs over a copy, since a call may change the list or destroy the button that holds it. `self`
  // then tells whether the button is still there to raise its event.
  for (const Call& call : std::vector(onClickCalls)) call.run();
  if (self) clicked.raise();
}

// Back only from where it was shifted to: whoever moved it meanwhile has the last word.
void Button::shift(bool down) {
  Object& moving = face();
  const Vec3 place = moving.localPosition(), way(pressedShift, 0);
  if (down && !shiftedTo_ && pressedShift != Vec2(0)) {
    shiftedTo_ = place + way;
    // With a shift of (0, -4), a face at (10, 20) goes to (10, 16) and returns on release. If it
    // stands elsewhere by then it stays there, and the stored place is cleared all the same.
    moving.setLocalPosition(*shiftedTo_);
  } else if (!down && std::exchange(shiftedTo_, std::nullopt) == place) {
    moving.setLocalPosition(place - way);
  }
}

void Button::show(State state) {
  shift(state == State::pressed);
  for (const Ref<Widget>& part : disabledDimmed)
    if (part) part->setAlpha(state == State::disabled ? 0.5f : 1);
  // Both tables are indexed by State, so their order must match that of the enum.
  const Color tints[] = {Color(), hoverColor, pressedColor, disabledColor};
  const std::string* sprites[] = {&normalSprite, &hoverSprite, &pressedSprite, &disabledSprite};
  const auto index = static_cast<size_t>(state);
  const Color tint = tints[index];
  auto* widget = face().existing<Widget>();
  if (!widget) return;
  if (auto* sprite = dynamic_cast<Sprite*>(widget); sprite && !normalSprite.empty())
    sprite->sprite = sprites[index]->empty() ? normalSprite : *sprites[index];
  // Its transparency belongs to whoever fades it.
  widget->color =
      Color{defaultColor.r * tint.r, defaultColor.g * tint.g, defaultColor.b * tint.b, widget->alpha()};
}

}  // namespace engine
