// The bosses that players have woken, and who fights them.
#pragma once

#include "wire/record.h"

namespace devserver {

struct Raids {
  int64_t lastUID{};
};
RECORD(Raids, lastUID)

}  // namespace devserver
