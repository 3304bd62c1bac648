/*
 * Turns prices into text, colour and icon, and for a whole offer also shows the matching balance
 * and decides whether its button can be pressed. sub_updateGachaPrice handles whole offers:
 * paidWith reduces the price to one TICU, which the balance, the price label and the payability
 * check then share. The smaller functions build on each other down to uni_switch_icon and also
 * work alone. Nothing is remembered between calls; results go straight into the widgets passed in.
 */
#include "shop/screens/priceDisplay.h"

#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "device/publisher/records.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "ui/buttons/UIButtonCover.h"
#include "ui/widgets/marks.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"

using engine::Color;
using engine::Label;
using Gift = GiftRelatedStaticFunc;

namespace {

constexpr Color givenDiamonds{0.09019608f, 0.5254902f, 0.92941177f, 1};
constexpr Color boughtDiamonds{1, 0.31764707f, 0.015686275f, 1};

bool isDiamonds(int64_t type) { return type == Gift::FreeMoney || type == Gift::PaidMoney; }

// Sets the effect and the colour on every call, so a label that changes currency keeps no outline
// or tint from the former one. The label must not be null.
void paint(const Ref<Label>& label, int64_t type) {
  label->effect = isDiamonds(type) ? Label::Effect::outline : Label::Effect::none;
  label->effectColor = Color{1, 1, 1, 1};
  label->effectDistance = engine::Vec2(1, 1);
  label->color = type == Gift::PaidMoney   ? boughtDiamonds
                 : type == Gift::FreeMoney ? givenDiamonds
                                           : Color{1, 1, 1, 1};
}

void setActive(const Ref<Object>& part, bool isShown) {
  if (part) part->setActive(isShown);
}

void write(const Ref<Label>& label, int64_t number) {
  if (label) label->text = engine::toText(number, "#,0");
}

int32_t countOfGoods(const ChargeShopDS& row) {
  return row.Item01Count + row.Item02Count + row.Item03Count + row.Item04Count + row.Item05Count;
}

}  // namespace

