// A pilot's portrait over the whole screen, lying on its side, in three sizes. The pages that show a pilot
// have one; what else they show slides away meanwhile.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "ui/lists/PinchableScrollview.h"

#include <array>

class SlideSet;
struct PilotDSData;

class PortraitView : public Component {
 public:
  Ref<engine::Picture> faceTexture;  // a button, too: its tap is the way out
  Ref<PinchableScrollview> FacePlaySV;
  Ref<engine::Button> ZoomButton, PanelButton;  // the latter is all the rest of the screen
  Ref<SlideSet> others;                         // what makes room
  bool isSeenBefore = false;                    // stands on the page by itself, where a tap is the way in

  void load(const PilotDSData& pilot);
  bool isOpen() const { return isOpen_; }
  void goToFacePlay();  // does nothing without a picture
  void recoverToDetail();
  void onZoomClick();

  void onFirstActive() override;
  void onDestroyed() override;

 private:
  static constexpr std::array<float, 3> zoomSet{1, 2, 3};
  Object& turning() const { return *faceTexture->object().parent(); }
  engine::Vec2 pictureSize() const;
  void turn(engine::Vec3 place, float angle) const;

  bool isOpen_ = false, hadStatusBar_ = false;
  engine::Vec3 place_{0, 0, 0};  // of the portrait on the page
  float baseZoom_ = 1;
  size_t zoom_ = 0;
};
