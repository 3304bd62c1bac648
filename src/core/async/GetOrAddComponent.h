#pragma once

#include "core/prelude.h"

// The component of that type on the same object, added when there is none.
template <class T>
Ref<T> GetOrAddComponent(Object& object) {
  Ref<T> found = object.component<T>();
  return found ? found : object.add<T>();
}
template <class T>
Ref<T> GetOrAddComponent(const Component& child) {
  return GetOrAddComponent<T>(child.object());
}
