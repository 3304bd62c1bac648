// Makes a scroll view a paged one: it comes to rest on whole cells of its grid. It turns pages on request, or
// by itself while nobody touches it.
//
// Page p is where the view's object stands p cells from its origin: a horizontal list goes on towards
// negative x, so its pages count down.
#pragma once

#include "core/prelude.h"
#include "engine/ui/ScrollView.h"

namespace engine {
class Grid;
}

class RestrictedReboundingSV : public Component {
 public:
  Ref<engine::ScrollView> mainSV;
  Ref<engine::Grid> grid;              // a cell is a page
  bool topItemWhenNotFullfill = true;  // content that fits returns to where it began
  bool autoFit = false;                // rests on whole pages
  float autoFitLimit = 0.5f;           // how much of a page a drag takes to turn it
  bool idleAutoScoll = false;
  float idleTime = 5;  // real seconds
  bool AutoScrollReverse = false;
  bool tempStop = false;  // it rests anywhere for now

  void MovePage(int32_t cnt, bool force, bool gotop);  // by so many pages, or to that page
  void delayMovePage(int32_t cnt);                     // to that page, with touches blocked until it is there
  void directMovePage(int32_t cnt);                    // at once
  float getNPage() const { return movedAmount() / cell(); }
  float movedAmount() const;
  static float floorCeil(float val);         // the nearest whole number; a half goes up
  static float reversefloorCeil(float val);  // the other neighbour; a half goes down

  void onFirstActive() override;
  void onStep() override;
  void onDisabled() override { endBringing(); }

 private:
  bool isHorizontal() const { return mainSV->movement == engine::ScrollView::Movement::horizontal; }
  float cell() const;
  engine::Vec3 placeAt(float amount) const;
  void onDragBegin();
  void onDragFinish(bool fromDrag);
  float pageAfter(bool fromDrag) const;
  Task settle();
  Task bringTo(int32_t page);
  void endBringing();

  engine::Vec3 gridStpos{0, 0, 0}, dragStPos{0, 0, 0};
  float idletimePass = 0;
  bool isBringing = false;
};
