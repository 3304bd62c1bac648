// The nations' war: who holds what, who takes part, and what has happened.
#pragma once

#include "wire/record.h"

namespace devserver {

struct Wars {
  int64_t lastUID{};
};
RECORD(Wars, lastUID)

}  // namespace devserver
