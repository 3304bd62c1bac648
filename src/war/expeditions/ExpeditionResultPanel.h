// What an expedition of the war has come to: battles, points of both nations, and what the player gets. Then
// his new level is celebrated.
#pragma once

#include "ui/panels/BasePopUpUIPanel.h"

class ExpeditionResult;
namespace engine {
class Label;
}
struct ExpeditionData;
struct ResponseWarExpeditionResult;

class ExpeditionResultPanel : public BasePopUpUIPanel<ExpeditionResultPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/ExpeditionResultPanel";

  Ref<ExpeditionResult> result;
  Ref<engine::Label> TitleCaption3, winLabel, loseLabel, winCaption, loseCaption;
  Ref<engine::Label> USHPointLabel, PKUPointLabel, ContriLabel, ContriCaption;

  void Setup(const Ptr<ExpeditionData>& expedition);
  void onOkClick();
  static std::string pnStringify(int32_t points);  // "+3", "0", "-3"

  void OninitDo() override;
  void onFirstActive() override;

 private:
  bool hasReward() const;
  void reveal();
  static void playLevelUp(int32_t gain, std::function<void()> onFinish);
  static void playGradeUp(int32_t gain);

  Ptr<ResponseWarExpeditionResult> gResData;
};
