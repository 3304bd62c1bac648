// The ships of one country on one route, in one direction: the more it is used, the more often one sets out.
#pragma once

#include <cstdint>

struct ShippingLine {
  int32_t country = 0;
  int32_t usage = 0;         // teams on their way
  float interval = 0;        // seconds between ships
  double nextSpwanTime = 0;  // game time

  void Reset() { *this = {.country = country}; }
  void UpdateSpwanInterval(int32_t newUsage) {
    usage = newUsage;
    interval = usage < 1 ? 0 : usage <= 15 ? 5 : usage <= 45 ? 3 : 1;
  }
};
