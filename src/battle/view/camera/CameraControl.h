// The battle's camera: it looks down on the map, follows units, and closes in on a fight.
//
// The rig is a chain: this object shakes, the pivot stands on the map and turns, and the offset below it
// leans and stands back. Three cameras look from there: at the map, at a fight over it, and at an ultimate
// attack alone.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

#include <array>
#include <functional>
#include <optional>

class Unit;
struct MapDefine;

namespace engine {
class Camera;
}

class CameraControl : public OnePerScene<CameraControl> {
 public:
  static constexpr int32_t EVENT_MOVE_TO_COMPLETED = 1;
  using CameraEventDelegate = std::function<void(int32_t eventCode)>;
  void Init(const MapDefine& mapDefine, CameraEventDelegate onEvent);
  void Reset();                             // back to the start's view
  static Ref<engine::Camera> mainCamera();  // null without a scene

  void HandleInput();  // one finger moves the map; for each fixed step

  // At once when forced, else in a glide. With `needCallback` the event tells the end.
  void MoveTo(const Object& tran, bool needCallback, bool isForce);
  void Follow(const Object& t);
  void Follow(bool doFollowCurrentTarget);  // whom it followed last, if it still does
  void UnFollow();

  void Zoom();    // to the next level
  void Rotate();  // a quarter turn
  void Shake();
  void Shake(float amount, float time);

  // Closes in on a fight, which then begins, and leaves it again.
  void PlayFightMode(engine::Vec3 expectedPos, float expectedZoom);
  void EndFightMode(bool needMove);
  bool isClosedIn() const { return closedIn; }  // until it is told to leave
  void PlayUltimateMode();
  void StopUltimateMode();

  // How far the camera stands back, now and at each level.
  struct ZoomStruct {
    engine::Vec3 pos, rot;
    float zoomRate;
  };
  static constexpr std::array<ZoomStruct, 4> zoomSet{{{{0, 7, -10}, {35, 45, 0}, 0},
                                                      {{0, 12, -10}, {50, 45, 0}, 7},
                                                      {{0, 12, -10}, {50, 45, 0}, 20},
                                                      {{0, 0, 0}, {90, 0, 0}, 30}}};
  int32_t zoomIndex = 1;
  float curZoom() const { return zoom.now; }
  bool isTopView() const { return level().rot.x == 90; }
  const Ref<Object>& pivotTr() const { return mainCamPivot; }
  const Ref<Object>& offsetTr() const { return mainCamOffset; }

  Ref<engine::Camera> mainCam, fightCam, ultimateCam;
  Ref<Object> mainCamPivot, mainCamOffset;
  Maybe<Object> fightMaskGO;  // darkens the map behind a fight

  void onLateStep() override;
  static constexpr int lateOrder = -1;  // before all that follows a point of the map

 private:
  const ZoomStruct& level() const { return zoomSet.at(static_cast<size_t>(zoomIndex)); }

  void followTarget();
  void UpdateTargetPivotRotY();
  void ApplyToCamera();
  engine::Vec3 standingBack(float distance) const;  // the offset's place
  void OnMoveCompleted();
  static Task DelayCall(float t, std::function<void()> callback);
  void OnFightModeEndZoomCompleted();
  void fadeMask(float alpha);
  void look(bool atMap, bool atFight, bool atUltimate);

  CameraEventDelegate onCameraEvent;
  bool isInited = false, isTween = false, isFightMode = false, closedIn = false;
  bool allowMove = true;
  bool owesEvent = false;  // somebody waits for the end of the glide
  engine::Running ending;  // of a fight seen from above
  Ref<Object> target;      // that is followed
  bool isFollowing = false;

  engine::Vec3 pivotInitPos;
  engine::Vec2 least, most;  // how far the pivot can be moved, in x and z
  struct Pan {
    double since;  // tells one touch from the next
    engine::Vec2 origin;
    engine::Vec3 lastCamPos;
  };
  std::optional<Pan> scroll;
  void pan(const Pan& from, engine::Vec2 moved);

  // Each value is on its way to its target.
  template <class T>
  struct Moving {
    T now{}, target{}, velocity{};
    void rest(T at) { now = target = at; }
  };
  Moving<engine::Vec3> offsetPos;
  Moving<float> offsetRotX, pivotRotY, zoom{zoomSet[1].zoomRate, zoomSet[1].zoomRate};
  float origZoom = 0;  // before the fight
  int32_t rotateIndex = 0;
};
