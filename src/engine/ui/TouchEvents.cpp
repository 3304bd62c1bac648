#include "engine/ui/TouchEvents.h"

namespace engine {

COMPONENT(TouchEvents)

TouchEvents& TouchEvents::of(Object& object) {
  const auto all = object.components<TouchEvents>();
  return all.empty() ? *object.add<TouchEvents>() : *all.front();
}

}  // namespace engine
