// Has a mark slide to its place whenever the mouse comes over this object, or a finger presses it.
#pragma once

#include "core/prelude.h"

class TracerApproch : public Component {
 public:
  Ref<Object> targetObject, tracer;  // the tracer slides to where the target stands beside it

  void onFirstActive() override;

 private:
  void ResetTweenStp();
};
