/*
 * Moves, turns, scales, fades and shakes objects over time, and runs plain values the same way.
 * Each starter wraps its work in a function of the bent progress and hands it to the one Motions
 * module, which keeps the running motions and advances them in Phase::afterSteps. A new motion
 * replaces a running one of the same kind and owner, except for values. Motions that are over are
 * only marked, and leave the list at the end of a step, because handlers may start or stop others
 * while the list is being walked.
 */
#include "engine/tween/motions.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/math/Random.h"
#include "engine/math/angles.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace engine {
namespace {

// Decides what replaces what: moveTo, moveLocalTo and moveAlong share `place`, shake and punch
// share `shake`, while a move and a turn of one object run side by side.
enum class Kind { place, turn, size, fade, shake, value };

struct ActiveMotion {
  Kind kind;
  // Tested before `show` is called, as most of those functions use their object without a test of
  // their own.
  Ref<Tracked> owner;
  Motion motion;
  std::function<void(float)> show;  // gets the bent progress
  // Seconds since the start, the delay included.
  float passed = 0;
  bool over = false;
};

class Motions : public Tracked {
 public:
  Motions() { Engine::get().during(Phase::afterSteps).add(this, &Motions::step); }
  ~Motions() override = default;

  void start(Kind kind, Ref<Tracked> owner, Motion motion, std::function<void(float)> show) {
    if (!owner) return;
    // Stopped before the new one is added, which would otherwise match and cancel itself.
    if (kind != Kind::value)
      stop([&](const ActiveMotion& running) { return running.kind == kind && running.owner == owner; });
    running_.push_back(
        std::make_shared<ActiveMotion>(ActiveMotion{kind, owner, std::move(motion), std::move(show)}));
  }

  template <class F>
  void stop(F matches) {
    // The copied pointer keeps the motion alive even if the list grows and moves its elements
    // during the call.
    for (size_t i = 0; i < running_.size(); ++i)  // by index: what moves may start another
      if (const auto running = running_[i]; !running->over && matches(*running)) cancel(*running);
  }
  template <class F>
  bool any(F matches) const {
    return std::ranges::any_of(running_, [&](const auto& r) { return !r->over && matches(r->owner); });
  }

 private:
  // Calls neither `step` nor `end` itself.
  static void cancel(ActiveMotion& running) {
    // A shaken object goes back to where it belongs; all others stay where they are.
    if (running.kind == Kind::shake && running.owner) running.show(1);
    running.over = true;
  }

  void step() {
    // The count is fixed beforehand, so a motion started by a handler first advances in the next
    // step.
    for (size_t i = 0, count = running_.size(); i < count; ++i) {
      auto running = running_[i];  // handlers may start more
      if (!running->over) guarded("motion", [&] { advance(*running); });
    }
    // Erasing only after the walk keeps the indices valid.
    std::erase_if(running_, [](const auto& running) { return running->over; });
  }

  static void advance(ActiveMotion& running) {
    const Motion& motion = running.motion;
    const Clock& clock = Engine::get().clock;
    if (!running.owner) {
      running.over = true;
      return;
    }
    running.passed += motion.realTime ? clock.realDelta() : clock.delta();
    // `show` is not called during the delay, so functions that read their starting value on the
    // first call read it afterwards.
    if (running.passed < motion.delay) return;
    // With a delay of 0.1 and 0.4 seconds, 0.2 passed gives 0.25. Without a duration it is over at
    // once.
    const float progress =
        motion.seconds > 0 ? std::min(1.0f, (running.passed - motion.delay) / motion.seconds) : 1;
    running.over = progress >= 1;  // before the handlers, which may start the next motion
    // The end is given as exactly 1, not as the curve's rounded result, so that blend arrives at
    // its target.
    running.show(progress >= 1 ? 1 : ease(motion.ease, progress));
    if (motion.step) motion.step();
    if (running.over && motion.end) motion.end();
  }

