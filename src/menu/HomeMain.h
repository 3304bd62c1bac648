// Begins the home scene: its music, and the end of the cover under which it was loaded.
#pragma once

#include "core/prelude.h"

class HomeMain : public Component {
 public:
  void onFirstActive() override { object().run(begin()); }

 private:
  static Task begin();
};
