// What the player's teams have fought in the war, on expeditions and in strongholds. A tap shows a fight
// again; after it the map opens with this window as it was.
#pragma once

#include "battle/sync/ReplayCall.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

#include <array>

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

class WARBattleRecordPanel : public BaseUIPanel<WARBattleRecordPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/WAR Battle Record Panel";
  // By the player's nation: blue, also without one, and red.
  static constexpr std::array TabBtnBGSpr{"report_tag_blue", "report_tag_red"};
  static constexpr std::array PannelBGSpr{"report_blue_BG", "report_red_BG"};
  static constexpr std::array PannelIconBGSpr{"report_blue_Logo", "report_red_Logo"};

  Ref<engine::Label> WeekLabel;
  Ref<InfiniteListPopulator> battleRecordSCRView;
  Ref<engine::Button> ButtonClose, ButtonExpeidtion, ButtonStrongHold;
  std::vector<Ref<engine::Sprite>> btnBG;
  Ref<engine::Sprite> PanelBG, PanelBGICON;

  WARBattleRecordPanel();

  void changePage(const std::string& page);  // "expedition" or "StrongHold"

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateList();
  void updateByCountry();
  void leaveForReplay() const;

  TabManager tabman;
  ReplayCall replay;
};
