// What the guild's rows and pop-ups have in common.
#pragma once

#include "core/texts/Localize.h"
#include "engine/core/Object.h"
#include "engine/text/numbers.h"

// Under which a row's pop-ups stand: the list would cut them off.
inline engine::Object& aboveList(engine::Object& row) { return *row.parent()->parent()->parent(); }

inline std::string positionName(int32_t position) {
  return Localize::Get("[GUILDP" + engine::toText(position, "0000") + "]");
}
