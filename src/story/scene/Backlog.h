// All that was said in a story on one plain sheet, the newest first. The story waits until it is closed.
//
// Our scripts open the log of `CanvasLog`; a control on the stage may call this one.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

class Backlog : public Component {
 public:
  Ref<engine::ScrollView> View;
  Ref<engine::Label> Text;

  void onCreated() override { object().setActive(false); }
  void showBacklog();
  void hideBacklog();
};
