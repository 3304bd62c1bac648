// Records compared by what their fields hold, nested ones included.
#pragma once

#include "engine/fields/RecordType.h"

namespace engine {

// Null when all fields hold the same. Absent and empty texts differ; a NaN is the same as another.
const Field* firstDifference(const RecordType& type, const void* a, const void* b);

template <class T>
bool sameValues(const T& a, const T& b) {
  return !firstDifference(recordType<T>(), &a, &b);
}

}  // namespace engine
