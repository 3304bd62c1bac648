#pragma once

#include "core/prelude.h"

// Keeps its object across scene changes.
class DontDestoryOnLoadMB : public Component {
 public:
  void onFirstActive() override { object().surviveSceneChange(); }
};
