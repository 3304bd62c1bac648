// A button that opens help pages, named by a key of the table "Config". Templates put it on a screen:
//
//   {"template": "ui/Help", "position": [420, 0, 0], "components": [{"is": "HelpButton", "pages":
//   "[PILOT_HELP_IMAGE]"}]}
#pragma once

#include "core/prelude.h"

class HelpButton : public Component {
 public:
  std::string pages;

  void onFirstActive() override;

 private:
  void onHelpClick();
};
