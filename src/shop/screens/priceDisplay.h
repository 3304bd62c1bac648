// How prices are shown: a number beside the sign of its currency, or beside the picture of the item that
// pays.
//
//   UpdatePriceLabelTS(TICU(GiftRelatedStaticFunc::Cash, 1, 500, 0), {PriceLabel, PriceSpr, PriceTex},
//   false);
//
// For whole offers with their button, see OfferDisplay.
#pragma once

#include "core/prelude.h"
#include "rules/TICU.h"

#include <string>

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine
struct ChargeShopDS;
struct JPInventory;
struct KOVAInventory;
struct TMInventory;

namespace ChargeShopCommon {

struct PriceSet {
  Ref<engine::Label> Caption;
  Ref<engine::Sprite> Icon;    // one of the two is seen
  Ref<engine::Picture> IconT;  // may be null where no item pays
};

// The sign of a kind of reward in `icon`, or an item's picture in `icon_tex`.
void uni_switch_icon(int32_t type, int32_t id, const Ref<engine::Picture>& icon_tex,
                     const Ref<engine::Sprite>& icon);

// `showOwnCnt`: with what the player has of an item. `changeColor`: given and bought diamonds differ in
// colour.
void updatePriceTextOnly(const TICU& item, const Ref<engine::Label>& Price, bool showOwnCnt,
                         bool changeColor);
void updatePriceSetOnly(const TICU& item, const PriceSet& Price, bool showOwnCnt, bool changeColor);
void UpdatePriceLabelTS(const TICU& data, const PriceSet& Price, bool showOwnCnt);

// The period in which a limit counts purchases, a BuyLimitType.
std::string periodText(int32_t limitType);

// What a store knows of a product; at most one is there.
struct StoreRecord {
  Ptr<TMInventory> ginv{};
  Ptr<KOVAInventory> winv{};
  Ptr<JPInventory> jpinv{};
};
std::string realPriceText(const ChargeShopDS& row, const StoreRecord& record = {});

// Everything that tells the price of an offer. What is null is left out.
struct OfferDisplay {
  PriceSet Price{};
  PriceSet FriendPoint{};  // the balance of the currency or item that pays
  Ref<engine::Label> GachaCaption{};
  Ref<engine::Sprite> btnBG{};
  Ref<engine::Button> btn{};
  Ref<Object> blocker{};                      // lies over the button while the player cannot pay
  std::string orgBtnSpr{};                    // the button's sprite, unless only bought diamonds pay
  Ref<Object> GoldInfo{}, FriendPointInfo{};  // the balance in diamonds, or in what else pays
  Ref<engine::Label> GoldInfoPaidLabel{}, GoldInfoFreeLabel{};
  StoreRecord record{};
  bool setCaption = false, showOwnCnt = false, changeColor = false;
};
void sub_updateGachaPrice(const ChargeShopDS& ds, const OfferDisplay& shown);

// The sprites of such buttons: "ONE", "TEN" (draws) and "PAY" (bought diamonds alone).
std::string GachaBtnBg(const std::string& kind);

}  // namespace ChargeShopCommon
