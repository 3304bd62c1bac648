// The status bar of the home scene. Its home button leads back to the main menu from every screen.
#pragma once

#include "core/prelude.h"

class HomeStatus : public Component {
 public:
  // Each screen that stands before the main menu closes:
  //   HomeStatus::MenuEvent.add(this, &MailPanel::HidePanelM);
  static inline Event<> MenuEvent;
};
