// The notices over units' cards that say why somebody takes no part. A card has one at most.
#pragma once

#include "core/prelude.h"

#include <map>
#include <vector>

class ATKUnitDetail;
class NoSupport;

class UnitNotices {
 public:
  static constexpr auto incomplete = "[NOSUPPORT0001]";

  void set(int32_t place, const ATKUnitDetail& card, const char* text);  // a text's key
  void showIncomplete(int32_t teamNumber, const std::vector<Ref<ATKUnitDetail>>& cards);
  void clear();

 private:
  std::map<int32_t, Ref<NoSupport>> notices_;  // by place
};