namespace ChargeShopCommon {

// Shows either the picture or the sprite: an item activates the picture and empties the sprite,
// any other type does the reverse. The picture's slot is cleared first in both cases, so no
// earlier picture remains. Both kinds of diamonds share the FreeMoney sign.
void uni_switch_icon(int32_t type, int32_t id, const Ref<engine::Picture>& icon_tex,
                     const Ref<engine::Sprite>& icon) {
  const bool isItem = type == Gift::StackItem;
  if (icon_tex) {
    icon_tex->object().setActive(isItem);
    const auto slot = PictureSlot::of(icon_tex);
    slot->clear();
    if (isItem) {
      const RewardLook look = RewardLook::of(type, id);
      icon_tex->part = look.square;
      slot->show(look.picture);
    }
  }
  showSprite(icon,
             isItem ? "" : spriteOf(Gift::defaultIconOfType, isDiamonds(type) ? Gift::FreeMoney : type));
}

// The label may be null only if neither the colour nor the owned count is wanted. A price of 5
// with 12 owned reads "5[ 12 ]".
void updatePriceTextOnly(const TICU& item, const Ref<Label>& Price, bool showOwnCnt, bool changeColor) {
  write(Price, item.count);
  if (changeColor) paint(Price, item.type);
  if (item.type == Gift::StackItem && showOwnCnt)
    Price->text = *Price->text + "[ " + engine::toText(StackItemOwnCount(item.id), "#,0") + " ]";
}

void updatePriceSetOnly(const TICU& item, const PriceSet& Price, bool showOwnCnt, bool changeColor) {
  updatePriceTextOnly(item, Price.Caption, showOwnCnt, changeColor);
  uni_switch_icon(static_cast<int32_t>(item.type), static_cast<int32_t>(item.id), Price.IconT, Price.Icon);
}

void UpdatePriceLabelTS(const TICU& data, const PriceSet& Price, bool showOwnCnt) {
  updatePriceSetOnly(data, Price, showOwnCnt, false);
}

std::string periodText(int32_t limitType) {
  // The type is padded to four digits: 2 looks up [ShopLimitType0002].
  return Localize::Get(engine::formatText("[ShopLimitType{0:0000}]", limitType));
}

// --- real money ---

std::string realPriceText(const ChargeShopDS& row, const StoreRecord& record) {
  // A ginv record brings its own price text and comes first. A winv record, or the "en" edition
  // without a jpinv, shows HKDprice divided by 100, so 1250 becomes 12.5. What remains shows
  // HKDprice undivided; only the text key differs. With no record at all, the edition alone
  // decides.
  const std::string edition = engine::toLower(Common::location);
  if (record.ginv) return Localize::Get("[20072A]", record.ginv->productPrice);
  if (record.winv || (!record.jpinv && edition == "en"))
    return Localize::Get("[20072B]", engine::toText(static_cast<float>(row.HKDprice) / 100, "0.##"));
  return Localize::Get(record.jpinv || edition == "jp" ? "[20072C]" : "[20072]", row.HKDprice);
}

// --- offers ---

std::string GachaBtnBg(const std::string& kind) {
  // "PAY" has no case of its own and gets the last sprite, as does any unknown kind.
  return kind == "ONE" ? "UI_shops_btn01b" : kind == "TEN" ? "UI_shops_btn02b" : "UI_shops_btn05";
}

namespace {

// What pays for one purchase, as an id and a count of its kind.
TICU paidWith(const Price& price, int32_t diamonds) {
  // The sign of price.item tells the currency: positive is a stack item's ID, negative is a
  // negated reward type, zero means the `diamonds` argument. An item of -7 with count 300 becomes
  // type 7, id 0, count 300.
  if (price.item > 0) return {Gift::StackItem, price.item, price.count, 0};
  if (price.item < 0) return {-price.item, 0, price.count, 0};
  return {Gift::FreeMoney, 0, diamonds, 0};
}

void showBalance(const ChargeShopDS& ds, const TICU& price, const OfferDisplay& shown) {
  // Goes by the offer's PriceType, not by what `price` holds. Real money hides both balances and
  // ends here.
  const bool inDiamonds = ds.PriceType == TPRICE || ds.PriceType == ONLY_TRPICE;
  setActive(shown.GoldInfo, inDiamonds);
  setActive(shown.FriendPointInfo, !inDiamonds && ds.PriceType != HKD);
  if (ds.PriceType == HKD) return;
  if (inDiamonds) {
    write(shown.GoldInfoPaidLabel, GetAllCount(Gift::PaidMoney, 0));
    // The FreeMoney count is taken to include the bought diamonds, so they are subtracted: 500 in
    // all with 120 bought shows 380.
    write(shown.GoldInfoFreeLabel, GetAllCount(Gift::FreeMoney, 0) - GetAllCount(Gift::PaidMoney, 0));
  } else if (shown.FriendPoint.Caption) {
    const auto type = static_cast<int32_t>(price.type);
    const auto id = static_cast<int32_t>(price.id);
    updatePriceSetOnly({type, id, GetAllCount(type, id), 0}, shown.FriendPoint, false, false);
  }
}

// A lack of diamonds leads to the store: only what else is missing bars the button.
void setPayable(const OfferDisplay& shown, bool isPayable) {
  setActive(shown.blocker, !isPayable);
  if (!shown.btn) return;
  shown.btn->setEnabled(isPayable);
  if (const auto cover = shown.btn->component<UIButtonCover>()) cover->setEnabled(isPayable);
}

}  // namespace

void sub_updateGachaPrice(const ChargeShopDS& ds, const OfferDisplay& shown) {
  const Price price = ShopItemUseWhat(make(ds));
  const TICU paying = paidWith(price, ds.price);
  const bool inDiamonds = price.item == 0;
  const bool onlyBought = inDiamonds && ds.PriceType == ONLY_TRPICE;

  // Ten goods look up [20105A010], or [20105AP010] when only bought diamonds pay. In that case the
  // caption is written even without setCaption.
  if (shown.GachaCaption && (shown.setCaption || onlyBought))
    shown.GachaCaption->text = Localize::Get(
        engine::formatText(onlyBought ? "[20105AP{0:000}]" : "[20105A{0:000}]", countOfGoods(ds)));
  showBalance(ds, paying, shown);
  UpdatePriceLabelTS(paying, shown.Price, shown.showOwnCnt);
  // paidWith reports diamonds as FreeMoney, so the colour for bought diamonds has to be chosen
  // here.
  if (shown.changeColor) paint(shown.Price.Caption, onlyBought ? int64_t{Gift::PaidMoney} : paying.type);
  // Replaces the diamond number and sign that UpdatePriceLabelTS has just written, so it must come
  // after that call.
  if (ds.PriceType == HKD && inDiamonds) {
    shown.Price.Caption->text = realPriceText(ds, shown.record);
    uni_switch_icon(-1, 0, shown.Price.IconT, shown.Price.Icon);
  }

  if (shown.btnBG) {
    shown.btnBG->sprite = onlyBought ? GachaBtnBg("PAY") : shown.orgBtnSpr;
    if (shown.btn) shown.btn->normalSprite = shown.btnBG->sprite;
  }
  // An item price of 10 with 9 owned bars the button. A price without an item skips the count,
  // which covers real money too.
  setPayable(shown, inDiamonds || GetAllCount(static_cast<int32_t>(paying.type),
                                              static_cast<int32_t>(paying.id)) >= paying.count);
}

}  // namespace ChargeShopCommon
