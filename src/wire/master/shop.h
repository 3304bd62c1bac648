// Design tables of stack items and of everything on sale.
#pragma once

#include "wire/record.h"

// A stack item.
struct ItemDSData {
  int32_t ID{};             // item id
  Text Name{};              // display name
  int32_t Type{};           // a StackItemCommon::StackItemType
  int32_t FunctionType{};   // StackItemCommon::StackItemFunctionType; of a blueprint: 1 parts, 3 weapons
  int32_t FunctionValue{};  // amount of the effect
  Text PINID{};             // icon; of a blueprint the robot's or weapon's
  Text Description{};       // text of the item detail
  int64_t update_time{};    // change stamp
  int32_t DisplayID{};      // order key, ascending; within one Type in the list of usable items
  int32_t Rare{};  // rarity grade 0 to 5 (D to SS): Common::RareFrame, of a blueprint PRareFrame; RareText
  int32_t CreateRare{};     // mark of a blueprint: index into Common::CreateRare
  int32_t SellPoint{};      // price for each, shown as "[20235A]"; 0 can't be sold
  int32_t ExpiredType{};    // not read: an owned item has its own ExpiredTime
  int64_t ExpiredDay{};     // not read
  int32_t ExpiredPeriod{};  // not read
};
RECORD(ItemDSData, ID, Name, Type, FunctionType, FunctionValue, PINID, Description, update_time, DisplayID,
       Rare, CreateRare, SellPoint, ExpiredType, ExpiredDay, ExpiredPeriod)

