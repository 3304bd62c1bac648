/*
 * Instantiates the keyed continuation for the two key types that the header declares extern, and
 * keeps its error logging out of the template.
 */
#include "core/async/SelectiveLinkCallback.h"

#include "core/Debug.h"

namespace selective {

void logOverflow() {
  Debug::LogError(
      "SelectiveLinkCallBack: validTriggerLCB has been reach limit,all validTriggerLCB Will trigger now");
}
void logSecondRoute() {
  Debug::LogError("SelectiveLinkCallback: GetRoute to the same key at 2 times older LCB with be overrided");
}

}  // namespace selective

template class SelectiveLinkCallback<int>;
template class SelectiveLinkCallback<std::string>;
