// The controller of the stronghold battlefield: it brings the scene up, listens to the player, and is where
// the map and the panels reach everything.
//
//   BattlefieldMain::ShowBattlefield(zone, !NationWarCommon::isYourStrongHoldWarHappening());
//
// A zone whose war is not the player's own is only looked at: nothing is commanded or heard of then.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/math/vector.h"
#include "ui/buttons/MapTouch.h"
#include "war/battlefield/BattlefieldReports.h"

namespace engine {
class Camera;
}

class BattlefieldMain : public BattlefieldReports {
 public:
  static inline Ref<BattlefieldMain> instance;
  static inline bool isPreview = false;
  static inline int32_t warZone = 0;  // WarLocalDS::ID

  static void ShowBattlefield(int32_t warlocal, bool preview);
  static void ExitBattlefield();  // to the home scene

  // Where the interface has a point of the map.
  engine::Vec3 WorldPointToUIPoint(engine::Vec3 worldPos) const;

  Ref<engine::Camera> mainCam, uiCam;  // of the map, and of the interface
  std::vector<engine::TexturePtr> helpImages;

  void onCreated() override { instance = this; }
  void onFirstActive() override;
  void onFixedStep() override;

 private:
  enum class MainState { NotReady, Standby, Prepare, Init, Running };

  void follow();
  void prepare();
  void PrepareTeamPilotResources();
  static void PrepareItemIcon();
  void PrepareHelpImage();
  Task takeHelpImages(std::vector<std::string> names);
  void CheckAllReady() override;
  void waitForRows();
  void start();
  void HandleInput();

  void SyncBattlefield(bool isForce);
  void onWarFinished(int32_t winner);
  void leaveFinishedWar();

  MainState mainState = MainState::NotReady;
  Inquiry map;  // what the preparation waits for
  bool bfResourceReady = false, bfHelpImageReady = false;
  MapTouch mapTouch;
};
