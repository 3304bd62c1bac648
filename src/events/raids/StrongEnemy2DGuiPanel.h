// The hub of a raid: the player's points and the highest levels that he has beaten, and the draw that the
// raid's prizes pay for.
#pragma once

#include "engine/ui/Label.h"
#include "events/raids/EventHub.h"
#include "ui/panels/BaseCreatable.h"

class StrongEnemy2DGuiPanel : public BaseCreatable<StrongEnemy2DGuiPanel>, public EventHub {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/StrongEnemy2DGuiPanel";

  Ref<engine::Button> GachaButton, helpButton;
  Ref<engine::Label> MarkCaption, MarkLabel, LowLvCation, LowLvLabel, HighLvCation, HighLvLabel;

  void setup(const Ptr<EventChapterDS>& chds);
  void setupList() { showCost(true); }
  void updateMarkInfo();
  void onGachaClick() const;
  static void onHelpClick();

  void OninitDo() override;
  void onFirstActive() override;
};
