// Plays the groups of a switcher once through: each opens and closes with its HelpTweener, the last one stays
// open until it may close.
#pragma once

#include "core/prelude.h"

class LoopBaseEnableObjects;

class TweenSqueen : public Component {
 public:
  Ref<LoopBaseEnableObjects> flashSwich;
  bool nostartTween = false;  // the first group is open from the start
  bool canHide = true;        // the last group may close
  Event<> OnFinish;           // it has closed

  void StartTrigger(int32_t idx);
  void StopFlash();
  void setCanHide(bool b);

  void onFirstActive() override { listen(); }

 private:
  void listen();
  void onFlashChange(int32_t position);
  void hide();

  bool aniFinished = false;  // the last group is open
};
