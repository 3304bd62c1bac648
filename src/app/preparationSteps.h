// What the sources of Preparation share.
#pragma once

#include "core/async/YieldCallbackWaiter.h"
#include "core/prelude.h"

namespace preparationSteps {

Task fired(LCB work);         // ends once the work has ended
void report(float progress);  // of all that loads by itself
void complete(int32_t step);  // of the bar

}  // namespace preparationSteps
