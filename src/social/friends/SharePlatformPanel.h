// Passes the player's invitation on to outside services, and lets the server count that.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "ui/panels/BaseUIPanel.h"

class SharePlatformPanel : public BaseUIPanel<SharePlatformPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/Share Platform Panel";

  Ref<engine::Grid> mGrid;
  Ref<engine::Button> ButtonFacebook, ButtonLine, ButtonIMessage, ButtonClose;

  static std::string GetShareContent();
  static std::string GetShareLink();  // it carries the invitation

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onFacebookClick();
  void onLineClick();
};
