// What the player's teams have fought in the war, newest first. A tap shows a fight again; after it the
// battlefield opens with this window where it was.
#pragma once

#include "battle/sync/ReplayCall.h"
#include "core/async/OnePerScene.h"

class FadingPanel;
class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

class BFBattleRecordPanel : public OnePerScene<BFBattleRecordPanel> {
 public:
  BFBattleRecordPanel();

  void ShowPanel();
  void HidePanel();

  Ref<engine::Label> WeekLabel;
  Ref<InfiniteListPopulator> battleRecordSCRView;
  Ref<engine::Button> ButtonClose;
  Ref<engine::Sprite> PanelBGICON;  // the player's nation
  Ref<FadingPanel> fading;

  void onCreated() override;

 private:
  void updateList();

  ReplayCall replay;
};
