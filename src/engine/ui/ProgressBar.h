// Bars that show a value from 0 to 1: to look at, to drag (Slider), or to scroll with (ScrollBar).
//
// The change is raised inside the assignment, also when code makes it.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Call.h"
#include "engine/ui/Widget.h"

namespace engine {

class ProgressBar : public Component {
  void take(float& held, float wanted);

 public:
  enum class Direction { leftToRight, rightToLeft, bottomToTop, topToBottom };

  Maybe<Widget> background;  // the room for the whole value
  Maybe<Widget>
      foreground;       // is as long as the value, or as the thumb of a scroll bar; a filled sprite is filled
  Maybe<Object> thumb;  // moves along with the value
  Direction direction = Direction::leftToRight;
  int steps = 0;  // how many values it can have; 0: any
  std::vector<Call> onChangeCalls;
  Rect room;  // without background: that of the foreground when it was made

  Watched<float, ProgressBar, &ProgressBar::take> value{this, 1};
  Event<float> changed;

  float alpha() const;
  void setAlpha(float alpha);

  void onCreated() override;

 protected:
  virtual void show();
  Rect track() const;  // the room for the whole value
  bool isUpright() const { return direction >= Direction::bottomToTop; }
  bool isReverse() const {
    return direction == Direction::rightToLeft || direction == Direction::topToBottom;
  }
  void fill(float from, float length);
};

class Slider : public ProgressBar, public TouchReceiver {
 public:
  Event<> released;  // the player let go

  void onPress(bool down) override;
  void onDrag(Vec2 pixels) override;
  void onPan(Vec2 delta) override;

 protected:
  virtual void follow(Vec3 world);
  float valueAt(Vec3 world) const;
};

// Its value says where the window on the content stands, its size how much of the content the window shows.
class ScrollBar : public Slider {
 public:
  float size() const { return size_; }
  void setSize(float size);

 protected:
  void show() override;
  void follow(Vec3 world) override;

 private:
  float size_ = 1;
};

}  // namespace engine
