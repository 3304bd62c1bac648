/*
 * Gives the things on a story's stage their shared workings: building what is seen from a
 * template, playing clips, moving, fading and being tapped. Each fade and each move takes a number
 * from a counter, and its callbacks compare that number with the counter, so a later one silences
 * an earlier one. They also hold a Ref to the object and do nothing once it is gone. make has to
 * run before a clip, a move or an area can use rootObject.
 */
#include "story/stage/AbstractObject.h"

#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/tween/motions.h"
#include "story/script/StatusManager.h"
#include "story/stage/GameSetting.h"

namespace Novel {

// Text that does not parse gives 0, which callers cannot tell from a written 0.
float AbstractObject::number(const std::string& key) const {
  return engine::toNumber<float>(said(key)).value_or(0.0f);
}

// What is seen takes the object's name, which ImageObject::hide later reads from it.
void AbstractObject::make(const std::string& path, Object* parent) {
  rootObject = engine::Engine::get().templates.instantiate(path, parent ? parent : &object());
  rootObject->rename(object().name());
}

void AbstractObject::playAnim(const std::string& state) {
  auto player = rootObject->component<engine::Animator>();
  if (!player) player = rootObject->add<engine::Animator>();
  const std::string path = GameSetting::PATH_ANIM_FILE + state;
  player->setClip("onmouse", engine::Clip::load(path));
  player->play("onmouse");
}

// The counter rises as the callback is built, so an earlier move that still ends finds a higher
// number and gives no notice.
void AbstractObject::animPosition(Vec3 place, float time, Ease ease) {
  const auto arrived = [self = Ref(this), move = ++moves] {
    if (!self || self->moves != move) return;
    // The copy keeps the function alive while it runs, even if it puts another into the same
    // field.
    if (const Action notice = self->animCompleteDeletgate) notice();
  };
  engine::moveLocalTo(rootObject, place, {.seconds = time, .ease = ease, .end = arrived});
}

// What is seen may hang under another parent, such as the canvas, so it is destroyed separately.
void AbstractObject::remove() {
  if (rootObject) rootObject->destroy();
  object().destroy();
}

// While events are stopped, a tap on the stage is an ordinary one.
bool AbstractObject::canBeTapped() const { return area && area->isActive() && !StatusManager::isEventStop; }

// A second call only resizes the box. It starts disabled while the object is hidden.
void AbstractObject::addArea(engine::Vec2 size) {
  if (!area) area = rootObject->add<engine::BoxCollider>();
  area->size = {size.x, size.y, 0.1f};
  area->setEnabled(isShow);
}

void AbstractObject::fade(float from, float to, float time, Ease ease, std::function<void(float)> change,
                          Action end) {
  const auto isLatest = [self = Ref(this), fade = ++fades] { return self && self->fades == fade; };
  const auto arrived = [this, isLatest, end = std::move(end)] {
    if (!isLatest()) return;
    // Cleared before the end is called, because that may start the next fade, which sets it again.
    isFading = false;
    end();
  };
  isFading = true;
  // With no time to fade, the final value is applied at once: a show from 0 to 1 in 0 seconds
  // begins at 1.
  change(time > 0 ? from : to);
  engine::runValue(this, from, to, {.seconds = time, .ease = ease, .end = arrived},
                   [isLatest, change = std::move(change)](float value) {
                     if (isLatest()) change(value);
                   });
}

// Raising the counter mutes the running fade and its end, so the caller has to bring about the
// final state itself, as ImageObject::shift does with settle.
bool AbstractObject::stopFade() {
  ++fades;
  return std::exchange(isFading, false);
}

}  // namespace Novel
