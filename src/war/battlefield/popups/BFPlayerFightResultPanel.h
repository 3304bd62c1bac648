// The notice of somebody else's fight.
#pragma once

#include "core/async/OnePerScene.h"
#include "wire/record.h"

#include <functional>

struct StrongholdSingleBattleReport;

class BFPlayerFightResultPanel : public OnePerScene<BFPlayerFightResultPanel> {
 public:
  using OnFinished = std::function<void()>;

  bool isShowing = false;

  void Show(const Ptr<StrongholdSingleBattleReport>& report, OnFinished cb);
};
