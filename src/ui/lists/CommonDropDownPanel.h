// A list of choices that opens above or below a button and is as wide as it. A tap anywhere else closes it,
// and does nothing more.
//
//   if (auto list = CommonDropDownPanel::Create(*host, serverButton, 300)) {  // null while one is open
//     list->setup(items, current, CommonDropDownPanel::UP);
//     list->onSelectCB.add(this, [this](std::any server) { ... });
//   }
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/lists/CommonDropDownPanelItem.h"
#include "ui/lists/InfiniteListPopulator.h"

namespace engine {
class Button;
}

class CommonDropDownPanel : public Component {
 public:
  enum ShowPosition : int32_t { UP, DOWN, SelfUP };
  using RowMaker = std::function<Ref<Object>(Object& parent)>;  // a row carries a OneCommonDropDown
  using Self = Ref<CommonDropDownPanel>;

  Ref<InfiniteListPopulator> battleRecordSCRView;
  Ref<engine::Sprite> scrollBG;

  static Self Create(Object& parent, const Ref<engine::Button>& initBtn, float nHeight,
                     RowMaker createCB = {});
  Self setCellSize(int32_t size);  // of a row, without the room between two
  Self setAutoAdjustWidth(bool onOff);
  Self setBG(const std::string& altas, const std::string& spriteName);
  void setup(std::vector<CommonDropDownPanelItem> data, int32_t defItem,
             ShowPosition spPos);  // −1: none is chosen

  Event<std::any> onSelectCB;  // the data of the choice
  Event<> onExitCB;

  void RemovePanel();
  void ExitRemovePanel();
  void ShowPanel() { object().setActive(true); }
  void HidePanel() { object().setActive(false); }

  void onFirstActive() override;

 private:
  static constexpr float cellPadding = 2;

  void init(const Ref<engine::Button>& initBtn, float nHeight, RowMaker createCB);
  void place();
  void onTouch(engine::Vec2 position);

  Ref<engine::Button> sinitBtn;
  float sNWidth = 0, sNHeight = 0;
  int32_t count = 0, chosen = -1;
  bool AutoAdjustWidth = true;
  ShowPosition m_ShowPos = UP;
};
