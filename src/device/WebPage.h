// A page of the web within the client. It shows plain text; for any other page it offers the browser.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

#include <string>

namespace engine {
class Transfer;
}

class WebPage : public Component {
 public:
  Ref<engine::ScrollView> View;
  Ref<engine::Label> Text, Notice;  // what it says, and what is said of it
  Ref<engine::Button> OpenButton;

  void load(const std::string& address);

 private:
  void fitText();
  void onLoaded(const engine::Transfer& page);
};
