/*
 * Adds a web view to its own object, sets its margins and only then opens the page, so that it
 * appears in place.
 */
#include "app/dev/TestWebView.h"

#include "device/WebViewPromote.h"
#include "engine/ui/UiRoot.h"

COMPONENT(TestWebView, Url)

void TestWebView::onFirstActive() {
  const auto view = object().add<WebViewPromote>();
  view->Url = Url;
  view->offset = 0;
  view->left = view->top = view->right = 5;
  view->bottom = static_cast<int32_t>(engine::UiRoot::sizeAbove(object()).y / 4);
  view->ShowPromoteWeb();
}
