// Tweens that code starts: an object moves, turns, grows, fades or shakes, or a value runs from one number to
// another.
//
// Each ends with its object. A new motion of one kind replaces the object's old one of that kind, whose end
// handler is then not called.
#pragma once

#include "engine/core/Object.h"
#include "engine/tween/easing.h"

#include <functional>
#include <vector>

namespace engine {

// Components whose transparency can be faded: widgets, panels, and what stands in space.
class Fading {
 public:
  virtual ~Fading() = default;
  virtual float alpha() const = 0;
  virtual void setAlpha(float alpha) = 0;
  virtual bool passesDown() const { return true; }  // such ones below it fade along
};

struct Motion {
  float seconds = 0.5f;
  Ease ease = Ease::expoOut;
  float delay = 0;
  bool realTime = false;
  std::function<void()> step = {};  // after every change
  std::function<void()> end = {};   // once, when it has arrived
};

void moveTo(Ref<Object> object, Vec3 place, Motion motion);  // in the world
void moveLocalTo(Ref<Object> object, Vec3 place, Motion motion);
void moveAlong(Ref<Object> object, std::vector<Vec3> path, bool lookAhead,
               Motion motion);                                // through world points
void turnTo(Ref<Object> object, Vec3 angles, Motion motion);  // local, the shorter way about each axis
void scaleTo(Ref<Object> object, Vec3 scale, Motion motion);
void fadeTo(Ref<Object> object, float alpha, Motion motion);  // the whole subtree
void shake(Ref<Object> object, Vec3 amount, Motion motion);   // dies away, and ends where it began
void punch(Ref<Object> object, Vec3 amount, Motion motion);   // the same, swinging out and back
void runValue(Ref<Tracked> owner, float from, float to, Motion motion, std::function<void(float)> set);

void stopMotions(const Object& object, bool children = true);
bool isInMotion(const Object& object);

}  // namespace engine
