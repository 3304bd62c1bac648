// The rules of the nation war and its expeditions. Everything is read from the store.
#pragma once

#include "core/prelude.h"

struct ExpeditionData;

namespace NationWarCommon {

// What holds a robot or a team, which cannot be changed then.
enum class WarInUseStatus : int32_t { None, Expedition, StrongHold, NormalExpedition };

// The player's war expeditions that run, or whose prize has not been taken.
List<ExpeditionData> getRuninngExpeditionDatas();

}  // namespace NationWarCommon
