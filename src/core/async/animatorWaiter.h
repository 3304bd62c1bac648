// Watches an animator until a state has played up to a point, then calls back once and goes.
#pragma once

#include "core/prelude.h"
#include "engine/animation/Animator.h"

class animatorWaiter : public Component {
 public:
  // `stopAt` is in lengths of the state: 1 at its first end, more while it loops. With `bStop` the animator
  // is frozen there. The watch ends without a call when `parent` or the animator is destroyed.
  static void waitPlayFinish(Object& parent, Ref<engine::Animator> ani, std::string statename, float stopAt,
                             bool bStop, std::function<void()> Onfinsh);

  void onLateStep() override;  // after the animator

 private:
  std::function<void()> onFinishCB;
  Ref<engine::Animator> ani;
  std::string statename;
  float m_stopAt = 1;
  bool needStop = false;
};
