// Leads into the replay of a stored battle: one that is at hand, or one that the server is asked for.
//
//   ReplayCall replay{[this] { rememberPage(); }};  // runs before the present scene goes
//   replay.watch(record->UID);
#pragma once

#include "ui/panels/Asking.h"

class ReplayCall : public engine::Tracked {
 public:
  explicit ReplayCall(std::function<void()> leaving);

  bool isWaiting() const { return asking.isWaiting(); }  // nothing else may be asked for meanwhile
  void watch(int64_t UID);
  void ask(const engine::AnyRecord& request);  // which is answered with a battle

 private:
  void onBattleResult(int64_t code);

  Asking asking;
  const std::function<void()> leaving;
};
