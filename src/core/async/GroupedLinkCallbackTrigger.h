// A continuation that remembers that it has fired, and passes every firing on to those registered with it.
//
// `LinkCallBack::Trigger` returns one to tell when a value has been handled. Managers keep one as the signal
// of work that completes again and again:
//
//   m_patched = GroupedLinkCallbackTrigger::refreshIfTriggered(m_patched);  // a new cycle begins
//   LCB done = LCB::make();
//   m_patched->AddCB(done, true);  // fires when the cycle completes, or now if it has
//   return done;
#pragma once

#include "core/async/LinkCallBack.h"

class GroupedLinkCallbackTrigger : public LinkCallBack {
 public:
  using LinkCallBack::LinkCallBack;

  Shared<GroupedLinkCallbackTrigger> Trigger(Payload obj = {}) override;

  // Once this has fired, `cb` is triggered at once with the last value instead of being registered.
  Shared<GroupedLinkCallbackTrigger> AddCB(LCB cb, bool onceOnly = false);
  Shared<GroupedLinkCallbackTrigger> RemoveCB(const LCB& cb);
  // Registers whoever lives as long as this one, or calls `RemoveCB` before it ends. It gets later firings
  // only.
  void addUnheld(LinkCallBack& cb);
  bool isTriggered() const { return triggered; }

  // The same one when it has not fired yet, otherwise (or when there is none) a new one.
  static Shared<GroupedLinkCallbackTrigger> refreshIfTriggered(Shared<GroupedLinkCallbackTrigger> glcbt);

 private:
  friend class LinkCallBack;
  bool isHeard() const;  // whether anyone but the continuation that will fire it has to do with it

  struct Registered {
    LinkCallBack* cb;
    LCB held;
    bool onceOnly;
  };
  std::vector<Registered> m_LinkCallbacks;
  std::any triggerObj;
  bool triggered = false;
};
