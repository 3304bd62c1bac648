/*
 * Creates the page from a prefab, fits its anchor to the margins and only then loads the address,
 * since the page measures its text by the frame. By default the left margin is 325 + 25 = 350.
 */
#include "device/WebViewPromote.h"

#include "device/WebPage.h"
#include "engine/core/Engine.h"
#include "engine/ui/Anchor.h"

COMPONENT(WebViewPromote, Url, panel, offset, top, bottom, left, right)

void WebViewPromote::ShowPromoteWeb() {
  webViewObject = engine::Engine::get().templates.instantiate("prefabs/Title/WebViewObject",
                                                              panel ? panel.get() : &object());
  const auto frame = webViewObject->component<engine::Anchor>();
  frame->margins = engine::Vec4(offset + left, bottom, right, top);
  frame->update();
  webViewObject->component<WebPage>()->load(Url);
}

void WebViewPromote::HidePromoteWeb() {
  if (webViewObject) webViewObject->destroy();
}
