// The calendar of a newcomer: a prize for each of the first seven days on which he comes. They are missions
// that count logins.
//
// A tap stamps the latest day and brings the button that claims all that he has reached.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"

#include <array>

class ButtonGiftItem;
struct MissionDS;

class NewbiePrizePanel : public BaseUIPanel<NewbiePrizePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/LoginPrize/Newbie Prize Panel";
  static constexpr size_t days = 7;

  Ref<engine::Label> TitleCaption, chatLabel, tomorowCation, tomorowLabel;
  std::vector<Ref<engine::Label>> DaysLabel;
  std::vector<Ref<Object>> prizeParent;
  Ref<engine::Button> getButton, fullButton;
  Ref<Object> chatObj;

  std::function<void()> onFinishCB;  // the home scene is back

  void onGetClick();  // claims all and closes

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void setupPrizeIcon();
  void setupDay(size_t slot, const List<MissionDS>& missions);
  void onDayClick(size_t slot);
  void onFullClick();

  Ref<ButtonGiftItem> latestPrize;
  Ptr<MissionDS> gData;  // of the latest day that he has reached
  bool isStamped = false;
};
