/*
 * Helpers around gifts: they pick gift mails for a page, tell what is new to the collection, fill
 * icons, and turn number lists and drops into gift references. For news the order matters: the
 * snapshot must be taken before the gifts enter the collection, since the later comparison looks
 * only at that snapshot. Icons and names both come from RewardLook, so a caller may ask for the
 * name alone.
 */
#include "rewards/model/GiftRelatedStaticFunc.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/RewardLook.h"
#include "rules/shop/offers.h"
#include "wire/battle/battle.h"
#include "wire/player/mail.h"
#include "wire/player/teams.h"

#include <algorithm>

using ChargeShopCommon::ChargeShopExpandType;

namespace {

using MailType = GiftRelatedStaticFunc::MailType;

// Takes unopened mail only. A limited gift box leaves its pages at the very instant of ExpireTime,
// since the comparison is strict. A page name not listed here holds nothing.
bool isOfPage(std::string_view page, const MailBox& mail) {
  if (mail.giftStatus != static_cast<int32_t>(GiftRelatedStaticFunc::GiftBoxStatus::GiftBox_Not_Yet_Opened))
    return false;
  switch (static_cast<MailType>(mail.mailType)) {
    case MailType::GiftBox_Mail:
      return page == "AllButtonTab" || page == "NoTimeLimitButtonTab";
    case MailType::TimeLimitedGiftBox_Mail:
      return (page == "AllButtonTab" || page == "TimeLimitButtonTab") &&
             ServerClock::utcNow() < ServerClock::instant(mail.ExpireTime);
    default:
      return false;
  }
}

}  // namespace

List<MailBox> GiftRelatedStaticFunc::getGiftBoxList(std::string_view nowPage) {
  List<MailBox> gifts;
  for (const auto& mail : DataManager::instance()->GetMailList())
    if (isOfPage(nowPage, *mail)) gifts.push_back(mail);
  return gifts;
}

ChargeShopExpandType GiftRelatedStaticFunc::getFirstFullType(const List<MailBox>& listofMail,
                                                             bool pilotFullable, bool robotFullable,
                                                             bool weaponFullable) {
  const auto hold = [&](GiftType type) {
    return std::any_of(listofMail.begin(), listofMail.end(), [=](const auto& mail) {
      // One mail may carry several types in a comma-separated list, so each number is compared,
      // not the whole string.
      const auto types = stringList2LongList(mail->giftType);
      return std::ranges::find(types, type) != types.end();
    });
  };
  // With neither the pilot nor the robot flag, both kinds are tested, unless weaponFullable is
  // set, which then yields NULL_ at once. With either flag set, weaponFullable has no effect.
  // Pilots go first: mails with a pilot and a weapon give PILOT when no flag is set.
  const bool testsAll = !pilotFullable && !robotFullable;
  if (testsAll && weaponFullable) return ChargeShopExpandType::NULL_;
  if ((pilotFullable || testsAll) && hold(Pilot)) return ChargeShopExpandType::PILOT;
  if ((robotFullable || testsAll) && (hold(Robot_Part) || hold(Weapon))) return ChargeShopExpandType::PART;
  return ChargeShopExpandType::NULL_;
}

// --- what is new ---

void GiftRelatedStaticFunc::MakeSnapShotOfCollection() {
  const auto book = DataManager::instance()->GetCollectionList();
  // Copies the list, so entries added to the player's collection later do not turn up in the
  // snapshot.
  storedCollectionList.assign(book.begin(), book.end());
}

bool GiftRelatedStaticFunc::isSomeWhatNew(const List<Collection>& storedCollectionList, int64_t gtype,
                                          int64_t gID) {
  const int64_t type = GiftType2CollectionType(gtype);
  // Kinds that are not collected have type 0 and never count as new. Type and ID must both match,
  // as the same ID may occur under another type.
  return type != 0 && std::ranges::none_of(storedCollectionList, [&](const Ptr<Collection>& entry) {
           return entry->Type == type && entry->ID == gID;
         });
}

std::vector<TICU> GiftRelatedStaticFunc::diffListFromSnapShotOfCollection(const std::vector<TICU>& gotGift) {
  std::vector<TICU> news;
  // Each gift is compared with the snapshot and not with the other gifts, so a new thing received
  // twice is listed twice.
  for (const TICU& gift : gotGift)
    if (isSomeWhatNew(storedCollectionList, gift.type, gift.id)) news.push_back(gift);
  return news;
}

