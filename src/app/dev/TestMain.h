// Logs a list of products as the publishers' bridges write it.
#pragma once

#include "core/prelude.h"
class TestMain : public Component {
 public:
  struct StoreProduct {
    std::vector<Text> IDs{};
  };

  void onFirstActive() override;
};
