// The stage behind the splash: a button that answers, a box that turns, and who is logged in.
#pragma once

#include "core/prelude.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

class StartStage : public Component {
 public:
  Ref<engine::Button> greet;
  Ref<engine::Label> answer;
  Ref<engine::Label> account;
  Ref<Object> box;
  engine::AudioClipHandle clickSound;
  float turnsPerMinute = 8;

  void onFirstActive() override;
  void onStep() override;

 private:
  void onGreet();
  int greetings_ = 0;
};
