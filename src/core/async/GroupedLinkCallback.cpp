/*
 * Counts the members that have not answered and fires the final callback once the count is zero
 * and joining is closed. Each member's answer goes to the slot of its position, whatever order the
 * answers come in.
 */
#include "core/async/GroupedLinkCallback.h"

#include "core/Debug.h"

Shared<GroupedLinkCallback> GroupedLinkCallback::AddCB(LCB cb) {
  if (canTriggerGroupWait) {
    Debug::LogError("GroupedLinkCallback add callback after FinishAddCB is not permitted");
    return this;
  }
  const size_t id = answered.size();
  answered.push_back(false);
  Callbacks_ret_Para.emplace_back();
  ++nonCalledBack_Callbacks_Count;
  // The callback holds the group, which thus outlives its creator's handle.
  cb->SetCB([group = Shared<GroupedLinkCallback>(this), id](std::any value) {
    group->callbackRespond(std::move(value), id);
  });
  return this;
}

LCB GroupedLinkCallback::FinishAddCB() {
  canTriggerGroupWait = true;
  // Fires right here if every member has answered already, or if there are none.
  FinalTrigger();
  return &finalCB;
}

void GroupedLinkCallback::callbackRespond(std::any obj, size_t id) {
  // Also when the answer was "nothing": a second one must not stand in for a member that is still at work.
  if (answered[id]) {
    Debug::LogError("Don't use many trigger LCB in GroupedLinkCallback", Debug::callStack);
    return;
  }
  answered[id] = true;
  Callbacks_ret_Para[id] = std::move(obj);
  --nonCalledBack_Callbacks_Count;
  FinalTrigger();
}

void GroupedLinkCallback::FinalTrigger() {
  if (canTriggerGroupWait && nonCalledBack_Callbacks_Count == 0) finalCB.Trigger(Callbacks_ret_Para);
}
