// The rules of normal expeditions, which have nothing to do with the war. Everything is read from the store.
#pragma once

#include <cstdint>

namespace ExpeditionCommon {

bool isTeamExpedtioning(int32_t teamNumber);

}  // namespace ExpeditionCommon
