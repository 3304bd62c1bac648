// The statuses of every unit as icons over it, and each new one as it comes.
#pragma once

#include "core/async/OnePerScene.h"

class Unit;

class UnitStatusDisplayManager : public OnePerScene<UnitStatusDisplayManager> {
 public:
  void CreateStatusBar(Unit& src);
  void ShowTargetStatus(Unit& u, bool isShow);
  void HideStatusBars();
  void ShowStatusBars();
  void StartFightMode() { HideStatusBars(); }
  void EndFightMode() { ShowStatusBars(); }
};
