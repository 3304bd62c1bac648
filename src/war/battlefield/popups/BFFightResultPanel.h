// How a fight of the player's own team has ended.
#pragma once

#include "core/async/OnePerScene.h"
#include "wire/record.h"

#include <functional>

struct StrongholdSingleBattleReport;

class BFFightResultPanel : public OnePerScene<BFFightResultPanel> {
 public:
  using OnFinished = std::function<void()>;

  bool isShowing = false;

  void Show(bool isWin, int32_t pointAdded, const Ptr<StrongholdSingleBattleReport>& report, OnFinished cb);
};
