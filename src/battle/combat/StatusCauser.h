// Who caused one stack of a status.
#pragma once

#include "core/prelude.h"

struct StatusCauser {
  int32_t type{};      // a Common::StatusCauserType
  Text name{};         // of a skill: the unit that has it
  Text reason{};       // of a skill: its name
  Text fromskillID{};  // carried along; no rule reads it

  bool Equals(const StatusCauser& p) const { return type == p.type && name == p.name && reason == p.reason; }
};
RECORD(StatusCauser, type, name, reason, fromskillID)
