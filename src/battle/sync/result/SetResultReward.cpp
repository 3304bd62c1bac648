/*
 * Ignores its three arguments and finishes after one frame's wait.
 */
#include "battle/sync/result/SetResultReward.h"

COMPONENT(SetResultReward)

Task SetResultReward::Setup(int32_t, int32_t, int32_t) { co_await engine::nextFrame(); }
