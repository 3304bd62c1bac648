// Leads a new player through the game. The server counts the steps that are done; the manager follows it.
//
// So far it only knows where the player stands: whoever is not through yet is let go at once.
#pragma once

#include "core/async/Registered.h"

struct NewbieDS;

class TutorialManager : public Registered<TutorialManager> {
 public:
  static const Ref<TutorialManager>& Instance() { return obtain(); }
  static inline const Ref<TutorialManager>& instance = _instance;  // null where there is none

  bool isFinished = false;
  bool IsBattleTutorialFinished() const { return true; }
  int32_t getCurStep() const { return curStep; }
  Ptr<NewbieDS> currentDS() const;  // null when the step has no row

  void ExecuteStep();   // once everything is prepared
  void StepFinished();  // asks the server for the next one
  void ShowBattleTutorial() {}
  void ExitTutorial() { isFinished = true; }
  Task PrepareNewbieImage();  // fetches the pictures that explain the steps

 private:
  void onRegistered() override;
  void follow();

  int32_t curStep = -1;
};
