// All prizes of one day in the newcomer's calendar, which shows only the first.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BasePopUpUIPanel.h"

class NewbiePrizePopPanel : public BasePopUpUIPanel<NewbiePrizePopPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/LoginPrize/Newbie Prize Sub Panel";

  Ref<engine::Label> TitleCaption;
  Ref<InfiniteListPopulator> inlist;
  Ref<engine::Button> closeButton;

  void setup(int32_t day);  // 0 is the first

  void OninitDo() override;
  void onFirstActive() override;
};
