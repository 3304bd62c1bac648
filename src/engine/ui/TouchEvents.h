// Offers the touches of its object to others: add a handler to what you want to hear of.
#pragma once

#include "engine/input/TouchReceiver.h"

namespace engine {

class TouchEvents : public Component, public TouchReceiver {
 public:
  Event<bool> pressed;  // true: down, false: up
  Event<> clicked;
  Event<> doubleClicked;
  Event<> longPressed;
  Event<bool> hovered;
  Event<> dragStarted;
  Event<Vec2> dragged;  // by pixels
  Event<> dragEnded;
  Event<Object&> dropped;
  Event<float> scrolled;
  Event<bool> selected;

  static TouchEvents& of(Object& object);  // its own, made when it has none

  void onPress(bool down) override { pressed.raise(down); }
  void onClick() override { clicked.raise(); }
  void onDoubleClick() override { doubleClicked.raise(); }
  void onLongPress() override;
  void onHover(bool over) override { hovered.raise(over); }
  void onDragStart() override { dragStarted.raise(); }
  void onDrag(Vec2 pixels) override { dragged.raise(pixels); }
  void onDragEnd() override { dragEnded.raise(); }
  void onDrop(Object& object) override { dropped.raise(object); }
  void onScroll(float steps) override { scrolled.raise(steps); }
  void onSelect(bool now) override { selected.raise(now); }
};

}  // namespace engine
