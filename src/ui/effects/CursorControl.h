// A cursor at a touch: it grows out of nothing, turns towards where the touch is dragged, and stretches after
// it.
#pragma once

#include "core/prelude.h"

namespace engine {
class Camera;
}
class CustomCursor;

class CursorControl : public Component {
 public:
  static constexpr float CURSOR_SCALE_TIME = 0.2f;
  Ref<CustomCursor> cursor;
  Maybe<engine::Camera> uiCam;  // none: the one that draws its layer

  static Ref<CursorControl> instance();  // made when first asked for

  // In pixels; z is the depth before the camera.
  void Show(engine::Vec3 position);
  void Hide() { object().setActive(false); }
  void SetPosition(engine::Vec3 position);
  void Drag(engine::Vec3 position);
  void Reset();

  void onCreated() override;
  void onStep() override;

 private:
  engine::Vec3 ViewportToWorldPoint(engine::Vec3 position) const;

  static inline Ref<CursorControl> singleton;
  double startTime = -1;  // of the growing; negative: it is over
  engine::Vec3 startPos{0, 0, 0}, lastPos{0, 0, 0};
};
