// What waits at home from expeditions: their rewards are taken, and one report after the other is shown. It
// stands on the parent of home's screens.
#pragma once

#include "core/async/SelectiveLinkCallback.h"
#include "net/NetworkManager.h"
#include "ui/panels/Asking.h"
#include "war/expeditions/FinishExpeditionReport.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

struct ExpeditionData;

class HomeReports : public Component {
 public:
  // Each fires when the player has seen all there is; at once when that is nothing.
  static LCB NorExpedtionCheck(Object& parent);
  static LCB ExpeditionFinishCheck(Object& parent);  // those of the war

  // The reports by themselves. Those of the war: of all whose prizes have been taken.
  static LCB PlayExpeditionReport(Object& parent, const std::vector<FinishExpeditionReport>& allReport);
  static LCB OnExpeditionReportRead(Object& parent);
  // A single one, which leaves home's menu hidden.
  static LCB GenerateExpeditionReport(Object& parent, const FinishExpeditionReport& report);
  static LCB GenerateExpeditionReport(Object& parent, const Ptr<ExpeditionData>& expedition);
  static void PlayExpeditionSound();  // the adjutant tells that a team is back

  void onCreated() override;

 private:
  using Opening = std::function<SLCB<int>()>;  // of a result screen; tells when it has closed
  struct Report {
    int64_t expedition;  // of the war, else 0
    Opening open;
  };

  LCB begin();
  void onFinishedExpeditions(const std::string& json);
  void askForPrizes();
  void onPrize(CBHandleWorldWarFunctionResult::ReplyType kind, int32_t code);
  void onRefused();
  void playWhenComplete();
  void playWar();
  static void forget(int64_t expedition);  // once the player sees its report
  void playNext();
  static LCB tell(Object& parent, Opening open);

  Asking asking;               // for normal expeditions
  Asking prizes;               // of the war
  Inquiry results;             // of expeditions of the war
  std::vector<int64_t> asked;  // these
  int32_t refused = 0;         // so many will have none
  std::deque<Report> reports;  // the first one may be open
  bool isTelling = false;
  std::vector<LCB> readers;  // who waits until all have been read
};
