// A flat square of one tile that lies on the ground with a picture of UI3DImageCombiner.
#pragma once

#include "core/prelude.h"

#include <string>

class GroundMark : public Component {
 public:
  std::string picture;  // that it begins with

  void show(const std::string& name);  // without that picture it stays as it is

  void onCreated() override;
};
