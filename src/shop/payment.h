// What a shop row costs this player, whether he can pay it, and how much he has of anything.
#pragma once

#include "core/prelude.h"

struct ChargeShopDS;

namespace ChargeShopCommon {

enum PriceType : int32_t {
  NULL_PRICE,
  TPRICE,       // diamonds, given ones first
  ONLY_TRPICE,  // bought diamonds alone
  F_PRICE,      // friend points
  SWAPITEMID,
  HKD,  // real money
  PVP_POINT,
  CASH,
  PRICE_ResourceC,
  PRICE_ResourceS
};

struct Price {
  int64_t paidTMoney = 0, freeTMoney = 0;
  int64_t stackItemID = 0;  // an item, or below 0 the kind of a currency, or 0 for diamonds
  int64_t stackItemCnt = 0;
};
// An item that the row also takes goes before diamonds if the player has enough of it.
Price ShopItemUseWhat(const Ptr<ChargeShopDS>& row);
Price ShopItemUseWhat(int64_t shopID);

bool isPaidTMoneyOnly(const Ptr<ChargeShopDS>& row);
// One purchase, now; with `possibile` it is enough to have some of what pays for it.
bool isShopItemAbleToBuy(const ChargeShopDS& row, bool possibile);

int32_t GetAllCount(int32_t typeID, int32_t id);  // of a GiftRelatedStaticFunc::GiftType; id 0: of all
int64_t StackItemOwnCount(int64_t id);

}  // namespace ChargeShopCommon
