// The guided tour of the home screens. It darkens all but one control, says what that is for, and does what
// it does when the player presses it.
//
// Each screen on the way says when it stands: `TutorialStep::LateSetUp()` costs nothing without a tour.
#pragma once

#include "core/async/OnePerScene.h"

class TutorialStep : public OnePerScene<TutorialStep> {
 public:
  static void LateSetUp();

  void Show() { object().setActive(true); }
  void Hide() { object().setActive(false); }
  void setup();
};
