/*
 * Fits the background beside the web page, shows the page, and goes to the title scene when the
 * button is pressed.
 */
#include "title/PanelPromote.h"

#include "device/WebViewPromote.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"

COMPONENT(PanelPromote, spriteBG, buttonGo, webview)

void PanelPromote::onFirstActive() {
  // Rounded up, so that the casts below cut nothing off: 1136.2 becomes 1137, not 1136.
  const engine::Vec2 screen = glm::ceil(engine::UiRoot::sizeAbove(object()));
  spriteBG->resize(static_cast<int>(screen.x) - webview->offset, static_cast<int>(screen.y));
  buttonGo->clicked.add(this, &PanelPromote::OnGoClick);
  webview->ShowPromoteWeb();
}

void PanelPromote::OnGoClick() {
  webview->HidePromoteWeb();
  ScreenManager::instance()->ShowLoading(true, 0);
  GameManager::ChangeScene(GameManager::Scenes::Title);
}
