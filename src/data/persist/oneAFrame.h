// Long work in small steps.
#pragma once

#include "core/async/LinkCallBack.h"

// Runs steps 0 to count - 1, one on each of the next frames, as long as `go` exists. What is returned fires
// when all are done; a step that fails is logged, and the next one follows.
LCB oneAFrame(LinkCallBack::Guard go, size_t count, std::function<void(size_t)> step);
