// What there is to know of a boss before the fight.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"

struct EventBossDS;

class BossQuestDetailPanel : public BaseUIPanel<BossQuestDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/BossQuestDetailPanel";

  Ref<engine::Label> LimitedTimeCaption, PPLCation, PSCation, LimitedTimeLabel, PPLLabel, PSLabel;
  Maybe<engine::Label> NameLabel;
  Ref<engine::Button> BackButton;

  static void open(const Ptr<EventBossDS>& boss);  // does nothing without one
  void setup(const Ptr<EventBossDS>& evb);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  Ptr<EventBossDS> gdata;
};