  std::vector<std::shared_ptr<ActiveMotion>> running_;
};

template <class T>
T blend(T from, T to, float progress) {
  return from * (1 - progress) + to * progress;
}

// Starts from where the object stands when the delay is over.
template <class T>
std::function<void(float)> between(T to, std::function<T()> get, std::function<void(T)> set) {
  // `from` lives in the function itself and is filled by its first call, hence `mutable`.
  return [to, get, set, from = std::optional<T>()](float progress) mutable {
    if (!from) from = get();
    set(blend(*from, to, progress));
  };
}

// All that has to be faded so that a whole subtree does: of widgets within each other, the topmost.
void collectFading(Object& object, std::vector<Ref<Component>>& found, bool fadesAlong = false) {
  if (auto* fading = object.existing<Fading>()) {
    // A part that does not pass its fading down is collected even below one that does, but its own
    // children depend on the parts above it.
    if (!fadesAlong || !fading->passesDown()) found.emplace_back(dynamic_cast<Component*>(fading));
    fadesAlong |= fading->passesDown();
  }
  // The flag goes down by value, so one branch does not affect its siblings.
  for (size_t i = 0; i < object.childCount(); ++i) collectFading(object.child(i), found, fadesAlong);
}

// Needs at least two points, or size() - 2 would wrap around. Each leg gets the same share of the
// progress, whatever its length.
Vec3 pointOn(const std::vector<Vec3>& path, float progress) {
  const float at = glm::clamp(progress, 0.0f, 1.0f) * static_cast<float>(path.size() - 1);
  // With four points, progress 0.5 is halfway along leg 1. At 1 the leg is held at 2 and t becomes
  // 1, which gives the last point.
  const size_t leg = std::min(static_cast<size_t>(at), path.size() - 2);
  // Beyond either end the end point stands in for the missing neighbour.
  auto point = [&](ptrdiff_t i) {
    return path[static_cast<size_t>(std::clamp<ptrdiff_t>(i, 0, std::ssize(path) - 1))];
  };
  const auto i = static_cast<ptrdiff_t>(leg);
  const Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
  const float t = at - static_cast<float>(leg);
  // A curve through all points.
  return 0.5f * ((2.0f * b) + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                 (3.0f * b - a - 3.0f * c + d) * t * t * t);
}

}  // namespace

void moveTo(Ref<Object> object, Vec3 place, Motion motion) {
  module<Motions>().start(
      Kind::place, object, std::move(motion),
      between<Vec3>(
          place, [=] { return object->position(); }, [=](Vec3 at) { object->setPosition(at); }));
}

void moveLocalTo(Ref<Object> object, Vec3 place, Motion motion) {
  module<Motions>().start(
      Kind::place, object, std::move(motion),
      between<Vec3>(
          place, [=] { return object->localPosition(); }, [=](Vec3 at) { object->setLocalPosition(at); }));
}

void moveAlong(Ref<Object> object, std::vector<Vec3> path, bool lookAhead, Motion motion) {
  // Tested here because the position is read at once, before start would turn a missing object
  // away.
  if (!object || path.empty()) return;
  // The path begins where the object stands at the call, not after the delay as in moveTo; it also
  // gives pointOn its second point.
  path.insert(path.begin(), object->position());
  module<Motions>().start(Kind::place, object, std::move(motion), [=](float progress) {
    const Vec3 at = pointOn(path, progress), before = object->position();
    object->setPosition(at);
    // A step of almost no length has no direction, so the object keeps its rotation.
    if (lookAhead && glm::length(at - before) > 1e-5f) object->setRotation(lookRotation(at - before));
  });
}

