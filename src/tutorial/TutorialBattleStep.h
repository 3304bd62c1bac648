// The lesson that is laid over a battle while the player learns to fight: a script of rows, each with what it
// says and the one thing that it lets the player do.
//
// The battle asks for the next row whenever something happens that a script may wait for. Should player and
// script lose each other all the same, the last row is called, which sets him free.
#pragma once

#include "core/async/OnePerScene.h"

#include <memory>
#include <vector>

class OneTutorialBattle;
class TileNode;
struct TutorialBattleDataCSV;

class TutorialBattleStep : public OnePerScene<TutorialBattleStep> {
 public:
  Ref<Object> setBlocker;                     // catches every touch
  std::vector<Ref<OneTutorialBattle>> steps;  // the text boxes; rows name them by their places
  Event<int32_t, int32_t> OnStepChange;       // the row's index, and how many there are
  int32_t aiTargetNode = -1;                  // the tile to which enemies go; -1: they stay

  void Show(int32_t battle);  // before it begins
  void Hide() { object().setActive(false); }
  void NextStep();
  void open();              // what the row lets the player touch, and nothing else
  bool IsFinished() const;  // the last row is reached, or there is none

  void onStep() override;

 private:
  int32_t count() const { return static_cast<int32_t>(csvDataList.size()); }
  const TutorialBattleDataCSV& row() const { return *csvDataList[static_cast<size_t>(stepIndex)]; }
  Ref<OneTutorialBattle> textBox() const;
  std::vector<Ref<TileNode>> tiles() const;  // that the row wants touched

  void goTo(int32_t index);
  void DeactiveLastStep();
  void setFree();
  bool isDeadEnd() const;

  std::vector<std::shared_ptr<const TutorialBattleDataCSV>> csvDataList;
  int32_t stepIndex = -1;
  float lostFor = 0;  // seconds
};
