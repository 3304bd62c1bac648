// How much memory a new record takes, about. Empty ones take but a few letters of a message, so whoever reads
// messages counts along.
#pragma once

#include "engine/fields/RecordType.h"

namespace engine {

inline size_t sizeOf(const RecordType& type) {
  return sizeof(Handle) + sizeof(Text) + type.fields.back().offset;
}

}  // namespace engine
