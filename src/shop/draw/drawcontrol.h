// The ring of light before the results of a draw: it wakes, waits for a tap, gathers light and bursts.
//
//   const auto ring = drawcontrol::Create();
//   ring->onStepChange = [](int32_t step) { ... };  // 4: time for the results
//   ring->HideDraw();
//
// Its animation calls `state_n` where phase n begins and `end_state_n` where it ends. The second phase comes
// round until the player taps; another tap cuts the third short.
#pragma once

#include "core/prelude.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"

#include <functional>
#include <vector>

class drawcontrol : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Draw/draw/riftborns_draw";

  Ref<engine::Animator> animator;
  Ref<engine::Button> tapArea;      // there once a tap does something
  std::vector<Ref<Object>> phases;  // what is seen in each of them alone
  Maybe<Object> resultPanel;        // goes with it

  std::function<void(int32_t step)> onStepChange;

  static Ref<drawcontrol> Create();  // above the background of the home scene
  void HideDraw();                   // for good

  // Called by name.
  void state_1() { begin(1); }
  void end_state_1();
  void state_2() { begin(2); }
  void end_state_2();
  void state_3() { begin(3); }
  void end_state_3();
  void state_4() { begin(4); }
  void end_state_4() { canDestroy = state == bursts; }
  void fakeStart();  // as a tap

  void onFirstActive() override;
  void onStep() override;

 private:
  void begin(size_t phase);
  void changeStep(int32_t step);

  enum Step : int32_t { wakes = 1, waitsForTap, gathersLight, bursts };
  int32_t state = wakes;
  size_t initstate = 0;     // the phase that has begun
  float stepPassed = 0;     // seconds
  bool canDestroy = false;  // all has been seen
};
