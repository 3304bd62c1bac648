// The controller of the stronghold battlefield: it brings the scene up, listens to the player, and is where
// the map and the panels reach everything.
//
//   BattlefieldMain::ShowBattlefield(zone, !NationWarCommon::isYourStrongHoldWarHappening());
//
// A zone whose war is not the player's own is only looked at: nothing is commanded or heard of then.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/math/vector.h"
#include "war/battlefield/BattlefieldCommands.h"

class Battlefield;
class BFCameraControl;
class BFControlPanel;
class BFHUDManager;
class BFInfoPanel;
namespace engine {
class Camera;
}

class BattlefieldMain : public BattlefieldCommands {
 public:
  static inline Ref<BattlefieldMain> instance;
  static inline bool isPreview = false;
  static inline int32_t warZone = 0;  // WarLocalDS::ID

  static void ShowBattlefield(int32_t warlocal, bool preview);
  void ExitBattlefield();  // to the home scene

  engine::Vec3 WorldPointToUIPoint(
      engine::Vec3 worldPos) const;  // where the interface has a point of the map

  Ref<BFCameraControl> camControl;
  Ref<BFHUDManager> hudManager;
  Ref<engine::Camera> mainCam, uiCam;  // of the map, and of the interface
  Ref<BFControlPanel> bfControlPanel;
  Ref<BFInfoPanel> bfInfoPanel;
  Ref<Battlefield> battlefield;  // once it is loaded
  std::vector<engine::TexturePtr> helpImages;

  void onCreated() override { instance = this; }
};
