// The details of an expedition of the war, of which the player may choose another difficulty.
#pragma once

#include "core/prelude.h"

class CommonDropDownPanel;
namespace engine {
class Button;
class Label;
}  // namespace engine
struct WarExpedition;

class ExpedWarDetail : public Component {
 public:
  Ref<engine::Label> BattleTypeCaption, BattleTimeCaption, BattleWinCaption, PointCation;
  Ref<engine::Label> BattleTypeLabel, BattleTimeLabel, BattleWinLabel, PointLabel;
  Ref<engine::Button> popupBtn;
  Ptr<WarExpedition> nSelectedData;

  void init();
  void OnSelectExpeditionChange(const Ptr<WarExpedition>& row);  // null: none

  void onFirstActive() override;

 private:
  void onPopUp();

  Ref<CommonDropDownPanel> CDDP;  // while it is open
};
