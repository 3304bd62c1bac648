// A zone's mark on the national map: whose it is, its number, and, if it is fought over, a button.
#pragma once

#include "rules/war/NationWarCommon.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

class OneLandMark : public BaseCreatable<OneLandMark> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneLandMark";

  Ref<engine::Label> areaSelect;
  Ref<engine::Button> SelectButton;
  Ref<engine::Sprite> nationSprite;
  Maybe<Object> attackeffObj;
  Ref<Object> Plate;  // of flag and number

  Ptr<WarLocalDS> gData;
  std::function<void(const Ptr<WarLocalDS>&)> onClickCB;

  void setup(const Ptr<WarLocalDS>& data);
  void setNation(int32_t country);
  void setFightStatus(NationWarCommon::AreaStatus sta, NationWarCommon::WarType wt);
  void onOffEffect(bool onoff);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateLabel();
  void changeIcon(const std::string& sprName);

  int32_t nNation = 0;
};
