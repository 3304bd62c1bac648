// The bar at the side of the national map, or of the choice between the nations: it leads to the records of
// the war, its rankings and its shop, and slides out of the way.
#pragma once

#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine

class NationFunctionPanel : public BaseUIPanel<NationFunctionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/NationFunctionPanel";

  Ref<engine::Button> weekButton, RankButton, ShopButton, InoOutButton;
  Ref<engine::Sprite> arrIcon;  // points inwards

  void OninitDo() override;
  void onFirstActive() override;
  void onEnabled() override;

 private:
  Object& host() const;  // of the screens
  void onWeekClick();
  void onShopClick();
  void onInOutClick();
  void turnArrow();

  bool functionPanelOn = true;
};
