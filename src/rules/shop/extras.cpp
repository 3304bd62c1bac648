/*
 * Gathers the six reward columns of a shop row into one list and strikes out those that don't
 * apply to the next purchase, keeping the order of the columns.
 */
#include "rules/shop/extras.h"

#include "wire/master/shop.h"

namespace ChargeShopCommon {

std::vector<Extra> extrasOf(const ChargeShopDS& row, int64_t bought) {
  std::vector<Extra> extras{{row.Reward01Type, row.Reward01GroupID, row.Reward01Count, row.Reward01Limit},
                            {row.Reward02Type, row.Reward02GroupID, row.Reward02Count, row.Reward02Limit},
                            {row.Reward03Type, row.Reward03GroupID, row.Reward03Count, row.Reward03Limit},
                            {row.Reward04Type, row.Reward04GroupID, row.Reward04Count, row.Reward04Limit},
                            {row.Reward05Type, row.Reward05GroupID, row.Reward05Count, row.Reward05Limit},
                            {row.Reward06Type, row.Reward06GroupID, row.Reward06Count, row.Reward06Limit}};
  // A type of 0 marks an unused column. With a limit of 3, the extra stays while `bought` is 0 to
  // 2 and goes at 3.
  std::erase_if(extras, [=](const Extra& extra) {
    return extra.type == 0 || (extra.limit != 0 && bought >= extra.limit);
  });
  return extras;
}

}  // namespace ChargeShopCommon
