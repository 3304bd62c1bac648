/*
 * Puts a watcher on the parent that polls the animator in each late step and destroys itself when
 * done.
 */
#include "core/async/animatorWaiter.h"

void animatorWaiter::waitPlayFinish(Object& parent, Ref<engine::Animator> ani, std::string statename,
                                    float stopAt, bool bStop, std::function<void()> Onfinsh) {
  auto waiter = parent.add<animatorWaiter>();
  waiter->ani = std::move(ani);
  waiter->statename = std::move(statename);
  waiter->m_stopAt = stopAt;
  waiter->needStop = bStop;
  waiter->onFinishCB = std::move(Onfinsh);
}

void animatorWaiter::onLateStep() {
  if (!ani) return destroy();
  if (ani->state() != statename || ani->normalizedTime() < m_stopAt) return;
  if (needStop) {
    // A frame may overshoot: with m_stopAt 1 and a time of 1.03, this goes back to 1 before
    // freezing.
    ani->play(statename, m_stopAt);
    ani->setEnabled(false);
  }
  destroy();  // before the call, which may fail
  if (onFinishCB) onFinishCB();
}
