// Shows in the log that a scene's AESCryptService works.
#pragma once

#include "core/prelude.h"

class AESCryptDemo : public Component {
 public:
  std::string plainText = "Hello World";
  void onCreated() override;
};
