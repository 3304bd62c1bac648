#include "war/battlefield/map/BFCameraControl.h"

COMPONENT(BFCameraControl)

void BFCameraControl::Init(Object&, bool, CameraEventDelegate) {}
void BFCameraControl::HandleInput() {}
bool BFCameraControl::isTweening() const { return false; }
bool BFCameraControl::topView() const { return false; }
void BFCameraControl::MoveTo(engine::Vec3, bool) {}
void BFCameraControl::BackToLastView() {}
void BFCameraControl::SwitchView() {}
void BFCameraControl::RotateView() {}
void BFCameraControl::Zoom() {}
