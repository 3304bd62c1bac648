#include "engine/ui/TouchEvents.h"

namespace engine {

COMPONENT(TouchEvents)

TouchEvents& TouchEvents::of(Object& object) {
  auto* there = object.existing<TouchEvents>();
  return there ? *there : *object.add<TouchEvents>();
}

}  // namespace engine
