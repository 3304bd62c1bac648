// The calendar of daily prizes. The server has said which day it is; the days before are stamped, and the
// player sees how today's prize becomes his. It lies in his gift box.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Picture.h"
#include "ui/panels/BaseUIPanel.h"

class LoginPrizePanel : public BaseUIPanel<LoginPrizePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/LoginPrize/Login Prize Panel";

  Ref<engine::Picture> titleTexture;
  Ref<engine::Grid> PrizeTable, NumberTable;  // the prizes, and the tiles with their days below them
  Ref<engine::Button> ButtonClose;

  std::function<void()> onFinishCB;  // the home scene is back

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override;
  void noretActionDo() override;

 private:
  void setupPrizeIcon();
};