void turnTo(Ref<Object> object, Vec3 angles, Motion motion) {
  module<Motions>().start(Kind::turn, object, std::move(motion),
                          [=, from = std::optional<Vec3>(), way = Vec3(0)](float progress) mutable {
                            // Each axis takes the shorter way: from 350 to 10 it turns by 20 and
                            // ends at 370. A target one full turn away therefore causes no turn.
                            if (!from) {
                              from = object->localAngles();
                              for (int i = 0; i < 3; ++i)
                                way[i] = std::remainder(angles[i] - (*from)[i], 360.0f);
                            }
                            object->setLocalAngles(*from + way * progress);
                          });
}

void scaleTo(Ref<Object> object, Vec3 scale, Motion motion) {
  module<Motions>().start(
      Kind::size, object, std::move(motion),
      between<Vec3>(
          scale, [=] { return object->localScale(); }, [=](Vec3 to) { object->setLocalScale(to); }));
}

void fadeTo(Ref<Object> object, float alpha, Motion motion) {
  if (!object) return;
  std::vector<Ref<Component>> parts;
  // Parts and their alphas are gathered at the call, not after the delay; children added later are
  // not faded.
  collectFading(*object, parts);
  std::vector<float> from;
  for (const auto& part : parts) from.push_back(dynamic_cast<Fading&>(*part).alpha());
  module<Motions>().start(Kind::fade, object, std::move(motion), [=](float progress) {
    // parts[i] and from[i] belong together; a part that no longer yields a pointer is passed over.
    for (size_t i = 0; i < parts.size(); ++i)
      if (auto* part = dynamic_cast<Fading*>(parts[i].get())) part->setAlpha(blend(from[i], alpha, progress));
  });
}

namespace {

// Only what the swaying itself added is taken back, so that the object may move meanwhile.
template <class F>
void sway(Ref<Object> object, Motion motion, F offsetAt) {
  module<Motions>().start(Kind::shake, object, std::move(motion),
                          [=, last = Vec3(0)](float progress) mutable {
                            // The offset shrinks to nothing at 1, and cancel relies on this when
                            // it calls show(1). Offsets of 3, 1 and 0 move the object by 3, -2 and
                            // -1, in sum 0.
                            const Vec3 offset = progress < 1 ? offsetAt(progress) * (1 - progress) : Vec3(0);
                            object->setLocalPosition(object->localPosition() + offset - last);
                            last = offset;
                          });
}

}  // namespace

void shake(Ref<Object> object, Vec3 amount, Motion motion) {
  sway(object, std::move(motion), [=](float) {
    Vec3 offset(0);
    // Drawn anew for each axis on each call, so the object jitters and follows no path.
    for (int i = 0; i < 3; ++i) offset[i] = Random::presentation().range(-amount[i], amount[i]);
    return offset;
  });
}

void punch(Ref<Object> object, Vec3 amount, Motion motion) {
  // With linear easing the first peak is at progress 0.1, in the direction of `amount` and at 0.9
  // of its size.
  constexpr float swings = 2.5f;
  sway(object, std::move(motion),
       [=](float progress) { return amount * std::sin(progress * swings * 6.2831853f); });
}

// Values of one owner run side by side; the owner only limits how long they run.
void runValue(Ref<Tracked> owner, float from, float to, Motion motion, std::function<void(float)> set) {
  module<Motions>().start(Kind::value, owner, std::move(motion),
                          [=](float progress) { set(blend(from, to, progress)); });
}

void stopMotions(const Object& object, bool children) {
  module<Motions>().stop([&](const ActiveMotion& running) {
    // Owners that are not objects give null here and are left running. Motions of any kind match,
    // including values run for an object.
    const auto* moving = dynamic_cast<const Object*>(running.owner.get());
    return moving && (children ? moving->isWithin(object) : moving == &object);
  });
}

// True during the delay as well, and for values the object owns; motions of its children do not
// count.
bool isInMotion(const Object& object) {
  return module<Motions>().any(
      [&](const Ref<Tracked>& owner) { return owner == static_cast<const Tracked*>(&object); });
}

}  // namespace engine
