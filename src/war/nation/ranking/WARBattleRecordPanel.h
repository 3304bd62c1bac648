// What the player's teams have fought in the war, on expeditions and in strongholds. A tap shows a fight
// again; after it the map opens with this window as it was.
#pragma once

#include "battle/sync/ReplayCall.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"
#include "war/nation/RecordColours.h"

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine

class WARBattleRecordPanel : public BaseUIPanel<WARBattleRecordPanel>, public RecordColours {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/WAR Battle Record Panel";

  Ref<engine::Label> WeekLabel;
  Ref<InfiniteListPopulator> battleRecordSCRView;
  Ref<engine::Button> ButtonClose, ButtonExpeidtion, ButtonStrongHold;

  WARBattleRecordPanel();

  void changePage(const std::string& page);  // "expedition" or "StrongHold"

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateList();
  void leaveForReplay() const;

  TabManager tabman;
  ReplayCall replay;
};
