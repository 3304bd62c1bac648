// How a battle rounds, scales and draws. All its rules do it alike.
#pragma once

#include <cstdint>

int32_t truncated(float value);                // not a number: 0; beyond 32 bits: the nearest
float boosted(int32_t stat, int32_t percent);  // stat * (percent / 100 + 1)
bool passes(int32_t rate);                     // one draw; a rate of 0 still passes one time in a hundred
