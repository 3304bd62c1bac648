// Lays a page of the web over a screen, within these margins: see WebPage for what the player sees of it.
#pragma once

#include "core/prelude.h"

#include <string>

class WebViewPromote : public Component {
 public:
  std::string Url = "https://cindergate.example/apps/riftborn.php";
  Maybe<Object> panel;   // over which the page lies; none: its own object
  int32_t offset = 325;  // more room on the left
  int32_t top = 35, bottom = 25, left = 25, right = 25;

  void ShowPromoteWeb();
  void HidePromoteWeb();

 private:
  Ref<Object> webViewObject;
};
