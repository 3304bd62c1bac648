// What comes on top of a product of the store. The client lists by this rule what the server gives by it.
#pragma once

#include <cstdint>
#include <vector>

struct ChargeShopDS;

namespace ChargeShopCommon {

struct Extra {
  int32_t type = 0, id = 0, count = 0;  // a GiftRelatedStaticFunc::GiftType, the id within it
  int32_t limit = 0;                    // comes with the first so many purchases; 0: always
};

// For somebody who has bought it so often during its event.
std::vector<Extra> extrasOf(const ChargeShopDS& row, int64_t bought);

}  // namespace ChargeShopCommon
