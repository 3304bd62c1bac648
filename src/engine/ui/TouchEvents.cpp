/*
 * Finds or adds an object's touch events, and claims a long press for them when it has handlers.
 */
#include "engine/ui/TouchEvents.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"

namespace engine {

COMPONENT(TouchEvents)

TouchEvents& TouchEvents::of(Object& object) {
  auto* there = object.existing<TouchEvents>();
  return there ? *there : *object.add<TouchEvents>();
}

void TouchEvents::onLongPress() {
  Input& input = module<Input>();
  // Marked before raise(), so that handlers already find the touch marked.
  if (Touch* touch = input.touch(input.currentId); touch && !longPressed.empty()) touch->longPressed = true;
  longPressed.raise();
}

}  // namespace engine
