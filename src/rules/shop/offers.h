// What the shop table offers to this player now: its windows, steps and limits, and what was bought already.
//
// Everything is read from the store at the moment of the call. "First" means first in the table's order.
#pragma once

#include "core/prelude.h"
#include "engine/text/DateTime.h"

#include <string>
#include <vector>

struct ChargeShopDS;
struct PurchaseHistory;

namespace ChargeShopCommon {

enum ShopType : int32_t { none, Character_Draw, Item_Shop, PVP_Shop, War_Shop, Prize_Pack };
enum class ChargeShopItemType : int32_t {
  none,
  GachaDraw,
  Item,
  AddValueAndroidIOS,
  BagExpansion,
  APRecovery,
  GameContinue,
  PPRecovery,
  RobotPart,
  Pilot,
  Weapon,
  Cash,
  FreeMoney,
  ResourceC,
  ResourceS,
  FriendPoint,
  BPRecovery
};
enum BuyLimitType : int32_t { NO_LIMIT, FOREVER_LIMIT, DAILY_LIMIT, Monthly_Limit, Cyclic };
enum class DisplayStaus : int32_t { NoLimit, AbleToBuy, HoldOnly };
enum class ChargeShopExpandType : int32_t { NULL_, PART, PILOT };  // the bag that grows
enum class ChargeItem_Limit_Cat : int32_t { NO_LIMIT, LIMIT_TIME, LIMIT_AMOUNT, LIMIT_TIME_AMOUNT };
enum PurchaseHistoryActiveStatus : int32_t { off, On };

constexpr int64_t unlimited = 99'999'999;

bool isStackItemVaildToBuy(const ChargeShopDS& row);   // on sale for this player
bool isStackItemVaildToShow(const ChargeShopDS& row);  // on sale, payable if it asks for that, not used up
bool isGroupItemVaildToShow(const Ptr<ChargeShopDS>& row);  // the step of its group that is next
ChargeItem_Limit_Cat getLimitMode(const ChargeShopDS& row);

// Whether a purchase of that time still counts against a limit of this kind.
bool isSamePeriod(int32_t limitType, engine::DateTime purchase, engine::DateTime now);
// Purchases that count against the limit of this period, or of the row's event.
int64_t getCountByLimit(const ChargeShopDS& row, bool evt);
int64_t getRemainingLimit(const ChargeShopDS& row, bool evt);  // may be negative
engine::DateTime getEndingTime(const ChargeShopDS& row);       // for countdowns: now when nothing ends

List<ChargeShopDS> getShopItemInGroup(int32_t groupid);
int32_t getMaxStep(int32_t groupid);
int32_t getCurrentStep(const Ptr<ChargeShopDS>& row);

List<ChargeShopDS> getAllVaildChargeShopItem();
List<ChargeShopDS> findAllChargeShopByUsingStackItem(int64_t stackItemID);  // by id, the newest first
Ptr<ChargeShopDS> findAPRecoverChargeShopItem();
Ptr<ChargeShopDS> findPPRecoverChargeShopItem();
Ptr<ChargeShopDS> findBPRecoverChargeShopItem();
Ptr<ChargeShopDS> findExpandChargeShopItem(ChargeShopExpandType type);  // also one that is not on sale
Ptr<ChargeShopDS> findChargeShopItemByID(int64_t ID);
Ptr<PurchaseHistory> findHistoryByID(int64_t ID);
std::vector<std::string> GetAllIapProduct();                   // what the store sells, by its own ids
bool isAnyShopSetItem();                                       // some bundle is on offer
bool isShopTimeLimit(int32_t shopid);                          // the tab has something that ends
int32_t ChargeShopItemType2ItemType(ChargeShopItemType type);  // a GiftRelatedStaticFunc::GiftType

}  // namespace ChargeShopCommon
