// Shows a page for a developer, over all but the lowest quarter of the screen.
#pragma once

#include "core/prelude.h"

#include <string>

class TestWebView : public Component {
 public:
  std::string Url;

  void onFirstActive() override;
};
