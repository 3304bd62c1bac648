// What one side has dealt in the fight so far, counting up. It fades away after the last hit.
#pragma once

#include "core/prelude.h"

class CountUpLabel;

namespace engine {
class Animator;
class Label;
class Widget;
}  // namespace engine

class TotalDamageNum : public Component {
 public:
  static constexpr float UPDATE_DURATION = 0.3f;  // of a count
  static constexpr float DELAY_HIDE = 0.3f;       // after it

  Ref<engine::Widget> widget;
  Ref<engine::Label> labelNum;
  Maybe<engine::Label> headerNum;
  Maybe<engine::Animator> animator;  // pulses and fades

  void AddDamage(int32_t num);
  void Reset();
  void OnHideFinish() { Reset(); }  // called by its clip

  void onCreated() override;

 private:
  Ref<CountUpLabel> counter;
  int hideTimer = 0;
};