// --- icons ---

std::string GiftRelatedStaticFunc::universial_setGiftIcon(int64_t type, int64_t id, int64_t count,
                                                          const Ref<ButtonGiftItem>& icon, bool bShowCount,
                                                          bool, bool robotIcon) {
  const RewardLook look = RewardLook::of(type, id, robotIcon);
  // The icon may be null when only the name is wanted. The count has to follow show, which clears
  // it.
  if (icon) {
    icon->show(look, {type, id, count, 0});
    icon->setCount(static_cast<int32_t>(count), static_cast<int32_t>(type), false);
  }
  // A count below 2 leaves the bare name; 3 adds " x 3".
  return bShowCount && count >= 2 ? look.name + " x " + std::to_string(count) : look.name;
}

std::string GiftRelatedStaticFunc::setStackItemIcon(int64_t id, int64_t count,
                                                    const Ref<ButtonGiftItem>& icon, bool) {
  const RewardLook look = RewardLook::of(StackItem, id);
  // The count goes only into the reward that the icon remembers; no label is set for it.
  if (icon) icon->show(look, {StackItem, id, count, 0});
  return look.name;
}

// --- conversions ---

std::vector<int64_t> GiftRelatedStaticFunc::stringList2LongList(std::string_view str) {
  std::vector<int64_t> numbers;
  for (const std::string& piece : engine::split(str, ','))
    numbers.push_back(engine::toNumber<int64_t>(piece).value_or(0));
  return numbers;
}

void GiftRelatedStaticFunc::getGiftByString(std::string_view typestr, std::string_view idstr,
                                            std::string_view countstr, std::vector<int64_t>& types,
                                            std::vector<int64_t>& ids, std::vector<int64_t>& counts) {
  // The three lists belong together by position. Their lengths are not compared here, so callers
  // must not take them to be equal.
  types = stringList2LongList(typestr);
  ids = stringList2LongList(idstr);
  counts = stringList2LongList(countstr);
}

int64_t GiftRelatedStaticFunc::GiftType2CollectionType(int64_t gtype) {
  constexpr int64_t collectedItem = 6;
  // Stack items have a number of their own in the collection; types from Robot_Part to Weapon keep
  // theirs. The 0 for all others is what isSomeWhatNew relies on.
  if (gtype == StackItem) return collectedItem;
  return gtype >= Robot_Part && gtype <= Weapon ? gtype : 0;
}

List<GiftData> GiftRelatedStaticFunc::dropItem2GiftData(const List<DropItem>& drops, bool merge) {
  List<GiftData> bundles;
  for (const auto& drop : drops) {
    // When merging, drops of one type share the bundle made for the first of them. Types 1, 2, 1
    // give two bundles, the first with two IDs; without merging they give three.
    auto bundle =
        merge ? std::ranges::find(bundles, drop->dropItemType, [](const auto& b) { return b->giftType; })
              : bundles.end();
    // Not found means the end, so a new bundle is appended, and insert returns its position for
    // the two lines below. These add ID and count in pairs, which keeps both lists in step.
    if (bundle == bundles.end())
      bundle = bundles.insert(bundle, make<GiftData>({.giftType = drop->dropItemType}));
    (*bundle)->giftIDList.push_back(drop->dropItemID);
    (*bundle)->giftCountList.push_back(drop->dropCount);
  }
  return bundles;
}

std::vector<TICU> GiftRelatedStaticFunc::referencesOf(const List<GiftData>& bundles) {
  std::vector<TICU> gifts;
  // Flattens the bundles in order, one reference for each ID. A missing count becomes 0: IDs 11
  // and 12 with the single count 5 give 5 of 11 and 0 of 12.
  for (const Ptr<GiftData>& bundle : bundles)
    for (size_t i = 0; i < bundle->giftIDList.size(); ++i)
      gifts.emplace_back(bundle->giftType, bundle->giftIDList[i],
                         i < bundle->giftCountList.size() ? bundle->giftCountList[i] : 0, 0);
  return gifts;
}
