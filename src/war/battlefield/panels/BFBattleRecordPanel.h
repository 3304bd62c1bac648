// What the player's teams have fought in the war, newest first. A tap shows a fight again; after it the
// battlefield opens with this window where it was.
#pragma once

#include "battle/sync/ReplayCall.h"
#include "core/async/OnePerScene.h"
#include "war/nation/RecordColours.h"

class FadingPanel;
class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine

class BFBattleRecordPanel : public OnePerScene<BFBattleRecordPanel>, public RecordColours {
 public:
  BFBattleRecordPanel();

  void ShowPanel();
  void HidePanel();

  Ref<engine::Label> WeekLabel;
  Ref<InfiniteListPopulator> battleRecordSCRView;
  Ref<engine::Button> ButtonClose, ButtonStrongHold;  // the only tab, which does nothing
  Ref<FadingPanel> fading;

  void onCreated() override;

 private:
  void updateList();

  ReplayCall replay;
};
