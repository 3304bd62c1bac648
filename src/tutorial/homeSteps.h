// The steps of the tour through the home screens: what each shows, and which control the player presses.
#pragma once

#include "core/prelude.h"

struct HomeStep {
  enum Shown : uint8_t {
    nothing = 0,
    text = 1,
    next = 2,   // the text box leads on
    light = 4,  // on the control; with `next` it only points there
    open = 8    // touches reach the screens, which have something to play
  };

  uint32_t id;
  int onSet = nothing, onLate = nothing;  // of Shown: at once, and when the screen says that it stands
  const char* button = "";                // what the light is called meanwhile
  Ref<Object> (*control)() = nullptr;     // null, or throws NullRef, while its screen is not there
  void (*press)() = nullptr;              // none: as a tap on the control
  uint32_t then = 0;                      // the step that follows; 0: the next number
  bool inMenu = false;
  bool picturesFirst = false;  // help pages come before what it shows
  bool leaves = false;         // for another screen: nothing shows until that stands
  bool ends = false;           // a chapter, which the server is told
  bool isBright = false;       // what the text speaks of is all over the screen
};

const HomeStep* findHomeStep(uint32_t id);  // null when it shows nothing
