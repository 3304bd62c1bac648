// A zone at war: how it stands there, until when, and the way to its battles: from a front zone into the
// stronghold war, from a back zone to the expeditions.
#pragma once

#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class CellProgressBar;
class ShaderPieChart;
namespace engine {
class Button;
class Label;
}  // namespace engine
struct WarLocalDS;

class AreaSelectedPanel : public BaseUIPanel<AreaSelectedPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/Area Selected Panel";

  Ref<engine::Button> BackButton;
  Ref<engine::Label> TitleCaption, TitleLabel, FontBackLabel, LandLabel, cdTimeCation, cdTimeLabel;

  // Of a front zone: its cells, from PKU's side.
  Ref<CellProgressBar> cellProgressBar;
  Ref<engine::Label> SPLabelSprite;
  Ref<engine::Button> DetailButton, strongHoldButton;  // into the battlefield, to the sessions

  // Of a back zone: the points of both nations.
  Ref<Object> hideCellBar;
  Ref<engine::Label> BPLabelSprite, RedPointCation, RedPointLabel, BluePointCation, BluePointLabel;
  Ref<ShaderPieChart> pieChart;
  Ref<engine::Button> yujjenButton;  // to the expeditions

  Ref<engine::Label> NationLabel;  // why the buttons are closed to him, unless he can change that himself

  Ptr<WarLocalDS> gData;

  void Setup(const Ptr<WarLocalDS>& zone);
  void onBookClick();

  void OninitDo() override;
  void onFirstActive() override;
  void onEnabled() override;
  void onStep() override;
  void noretActionDo() override;

 private:
  bool isFront() const;
  void updateCellBar();
  void updateButtons();
  void updateStrongEnemyScore();
  void onDetailClick();
  void onExpeditionClick();

  int32_t fought = -1;  // the cell that flashes
  Asking asking;
};