// Something on sale: goods, a draw, a refill or premium currency.
struct ChargeShopDS {
  int32_t ID{};             // entry id
  Text name{};              // title of the goods, of the shop tab or of the product
  int32_t ShopType{};       // ChargeShopCommon::ShopType; 0 with a SubShopType is a tab of the item shop
  int32_t ItemType{};       // ChargeShopCommon::ChargeShopItemType: what the row sells
  int32_t Item01GroupID{};  // id of the goods; of a bag's expansion 1 parts, 2 pilots
  int32_t Item01Count{};    // count of the goods; for a bag expansion the number of slots added
  int32_t Item02GroupID{};  // not read
  int32_t Item02Count{};    // bonus on premium currency, shown as "[20073]"; further draws
  int32_t BuyLimitType{};   // ChargeShopCommon::BuyLimitType: period of the purchase limit
  int32_t BuyLimit{};       // purchases allowed in each period (BuyLimitType 4: at this step); 0 is unlimited
  int32_t PriceType{};      // a ChargeShopCommon::PriceType
  int32_t price{};          // amount of the price in the currency of PriceType
  int32_t SwapItemID{};     // stack item that pays the row: with PriceType 4, or before the price of others
  int32_t SwapItemCount{};  // number of SwapItemID items per purchase
  int32_t HKDprice{};       // shown in hundredths where the store names no price
  int32_t NewPlayerTime{};  // days after the creation of the account in which it is on sale; 0 no limit
  int32_t DisplayOrder{};   // order key of tabs, goods, bundles and draw pages, ascending
  int32_t Status{};         // 1 is on sale
  int64_t Starttime{};      // start of the sale, in milliseconds; 0: always, and Endtime does not count
  int64_t Endtime{};        // end of the sale, in milliseconds; 0 means no end
  int32_t StepType{};       // not read
  int32_t StepCon{};        // not read
  int32_t StepID{};         // not read
  Text PicName{};           // banner picture: of a shop tab, of a bundle and of a draw page
  Text ItemDes{};           // description of the goods in the shop list and the goods' detail
  Text IapProductID{};      // id in the store of a row for real money; "0" or empty for none
  int64_t update_time{};    // change stamp
  Text WebLink{};           // address of the page that a tap on the banner of a shop tab opens
  Text Desc{};              // product description handed to the store purchase
  int64_t EVStarttime{};    // start of the event window; what was bought since counts towards the limits
  int64_t EVEndtime{};      // end of the event window, in seconds; its day and month are shown as "[20073C]"
  Text EVDes{};             // event text of a premium-currency product
  int32_t EVItem01Type{};   // not read
  int32_t EVItem01GroupID{};  // not read
  int32_t EVItem01Count{};    // not read
  int32_t Item03GroupID{};    // not read
  int32_t Item03Count{};      // counted in the number of draws of a draw row
  int32_t Item04GroupID{};    // not read
  int32_t Item04Count{};      // counted in the number of draws of a draw row
  int32_t Item05GroupID{};    // not read
  int32_t Item05Count{};      // counted in the number of draws of a draw row
  int32_t DisplayStatus{};  // ChargeShopCommon::DisplayStaus: always, if payable, if the paying item is held
  int32_t groupID{};        // step chain that the row belongs to; 0 for none
  int32_t groupStep{};      // number of the row's step in its chain, from 1
  int32_t countDownRequire{};  // 1 shows how long the row is still sold
  int32_t EVItem01Limit{};     // purchases allowed within the event window; 0 means unlimited
  int32_t Reward01Type{};      // kind of the first extra reward line of a premium-currency product
  int32_t Reward01GroupID{};   // id of the first extra reward
  int32_t Reward01Count{};     // count of the first extra reward
  int32_t Reward01Limit{};     // shown while fewer were bought in the event window; 0 is always
  int32_t DisplayGroup{};      // draw page that a draw row belongs to
  int32_t DisplayIndex{};      // button of the draw page: 1 the first, 2 the second
  int32_t MailBoxType{};       // not read
  int32_t BanItemID{};         // whoever holds this stack item neither sees nor buys the row; 0 for none
  int32_t Reward02Type{};      // second extra reward line, as Reward01Type
  int32_t Reward02GroupID{};
  int32_t Reward02Count{};
  int32_t Reward02Limit{};
  int32_t Reward03Type{};  // third extra reward line, as Reward01Type
  int32_t Reward03GroupID{};
  int32_t Reward03Count{};
  int32_t Reward03Limit{};
  int32_t Reward04Type{};  // fourth extra reward line, as Reward01Type
  int32_t Reward04GroupID{};
  int32_t Reward04Count{};
  int32_t Reward04Limit{};
  int32_t Reward05Type{};  // fifth extra reward line, as Reward01Type
  int32_t Reward05GroupID{};
  int32_t Reward05Count{};
  int32_t Reward05Limit{};
  int32_t Reward06Type{};  // sixth extra reward line, as Reward01Type
  int32_t Reward06GroupID{};
  int32_t Reward06Count{};
  int32_t Reward06Limit{};
  int32_t SubShopType{};  // tab of the item-shop screen
};
RECORD(ChargeShopDS, ID, name, ShopType, ItemType, Item01GroupID, Item01Count, Item02GroupID, Item02Count,
       BuyLimitType, BuyLimit, PriceType, price, SwapItemID, SwapItemCount, HKDprice, NewPlayerTime,
       DisplayOrder, Status, Starttime, Endtime, StepType, StepCon, StepID, PicName, ItemDes, IapProductID,
       update_time, WebLink, Desc, EVStarttime, EVEndtime, EVDes, EVItem01Type, EVItem01GroupID,
       EVItem01Count, Item03GroupID, Item03Count, Item04GroupID, Item04Count, Item05GroupID, Item05Count,
       DisplayStatus, groupID, groupStep, countDownRequire, EVItem01Limit, Reward01Type, Reward01GroupID,
       Reward01Count, Reward01Limit, DisplayGroup, DisplayIndex, MailBoxType, BanItemID, Reward02Type,
       Reward02GroupID, Reward02Count, Reward02Limit, Reward03Type, Reward03GroupID, Reward03Count,
       Reward03Limit, Reward04Type, Reward04GroupID, Reward04Count, Reward04Limit, Reward05Type,
       Reward05GroupID, Reward05Count, Reward05Limit, Reward06Type, Reward06GroupID, Reward06Count,
       Reward06Limit, SubShopType)
