// The screen from which teams are sent on expeditions: the places to go on the left, the expeditions of the
// chosen one beside them, and what the chosen expedition asks for and brings. The team is chosen on the
// sortie page.
//
// It opens with the normal expeditions, or over the map of the nations with those of a zone.
#pragma once

#include "net/JSONPacketRouter.h"
#include "net/NetworkManager.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "war/expeditions/OneExpediMission.h"
#include "war/nation/map/OneAreaSelect.h"

#include <vector>

class ExpedNorDetail;
class ExpedWarDetail;
class GoATKPart;
class InfiniteListPopulator;
namespace engine {
class Grid;
}

class ExpeditionPanel : public BaseUIPanel<ExpeditionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/Expedition Panel";
  using Place = OneAreaSelect::Place;
  enum class pageMode { War, Normal };

  static inline std::vector<int32_t> cachedCost;  // of the chosen war expedition, for team 1 and on

  Ref<engine::Button> BackButton, startButton;
  Ref<InfiniteListPopulator> areaSelectPanel, questSelectPanel;
  Ref<engine::Grid> rewardSelectPanel;
  Ref<engine::Label> titleCaption, titleCaption2, MissionNameLabel, RewardCaption;
  Maybe<engine::Label> SteelLabel, CrystalLabel, MoneyLabel;  // prices, which nobody knows here
  Ref<ExpedWarDetail> EWDetail;
  Ref<ExpedNorDetail> ENDetail;

  void chooseZone(int32_t zone);         // in place of the normal page
  void cancelNorExpedtion(int64_t uid);  // a normal one; does not ask the player

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void setup(const Place& place);
  void delaySetup();
  void SetupAreaList();
  void OnSelectAreaChange(const Place& place);
  std::vector<Ptr<Expedition>> expeditionsOf(const Place& place) const;
  void UpdateExpedition();
  void OnSelectExpeditionChange(const Ptr<Expedition>& chosen);
  void OnSelectExpeditionDetail(const Ptr<Expedition>& expedition) const;
  void showRewards(const Expedition& chosen);
  void updateStartButton(const Expedition& chosen);
  void setStartBtn(bool isStarted, bool isFinished, bool canStart);
  bool isItemSelected(const OneExpediMission& row) const;
  Expedition getNowSelecetedExpedition() const;

  void onStartClick();
  void askForCosts(const Expedition& chosen);
  void goToATKPannel(const Expedition& chosen);
  void onExpeditionStart(const Expedition& chosen, int32_t team);
  void callBack(const Expedition& running);
  static void closeWar();  // with the map below: the player goes on elsewhere
  void showStartExpedtionEffect() const;
  void onRefreshed(const std::string& json);
  void onStarted(const std::string& json);
  void onStopped(const std::string& json);
  void onWarActionRespond(CBHandleWorldWarFunctionResult::ReplyType kind, int32_t code);

  pageMode nowPageMode = pageMode::Normal;
  bool isSetUp = false;
  Place nSelectedArea;
  std::vector<Place> NormalChapTypes;  // the two kinds of chapters, as places to go
  Expedition costly;                   // whose costs are asked for: news may change what is chosen
  Asking asking;
};
