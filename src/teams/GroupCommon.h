// The rules of teams. Everything is read from the store at the moment of the call.
#pragma once

#include "core/prelude.h"
#include "war/nation/NationWarCommon.h"

struct TeamSlot;

namespace GroupCommon {

// What has sent the slot's team away.
NationWarCommon::WarInUseStatus isInExpeditionOrSHProcessing_TS(const Ptr<TeamSlot>& Ts);
// What has sent a robot away with its normal team; other teams do not count.
NationWarCommon::WarInUseStatus isInExpeditionOrSHProcessing(int64_t selectUnitID);

}  // namespace GroupCommon
