// A row of up to five small robots that stand for the teams of one country.
#pragma once

#include "core/prelude.h"

#include <vector>

class BFFightingUnit;

class BFFightingCorps : public Component {
 public:
  static constexpr int MAX_UNIT_NUM = 5;
  bool isPKU = false;

  void Setup(int32_t teamNum);
  static int32_t GetUnitNum(int32_t teamNum);

 private:
  std::vector<Ref<BFFightingUnit>> units;  // made with the first team; the first ones are shown
};
