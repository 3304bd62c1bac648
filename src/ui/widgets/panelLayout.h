// Small components that fit a clipped panel to what stands around it when they are first shown.
#pragma once

#include "core/prelude.h"

// As large as the nearest panel above; the grid below is laid out anew.
class PanelAutoScaleWithParent : public Component {
 public:
  void onFirstActive() override;
};

// Above all panels above it in the tree.
class AlwayOnTopWithParent : public Component {
 public:
  void adjustDepth();
  void onFirstActive() override { adjustDepth(); }
};

// The standard screen, with a hard edge or without cutting anything off.
class HardClipPanelMod : public Component {
 public:
  bool needClip = true;  // changes nothing
  bool superneedClip = false;
  void onFirstActive() override;
};
