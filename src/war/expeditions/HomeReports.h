// What waits at home from expeditions: their rewards are taken, and one report after the other is shown. It
// stands on the parent of home's screens.
#pragma once

#include "core/async/SelectiveLinkCallback.h"
#include "net/NetworkManager.h"
#include "ui/panels/Asking.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

class HomeReports : public Component {
 public:
  // Each fires when the player has seen all there is; at once when that is nothing.
  static LCB NorExpedtionCheck(Object& parent);
  static LCB ExpeditionFinishCheck(Object& parent);  // those of the war

 private:
  using Opening = std::function<SLCB<int>()>;  // of a result screen; tells when it has closed

  LCB begin();
  void onFinishedExpeditions(const std::string& json);
  void collectPrizes();
  void askForPrizes();
  void onPrize(CBHandleWorldWarFunctionResult::ReplyType kind, int32_t code);
  void onRefused();
  void playWhenComplete();
  void playWar();
  static void forget(int64_t expedition);  // once the player sees its report
  void playNext();
  void showBack();
  static void PlayExpeditionSound();

  Asking asking;
  Inquiry results;             // of expeditions of the war
  std::vector<int64_t> asked;  // these
  int32_t refused = 0;         // so many will have none
  std::deque<Opening> reports;
  LCB seen;  // fires when all have been read
};
