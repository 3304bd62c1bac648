#include "battle/view/camera/CameraControl.h"

#include "battle/combat/FightManager.h"
#include "core/async/HelpDelayer.h"
#include "engine/view/Camera.h"

COMPONENT(CameraControl, mainCam, fightCam, ultimateCam)

void CameraControl::Init(const MapDefine&, CameraEventDelegate onEvent) {
  onCameraEvent = std::move(onEvent);
}
Ref<engine::Camera> CameraControl::mainCamera() { return instance ? instance->mainCam : nullptr; }

void CameraControl::HandleInput() {}

void CameraControl::MoveTo(const Object& tran, bool needCallback, bool) {
  object().setPosition(tran.position());
  if (needCallback)
    HelpDelayer::Instance()->SafeDelayDo(this, 0, [this] { onCameraEvent(EVENT_MOVE_TO_COMPLETED); });
}
void CameraControl::Follow(const Object&) {}
void CameraControl::UnFollow() {}

void CameraControl::Zoom() {}
void CameraControl::Rotate() {}
void CameraControl::Shake() {}
void CameraControl::Shake(float, float) {}

void CameraControl::PlayFightMode(engine::Vec3, float) {
  HelpDelayer::Instance()->SafeDelayDo(this, 0, [] { FightManager::instance->StartFighting(); });
}
void CameraControl::EndFightMode(bool) {}
void CameraControl::PlayUltimateMode() {}
void CameraControl::StopUltimateMode() {}
