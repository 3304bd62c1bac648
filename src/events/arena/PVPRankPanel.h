// What each rank of the arena earns, and where the player stands.
#pragma once

#include "ui/panels/BaseUIPanel.h"

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine

class PVPRankPanel : public BaseUIPanel<PVPRankPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Arena/PVP Rank Panel";

  Ref<engine::Label> TitleLabel, NowRankCaption, NowRANKLabel, UpdateTimeLabel;
  Maybe<engine::Label> EndTimeCaption, EndTimeLabel;  // the arena has no end
  Ref<InfiniteListPopulator> battleRecordSCRView;     // the ranks that earn the same, a line for each bracket
  Ref<engine::Button> ButtonClose;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateList();
  void updateInfo();
};
