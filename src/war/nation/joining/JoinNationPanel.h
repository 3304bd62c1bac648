// The way into the nation war: how it stands, which zones each nation fights for, and the choice between the
// two. Whoever belongs to one is led on to the map while the war goes on.
#pragma once

#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class OneJoinNationArea;
class SimpleMessageBoxPanel;
namespace engine {
class Button;
class Label;
}  // namespace engine

class JoinNationPanel : public BaseUIPanel<JoinNationPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/Join Nation Panel";

  Ref<engine::Button> BackButton, RedNationButton, BuleNationButton;  // red is PKU
  Ref<engine::Label> TitleCaption, WeekLabel, warStatusLabel;
  Ref<OneJoinNationArea> areaR1, areaR2, areaB1, areaB2;
  Ref<Object> funcParent, adjPar;  // of the function bar and of the adjutant

  static Ref<JoinNationPanel> Create(Object& parent, bool dRedirect);  // it stays, even if he has a nation

  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void show();
  void updateInfo();
  void updateButtons();
  void updateZones();
  void UpdateWeekLabel();
  void tellLevel();
  void choose(int32_t country);
  void onWarActionRespond(int32_t code);
  void goToMap();

  bool DontRedirect = false;
  Asking asking;
  Ref<SimpleMessageBoxPanel> box;  // which sends him away
};
