// Moves the content of a clipped panel under the finger: with momentum, spring-back into bounds, wheel and
// bars.
//
// It stands on the panel's object and scrolls by moving that object, and the panel's clip offset the other
// way, so that the window stays in its place on the screen. Touches reach it through a ScrollDrag on what can
// be touched inside the content.
#pragma once

#include "engine/core/Object.h"
#include "engine/input/TouchReceiver.h"
#include "engine/ui/Widget.h"

namespace engine {

class Panel;
class ProgressBar;

class ScrollView : public Component {
 public:
  enum class Movement { horizontal, vertical, unrestricted, custom };
  enum class DragEffect { none, momentum, momentumAndSpring };
  enum class ShowCondition { always, onlyIfNeeded, whenDragging };

  Movement movement = Movement::horizontal;
  DragEffect dragEffect = DragEffect::momentumAndSpring;
  bool restrictWithinPanel = true;
  bool disableDragIfFits = false;
  bool smoothDragStart = true;  // the content does not jump by the way that made the touch a drag
  bool softEdges = true;        // beyond the edges it follows at half the speed
  float scrollWheelFactor = 0.25f;
  float momentumAmount = 35;
  float dampenStrength = 9;
  Maybe<ProgressBar> horizontalScrollBar, verticalScrollBar;
  ShowCondition showScrollBars = ShowCondition::onlyIfNeeded;
  Vec2 customMovement{1, 0};
  Pivot contentPivot = Pivot::topLeft;  // where `resetPosition` puts the content

  Event<> dragStarted, dragFinished, momentumMoved, stoppedMoving;

  // From the touched parts of the content.
  virtual void press(bool down);
  virtual void drag();
  void scroll(float steps);
  void pan(Vec2 delta);

  bool restrictWithinBounds(bool instant, bool horizontal = true, bool vertical = true);
  void disableSpring();
  void updateScrollBars(bool recalculateBounds = true);
  void setDragAmount(float x, float y, bool updateBars);  // 0 to 1 on each axis
  void invalidateBounds() { boundsKnown_ = boundsGiven_; }
  void resetPosition();
  void updatePosition();  // from the bars
  void moveRelative(Vec3 local);
  void moveAbsolute(Vec3 world);

  // Of the content, in this object's space: measured, or given by who shows only the part that is seen.
  Rect bounds();
  void setBounds(const Rect& given);
  Panel* panel() const;
  bool canMoveHorizontally() const;
  bool canMoveVertically() const;
  bool shouldMoveHorizontally();
  bool shouldMoveVertically();
  bool isDragging() const { return pressed_ && dragStarted_; }
  Vec3 momentum() const { return momentum_; }
  void setMomentum(Vec3 momentum);

  void onFirstActive() override;
  void onDisabled() override {
    pressed_ = false;
    fingers_ = 0;
  }
  void onLateStep() override;

 protected:
  static constexpr int noTouch = -10;
  bool shouldMove();
  // Where the content comes to rest: after a drag, and with each step that it moves on. False: within its
  // bounds.
  virtual bool settle(bool /*isReleased*/) { return false; }

  Vec3 momentum_{0, 0, 0};  // in the world
  float wheel_ = 0;
  int dragId_ = noTouch;
  int fingers_ = 0;  // that rest on the content
  bool pressed_ = false;
  bool shouldMove_ = false;

 private:
  Vec3 filtered(Vec3 local) const;
  void fadeBars(float seconds);
  void writeBar(ProgressBar& bar, float contentLow, float contentHigh, float viewLow, float viewHigh,
                bool inverted);
  void followBars();

  Rect bounds_;
  bool boundsKnown_ = false, boundsGiven_ = false;
  bool dragStarted_ = false;
  bool writingBars_ = false;
  Vec2 dragOffset_{0, 0};
  Vec3 planePoint_{0, 0, 0}, planeNormal_{0, 0, -1}, lastPoint_{0, 0, 0};
};

// Put on what can be touched inside the content: hands its touches on to the scroll view above.
class ScrollDrag : public Component, public TouchReceiver {
 public:
  Maybe<ScrollView> scrollView;      // none: the nearest above
  Maybe<ScrollView> draggablePanel;  // the same, in older templates

  void onPress(bool down) override;
  void onDrag(Vec2 pixels) override;
  void onScroll(float steps) override;
  void onPan(Vec2 delta) override;
  void onDisabled() override;

 private:
  ScrollView* target() const;
  Ref<ScrollView> held_;      // since the press, also when the row moves elsewhere meanwhile
  std::vector<int> touches_;  // that hold it
};

}  // namespace engine
