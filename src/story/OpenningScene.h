// The opening: an animation that plays again and again until somebody says that it is enough.
//
//   OpenningScene::OnLoopTimesChange.add(this, [](bool& isEnough) { isEnough =
//   OpenningScene::instance->loopedTimes > 0; });
#pragma once

#include "core/async/OnePerScene.h"
#include "core/async/OwnedAction.h"

#include <vector>

namespace engine {
class Animator;
class Button;
}  // namespace engine

class OpenningScene : public OnePerScene<OpenningScene> {
 public:
  int32_t loopedTimes = 0;  // how often it has played to its end
  Ref<engine::Animator> ani;
  Ref<engine::Button> skipButton;  // hidden until the client may go on

  // Asked after each round, and when the player skips the rest. Each listener writes its answer; the last one
  // counts.
  static inline Event<bool&> OnLoopTimesChange;

  static void OnInitDo(OwnedAction cb);  // once the scene has started

  void onFirstActive() override;

 private:
  void watchRound();
  void onRound();
  void onSkipClick();

  static inline std::vector<OwnedAction> OnInit;
  bool inited = false;
};
