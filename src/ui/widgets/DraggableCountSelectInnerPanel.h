// Picks a number within bounds: typed, one up or down, or dragged. The template ui/CountPicker draws it.
#pragma once

#include "core/prelude.h"

namespace engine {
class Button;
class Label;
class Slider;
class TextInput;
}  // namespace engine
class DragDetection;

class DraggableCountSelectInnerPanel : public Component {
 public:
  enum class DragDir : int32_t { Horizontal, Vertical };
  using Self = Ref<DraggableCountSelectInnerPanel>;

  Ref<engine::Button> buttonUp, buttonDown;
  Ref<engine::TextInput> qInput;  // holds the number
  DragDir Direction = DragDir::Horizontal;
  Maybe<DragDetection> dragDetect;
  Maybe<engine::Slider> slider;  // crosses the range; seen only where there is a maximum
  Maybe<engine::Label> leastLabel, mostLabel;

  Self setMin(int64_t value);
  Self setMax(int64_t value);  // a drag of 400 pixels then crosses the whole range
  Self setdefInput(const std::string& text);
  int64_t getValue() const;  // 0 for what is no number
  void setValue(int64_t value);

  Event<> onQupdate;  // after each change by the player

  void onFirstActive() override;

 private:
  void change(int64_t value);
  void type(const std::string& text);
  void drag(engine::Vec2 pixels);
  void slide(float place);
  void showPlace();

  std::string given;   // what stands there, unless the player has typed it
  float storeVal = 0;  // what is left of a step while dragging
  int64_t minq = 0, maxq = 99999999;
  bool maxqSetted = false;
};
