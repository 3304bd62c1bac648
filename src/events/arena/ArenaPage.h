// One of the arena's pages, which its tabs show and hide.
#pragma once

#include "ui/panels/PanelExit.h"

class ArenaPage : public Component {
 public:
  void hidePanel() { PanelExit::hide(object()); }  // with its closing tweens
};
