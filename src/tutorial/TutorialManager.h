// Leads a new player through the game. The server counts the steps that are done; the manager follows it: to
// the name entry, into two scripted battles, and through a tour of the home screens.
//
// It owns the layer that lies over all this. Whoever has finished keeps the layer's viewer, in which other
// screens show their help pages:
//
//   TutorialManager::Instance()->ShowBattleTutorial({"workshop", "garage"});
#pragma once

#include "core/async/Registered.h"
#include "engine/draw/Texture.h"
#include "net/Inquiry.h"
#include "ui/panels/Lessons.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

class PanelBattleTutorial;
class PanelTutorialChangeName;
class TutorialBattleStep;
class TutorialStep;
struct NewbieDS;

class TutorialManager : public Registered<TutorialManager>, public Lessons {
 public:
  static const Ref<TutorialManager>& Instance() { return obtain(); }
  static inline const Ref<TutorialManager>& instance = _instance;  // null where there is none

  bool IsBattleTutorialFinished() const override;  // the script of the running battle is through
  int32_t aiTargetNode() const override;
  int32_t getCurStep() const override { return curStep; }
  Ptr<NewbieDS> currentDS() const { return curData; }  // null when the step has no row

  void ExecuteStep() { UpdateTutorial(); }  // once everything is prepared: goes where the step is played
  void StepFinished() override { StepFinished(curStep); }
  void StepFinished(int32_t step);
  bool isReporting() const { return report.isDue(); }  // the server has not answered yet
  void ExitTutorial();

  void ShowBattleTutorial() override;  // the next row of the battle's script

  // Pictures in the viewer. The first shows those of the present step, and the callback runs when the player
  // closes them, or at once when there are none.
  void ShowBattleTutorial(std::function<void()> callback);
  void ShowBattleTutorial(const std::vector<engine::TexturePtr>& pictures) override;
  void ShowBattleTutorial(const std::vector<std::string>& names) override;

  Task PrepareNewbieImage() override;  // fetches the pictures that explain the steps
  engine::TexturePtr GetNewbieImage(const std::string& name) const;  // null when it has not come

  void onDestroyed() override;

 private:
  void onRegistered() override;
  void follow();
  void Init(int32_t step);
  void SetTutorialStep(int32_t step);
  void take(int32_t step);
  void UpdateTutorial();
  void Reset();

  void enterName();
  void tellServer();
  void StartBattleTutorial();
  void startBattle();
  void onBattleStarted(int64_t code);
  void onRefused(int64_t code);
  void leaveForHome();
  Task preGotoHomeScenceAction(void (TutorialManager::*then)());
  void showTour();
  void PrepareNewbieImage(const std::string& helpPic);

  int32_t curStep = -1;
  int32_t lastDone = -1;  // by the player, whether the server knows or not
  Ptr<NewbieDS> curData;
  std::vector<std::string> helpPIDs;  // the pictures of the step
  bool isStarting = false;            // a battle, of which the server has not told yet
  Inquiry report;                     // of a step that is done
  bool isChecking = false;            // whether the server has heard it
  engine::Running leading;            // home

  // The layer. The last three are there only while the player still learns.
  Ref<Object> root;
  Ref<PanelBattleTutorial> viewer;
  Ref<PanelTutorialChangeName> changeNamePanel;
  Ref<TutorialStep> HomeTutorialPanel;
  Ref<TutorialBattleStep> battleTutorial;

  std::map<std::string, engine::TexturePtr> newbieImages;
  std::vector<std::string> prepareList;  // pictures that are still to be read
};
