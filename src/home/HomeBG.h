// The background of the home scene.
#pragma once

#include "core/prelude.h"

class HomeBG : public Component {
 public:
  static inline Ref<HomeBG> instance;

  void changeBG(const std::string& /*textureName*/) {}
  void setMask(bool /*isMask*/) {}
};
