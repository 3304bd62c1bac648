// The base of the tweens that stand on an object and are set in its template: from one value to another,
// forward or in reverse.
//
// A tween that reaches its end switches itself off first and then notifies; `direction` can still be read,
// and a handler may start it again. Played towards an end that it has already reached, it still notifies, on
// the next frame. It stands still while its object is switched off.
#pragma once

#include "engine/core/Object.h"
#include "engine/math/Curve.h"
#include "engine/tween/easing.h"

#include <vector>

namespace engine {

class Tweener : public Component {
 public:
  enum class Style { once, loop, pingPong };

  float delay = 0;
  float duration = 1;
  Style style = Style::once;
  Ease curve = Ease::linear;
  Curve points;           // instead of `curve`, if there are any
  bool gameTime = false;  // follow the game's time scale; else real time
  int group = 0;

  Event<> finished;

  float factor() const { return factor_; }
  void setFactor(float factor);                 // where it stands, from 0 to 1; shows the value at once
  int direction() const { return direction_; }  // 1 forward, −1 in reverse

  void play(bool forward);  // from where it stands
  void playForward() { play(true); }
  void playReverse() { play(false); }
  void restart(bool forward);  // from the beginning of that direction
  void toggle() { play(direction_ < 0 || factor_ <= 0); }
  void reset();   // back to where its direction begins
  void finish();  // to where it ends; without a notice
  bool isPlaying() const { return isActive(); }

  void onFirstActive() override;
  void onStep() override;

 protected:
  virtual void show(float progress) = 0;  // after the curve

 private:
  float bend(float factor) const;

  float factor_ = 0;
  int direction_ = 1;
  float waited_ = 0;
};

// A tween of one value of its object.
template <class T>
class ValueTween : public Tweener {
 public:
  T from{};
  T to{};
  virtual T value() const = 0;
  virtual void setValue(T value) = 0;

 protected:
  void show(float progress) override { setValue(from * (1 - progress) + to * progress); }
};

class TweenPosition : public ValueTween<Vec3> {
 public:
  bool worldSpace = false;
  Vec3 value() const override;
  void setValue(Vec3 position) override;
};
class TweenScale : public ValueTween<Vec3> {
 public:
  Vec3 value() const override;
  void setValue(Vec3 scale) override;
};
class TweenRotation : public ValueTween<Vec3> {  // angles
 public:
  Vec3 value() const override;
  void setValue(Vec3 angles) override;
};

}  // namespace engine
