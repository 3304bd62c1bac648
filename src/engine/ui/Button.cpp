#include "engine/ui/Button.h"

#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetCollider.h"

namespace engine {

COMPONENT(WidgetCollider, margin)
COMPONENT(Button, tweenTarget, defaultColor, hoverColor, pressedColor, disabledColor, normalSprite,
          hoverSprite, pressedSprite, disabledSprite, onClickCalls, click)

void Button::onCreated() {
  // A button that nobody has drawn yet can be seen and pressed all the same.
  if (object().isStandIn() && object().components<Widget>().empty()) {
    auto face = object().add<Sprite>();
    face->sprite = name();
    face->resize(160, 48);
  }
  if (object().isStandIn() && object().components<Collider>().empty()) object().add<WidgetCollider>();
  for (const auto& widget : face().components<Widget>()) defaultColor = widget->color;
}

void Button::onEnabled() { show(State::normal); }

void Button::onDisabled() {
  hovered_ = false;
  if (object().isActive()) show(State::disabled);
}

void Button::onPress(bool down) { show(down ? State::pressed : hovered_ ? State::hover : State::normal); }

void Button::onHover(bool over) {
  hovered_ = over;
  show(over ? State::hover : State::normal);
}

void Button::click() {
  if (!isActive()) return;
  Ref<Button> self = this;  // a handler may close the screen
  for (const Call& call : std::vector(onClickCalls)) call.run();
  if (self) clicked.raise();
}

void Button::show(State state) {
  const Color tints[] = {Color(), hoverColor, pressedColor, disabledColor};
  const std::string* sprites[] = {&normalSprite, &hoverSprite, &pressedSprite, &disabledSprite};
  const auto index = static_cast<size_t>(state);
  const Color tint = tints[index];
  for (const auto& widget : face().components<Widget>()) {
    if (auto sprite = refCast<Sprite>(widget); sprite && !normalSprite.empty())
      sprite->sprite = sprites[index]->empty() ? normalSprite : *sprites[index];
    // Its transparency belongs to whoever fades it.
    widget->color =
        Color{defaultColor.r * tint.r, defaultColor.g * tint.g, defaultColor.b * tint.b, widget->alpha()};
  }
}

}  // namespace engine
