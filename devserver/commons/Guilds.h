// Guilds, who wants to join them, and what is said in them.
#pragma once

#include "wire/record.h"

namespace devserver {

struct Guilds {
  int64_t lastUID{};
};
RECORD(Guilds, lastUID)

}  // namespace devserver
