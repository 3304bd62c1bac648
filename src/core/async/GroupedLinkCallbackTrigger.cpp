/*
 * Stores the last value and the fact of having fired, then runs its own continuation and after it
 * the registered ones. Late joiners are served from the stored value.
 */
#include "core/async/GroupedLinkCallbackTrigger.h"

Shared<GroupedLinkCallbackTrigger> GroupedLinkCallbackTrigger::Trigger(Payload obj) {
  triggerObj = obj.value;
  triggered = true;
  // A callback may add or remove entries while it runs, so the loop walks a copy; one that is
  // removed meanwhile still gets this firing.
  auto registered = m_LinkCallbacks;
  auto completion = LinkCallBack::Trigger(obj);
  for (const Registered& entry : registered) entry.cb->Trigger(obj);
  std::erase_if(m_LinkCallbacks, &Registered::onceOnly);
  return completion;
}

Shared<GroupedLinkCallbackTrigger> GroupedLinkCallbackTrigger::AddCB(LCB cb, bool onceOnly) {
  if (triggered)
    cb->Trigger(triggerObj);
  else
    m_LinkCallbacks.push_back({cb.get(), cb, onceOnly});
  return this;
}

void GroupedLinkCallbackTrigger::addUnheld(LinkCallBack& cb) {
  m_LinkCallbacks.push_back({&cb, nullptr, false});
}

Shared<GroupedLinkCallbackTrigger> GroupedLinkCallbackTrigger::RemoveCB(const LCB& cb) {
  // Takes out the first match only: a callback that was added twice stays registered once.
  auto entry = std::ranges::find(m_LinkCallbacks, cb.get(), &Registered::cb);
  if (entry != m_LinkCallbacks.end()) m_LinkCallbacks.erase(entry);
  return this;
}

Shared<GroupedLinkCallbackTrigger> GroupedLinkCallbackTrigger::refreshIfTriggered(
    Shared<GroupedLinkCallbackTrigger> glcbt) {
  return glcbt && !glcbt->triggered ? glcbt : Shared<GroupedLinkCallbackTrigger>::make();
}

bool GroupedLinkCallbackTrigger::isHeard() const {
  return handles() > 1 || cbSetted || !m_LinkCallbacks.empty();
}
