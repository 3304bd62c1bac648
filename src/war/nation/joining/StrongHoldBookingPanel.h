// The stronghold sessions, of which the player books one, for himself or for his guild. It lies over the
// panel of the front zone.
#pragma once

#include "core/containers/Pair.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine

class StrongHoldBookingPanel : public BaseUIPanel<StrongHoldBookingPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/StrongHoldBookingPanel";
  using Session = Pair<int32_t, int32_t>;  // its number from 0, and its start in minutes of the servers' day

  Ref<engine::Label> TitleCaption, psLabel;  // psLabel: why he cannot book
  Ref<engine::Button> saveButton, ButtonClose;
  Ref<InfiniteListPopulator> infList;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void UpdateList();
  void updateAllLight();
  void updateDetail();
  void updateButtonStatus();
  void onItemClick(const Session& data);
  void onSaveClick();
  void onWarActionRespond(int32_t code);

  Session nowSelectedIdx{-1, 0};
  Asking asking;
};
