// The news of the game, or the page that a banner points to, over everything else. Boxes close it: nobody
// would see them.
//
// Only one is open at a time. It takes every touch, so that nobody opens another meanwhile, whose opener
// would take the place of the one that waits for this to close.
#pragma once

#include "device/WebViewPromote.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"

class AnnouncementPanel : public BaseUIPanel<AnnouncementPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Announcement/AnnouncementPanel";

  Ref<WebViewPromote> webView;
  Ref<engine::Label> titleLabel;
  Ref<engine::Button> ButtonClose;

  // The open one, if there is one. Without an address it shows the news.
  static Ref<AnnouncementPanel> Create(Object& parent, const std::string& url);

  void onFirstActive() override;
  void onStep() override;
  void OnDestroyDo() override;

 private:
  bool homeHided = false;
};
