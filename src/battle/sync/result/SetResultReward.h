// A place for a reward in the result scene. Nothing fills it yet.
#pragma once

#include "core/prelude.h"

class SetResultReward : public Component {
 public:
  Task Setup(int32_t id, int32_t type, int32_t count);
  void SetActive(bool b) { object().setActive(b); }
  void Hide() { SetActive(false); }
};
