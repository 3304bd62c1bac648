// The lesson that is laid over a battle while the player learns to fight: a script of rows, each with what it
// says and the one thing that it lets the player do.
#pragma once

#include "core/async/OnePerScene.h"

class TutorialBattleStep : public OnePerScene<TutorialBattleStep> {
 public:
  int32_t aiTargetNode = -1;  // the tile to which enemies go; -1: they stay

  void Show(int32_t /*battle*/) {}
  void Hide() { object().setActive(false); }
  void NextStep() {}
  bool IsFinished() const { return true; }
};
