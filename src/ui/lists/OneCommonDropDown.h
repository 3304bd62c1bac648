// A row of a drop-down list.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/lists/CommonDropDownPanelItem.h"
#include "ui/panels/BaseCreatable.h"

namespace engine {
class Button;
}

class OneCommonDropDown : public BaseCreatable<OneCommonDropDown> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneCommonDropDown";
  Ref<engine::Label> idLabel;
  Ref<engine::Button> selfButton;
  Ref<engine::Sprite> bgSprite;
  // May be absent, so setup checks it before resizing.
  Maybe<engine::Sprite> coverSprite;
  // A copy of the item given to setup; a click passes this on, so it changes only with the next
  // setup.
  CommonDropDownPanelItem gData;
  // May stay empty. It is looked up at each click, so it can be set or exchanged after the row is
  // made.
  std::function<void(const CommonDropDownPanelItem& item)> onClickCB;

  void setup(const CommonDropDownPanelItem& data, float nWidth, float nHeight);  // 0: the template's width
  void onFirstActive() override;
};
