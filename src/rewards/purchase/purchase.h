// The one way to buy something inside the game.
//
//   purchase(row->ID);  // screens hear of it by `purchased`
//   purchase(row->ID, 1, [](int32_t result) { ... });  // for those who are no screen
#pragma once

#include "engine/core/Event.h"

#include <cstdint>
#include <functional>

namespace ChargeShopCommon {

// What the server answers to a purchase, and to the use of an item.
enum PurchaseResult : int32_t {
  Purchase_Success = 0,
  Invalid_ShopItem = 1,
  Exceed_UpperLimit = 2,
  Exceed_NewbiePeriod = 3,
  ShopItemClosed = 4,
  Beyond_EffectivePeriod = 5,
  Unknown_Error1 = 6,
  Unknown_Error2 = 7,
  TMoney_InProcess = 8,
  Invalid_Gacha = 9,
  RobotPartBag_Full = 10,
  PilotBag_Full = 11,
  WeaponBag_Full = 12,
  RobotPartBagMax = 13,
  PilotBagMax = 14,
  InvalidRobotPartsIndex = 15,
  InvalidPilotIndex = 16,
  InvalidWeaponIndex = 17,
  InvalidStackItemIndex = 18,
  RobotBagNilSlot_Added = 19,
  PilotBagNilSlot_Added = 20,
  No_CouponID = 21,
  Price_Zero = 22,
  Invalid_Payment_Method = 23,
  Not_Enough_TotalMoney = 24,
  Not_Enough_PaidMoney = 25,
  Not_Enough_FriendPoints = 26,
  Not_Enough_Coupon = 27,
  Asset_Not_Loaded = 28,
  AP_Already_full = 29,
  Invalid_Group_Step_1 = 30,
  Invalid_Group_Step_2 = 31
};
enum ItemUseResult : int32_t {
  ItemUse_Sucess,
  Invalid_ItemIndex,
  Invalid_ItemUseCount,
  Not_Enough_StackItem,
  ResourceAlreadyMax
};

// The result of each purchase that was made here, also when it comes too late for `once`, but no reply twice.
inline engine::Event<int32_t> purchased;

using PurchaseReply = std::function<void(int32_t result)>;

// Covers the screen until the server has answered; while one purchase is under way there is no second one.
// Without a `count`, one is bought. In the end one of the two is called: `failed` when the server refused the
// request, did not answer, or was not asked.
void purchase(int32_t row, int32_t count = 0, PurchaseReply once = {}, std::function<void()> failed = {});

}  // namespace ChargeShopCommon
