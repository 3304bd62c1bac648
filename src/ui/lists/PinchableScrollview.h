// A scroll view whose content two fingers can zoom, and code too.
//
// What stands below it when it is first shown moves into a container of its own, which is scaled. Touches
// reach it as any scroll view, through a ScrollDrag.
#pragma once

#include "core/prelude.h"
#include "engine/ui/ScrollView.h"

class CenterOnChild;

class PinchableScrollview : public engine::ScrollView {
 public:
  Maybe<CenterOnChild> centerOnChild;  // the content rests with a child in the middle
  // Of older templates: they become the movement and the pivot.
  engine::Vec3 scale{0, 0, 0};
  engine::Vec2 relativePositionOnReset{0, 0};

  void PinchZoom();                                 // one step, while two touches are down
  void ZoomTo(engine::Vec3 scl, engine::Vec3 org);  // that point of the content comes to the middle
  void ResetZoom();
  void FinishZoom();

  void press(bool down) override;
  void drag() override;
  void onCreated() override;
  void onEnabled() override;

 private:
  bool settle(bool isReleased) override;

  Ref<Object> sclchild;
  float mPinchLength = 0;  // between the fingers, in pixels; 0: not measured
};
