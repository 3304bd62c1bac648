// The players of the war by their score. At the end of the war it tells who has won, and leads home.
#pragma once

#include "core/async/OnePerScene.h"

class BFRankingPanel : public OnePerScene<BFRankingPanel> {
 public:
  bool isShow = false;

  void Show(bool isResult);  // true: the war is over
  void Hide();
};
