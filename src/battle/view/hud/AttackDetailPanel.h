// Both pilots with their numbers, while a fight is played.
#pragma once

#include "core/async/OnePerScene.h"

struct FightSituation;

class AttackDetailPanel : public OnePerScene<AttackDetailPanel> {
 public:
  void Setup(bool area, bool heal, const FightSituation& situation);
  void Show(bool isUltimate);
  void Hide();
  void Reset();
};
