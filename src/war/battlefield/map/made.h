// How the map's parts come into being, and what their templates keep for each owner.
#pragma once

#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"

#include <vector>

// From the template of its class, with the parent's place.
template <class T>
Ref<T> makeOn(Object& parent) {
  return GetOrAddComponent<T>(*engine::Engine::get().templates.instantiate(T::prefabPath, &parent));
}

// The entry of a list; an empty one where the server or a table names what is not there.
template <class T>
T entryOf(const std::vector<T>& list, int64_t index) {
  return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)] : T{};
}
