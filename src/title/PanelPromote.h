// A page that promotes something, before the title.
#pragma once

#include "core/prelude.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine
class WebViewPromote;

class PanelPromote : public Component {
 public:
  Ref<engine::Sprite> spriteBG;
  Ref<engine::Button> buttonGo;
  Ref<WebViewPromote> webview;

  void onFirstActive() override;

 private:
  void OnGoClick();
};
