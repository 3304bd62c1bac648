// The arena's ranks and the records of its fights.
#pragma once

#include "wire/record.h"

namespace devserver {

struct Arena {
  int64_t lastUID{};
};
RECORD(Arena, lastUID)

}  // namespace devserver
