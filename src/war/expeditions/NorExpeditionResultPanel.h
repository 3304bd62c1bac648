// What a normal expedition has brought. What the player has never had is revealed first.
#pragma once

#include "ui/panels/BasePopUpUIPanel.h"
#include "war/expeditions/FinishExpeditionReport.h"

class ExpeditionResult;

class NorExpeditionResultPanel : public BasePopUpUIPanel<NorExpeditionResultPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/NorExpeditionResultPanel";

  Ref<ExpeditionResult> result;
  FinishExpeditionReport gData;

  void Setup(FinishExpeditionReport report);
  void onOkClick();

  void OninitDo() override;
  void onFirstActive() override;

 private:
  LCB playNewItem() const;
  void setupItemList();
};
