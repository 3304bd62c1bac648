// Stands on every screen that opens over the national map: while one is seen, the effects of the map rest.
#pragma once

#include "core/prelude.h"

class OverMap : public Component {
 public:
  static bool isAny() { return seen > 0; }

  void onEnabled() override;
  void onDisabled() override;

 private:
  static inline int seen = 0;
};
