/*
 * Fetches an address and shows the body if it is plain text; otherwise it shows a notice and a
 * button that opens the address outside the client. load() sets up the waiting state and sends the
 * request, and onLoaded() settles what stays visible.
 */
#include "device/WebPage.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/http/Http.h"
#include "engine/system/device.h"
#include "engine/ui/Panel.h"
#include "ui/buttons/setClick.h"
#include "ui/widgets/captions.h"

COMPONENT(WebPage, View, Text, Notice, OpenButton)

void WebPage::load(const std::string& address) {
  constexpr size_t longestText = 64 << 10;
  fitText();
  writeOn(Text, "");
  caption(Notice, "[HTML_LOADING_PAGE]");
  caption(OpenButton, "[WEB_PAGE_OPEN]");
  OpenButton->object().setActive(false);
  setClick(OpenButton, this, [address] { engine::openAddress(address); });
  engine::module<engine::Http>().send({.address = address, .limit = longestText},
                                      [self = Ref<WebPage>(this)](const engine::Transfer& page) {
                                        // The page may be destroyed before the answer arrives,
                                        // hence the check of the reference.
                                        if (self) self->onLoaded(page);
                                      });
}

// Into what the margins have left of the screen.
void WebPage::fitText() {
  // A frame of 800 by 600 leaves 800 - 48 - 16 = 736 by 576, and the text starts at (-368, 288).
  constexpr int margin = 24, barWidth = 16;
  const auto frame = component<engine::Widget>();
  const int width = frame->width - 2 * margin - barWidth, height = frame->height - margin;
  View->panel()->region = {0, 0, static_cast<float>(width), static_cast<float>(height)};
  Text->width = width;
  Text->object().setLocalPosition({-width / 2, height / 2, 0});
}

void WebPage::onLoaded(const engine::Transfer& page) {
  const bool isText = page.error().empty() && page.type().starts_with("text/plain");
  if (!page.error().empty()) Debug::Log("CallOnError[" + page.error() + "]");
  OpenButton->object().setActive(!isText);
  writeOn(Text, isText ? page.body() : "");
  writeOn(Notice, isText ? "" : Localize::Get("[WEB_PAGE_OUTSIDE]"));
  // The new text has another size, so the bounds are measured again before the view goes back to
  // its start.
  View->invalidateBounds();
  View->resetPosition();
}
