// A small window that tells of an expedition: its name, its kind and what it is about.
#pragma once

#include "ui/panels/BaseUIPanel.h"
#include "war/expeditions/OneExpediMission.h"

class ExpeditionDetailPanel : public BaseUIPanel<ExpeditionDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/Expedition Detail Panel";

  Ref<engine::Label> TitleCaption, TypeLabel, DetailLabel;
  Ref<engine::Button> ButtonClose;

  void setup(const Expedition& expedition);

  void onFirstActive() override;

 private:
  Expedition gData;
};
