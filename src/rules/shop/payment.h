// What a shop row costs this player, whether he can pay it, and how much he has of anything.
#pragma once

#include "core/prelude.h"
#include "rules/TICU.h"
#include "rules/shop/price.h"

#include <vector>

namespace ChargeShopCommon {

// Of one purchase.
Price ShopItemUseWhat(const Ptr<ChargeShopDS>& row);
Price ShopItemUseWhat(int64_t shopID);
std::vector<TICU> ShopItemUseWhat_List(const Ptr<ChargeShopDS>& row);      // given and bought diamonds apart
Vector3L ShopItemUseWhat_ONE(const ChargeShopDS& row);                     // as one: all diamonds together
std::vector<TICU> getPricesFromShopItems(const List<ChargeShopDS>& rows);  // each kind once, without counts

bool isPaidTMoneyOnly(const Ptr<ChargeShopDS>& row);
// One purchase, now; with `possibile` it is enough to have some of what pays for it.
bool isShopItemAbleToBuy(const ChargeShopDS& row, bool possibile);

int32_t GetAllCount(int32_t typeID, int32_t id);  // of a GiftRelatedStaticFunc::GiftType; id 0: of all
int64_t StackItemOwnCount(int64_t id);

}  // namespace ChargeShopCommon
