// What happens between the login and the home scene: everything that the player owns is fetched, tables are
// brought up to date, sounds and pictures are made ready.
//
// Whoever plays for the first time watches the opening meanwhile. At the end a tutorial, or a battle that was
// cut off, goes on where it stood. All of it is one task: the next login, or a logout, ends it.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Waiting.h"

#include <functional>

class Preparation : protected virtual Waiting {
 public:
  void Perpare();
  void Reset();  // waits for the player's assets and the tables once more
  void PerpareCompleted(bool ignoreOpening);
  static LCB prepareAssetLCB();              // reads the list of bundles, and fires once it is there
  Task rePrePare(std::function<void()> cb);  // asks for the player's assets once more

  bool isDataReady = false;      // the tables are up to date
  bool isInstanceReady = false;  // the player's assets are there
  bool isAllReady = true;        // the server has refused neither

 protected:
  void stopPreparing() { preparing.stop(); }

 private:
  using Step = std::function<void()>;

  Task Perparing();
  Task prepareAll();
  Task PrePerparing(Step setProgressCnt);
  Task RequestingMyAsset();
  Task PatchingData();
  Task VerifingData();
  Task PatchingPostData();
  Task PerparingAsset();
  Task PatchingCSVData();
  Task PerpareTitleBG();
  void sendInviteCode();
  void OnDSDataCompleted(int64_t code);
  void OnInstanceCompleted(int64_t code);

  // While the opening plays: see opening.cpp.
  Task PrePareOpenningAssestBundle();
  Task prepareWhileOpening(Step partIsDone);
  Task PrepareInitalAssestBundle();
  Task PerpareTutorialImage();
  Task prepareTutorialAtlases();
  Task PerparingAtlas();
  Task PerpareRobotAnim();
  Task prepareTips();
  void PrePareOpenningAssestBundle_Finish();

  Task goOn();  // where the player does: see resuming.cpp

  engine::Running preparing;
};
