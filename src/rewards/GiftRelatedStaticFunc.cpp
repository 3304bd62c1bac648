/*
 * Picks the mails that a tab of the gift box lists, and tells from the gift types in a list of
 * mails which bag has to be expanded first. Both only read the mails and leave them unchanged.
 */
#include "rewards/GiftRelatedStaticFunc.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "shop/offers.h"
#include "wire/player/mail.h"

#include <algorithm>

using ChargeShopCommon::ChargeShopExpandType;

namespace {

using MailType = GiftRelatedStaticFunc::MailType;

bool isOfPage(std::string_view page, const MailBox& mail) {
  if (mail.giftStatus != static_cast<int32_t>(GiftRelatedStaticFunc::GiftBoxStatus::GiftBox_Not_Yet_Opened))
    return false;
  switch (static_cast<MailType>(mail.mailType)) {
    case MailType::GiftBox_Mail:
      return page == "AllButtonTab" || page == "NoTimeLimitButtonTab";
    // A limited gift drops out of both tabs at the moment it expires by the server's clock, even
    // if it is still unopened.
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
      // The text "2,3" holds Pilot and Weapon. A piece that is no number counts as 0, which is
      // None and is not asked for below.
      const auto types = engine::split(mail->giftType, ',');
      return std::any_of(types.begin(), types.end(), [=](const auto& piece) {
        return engine::toNumber<int32_t>(piece).value_or(0) == type;
      });
    });
  };
  const bool testsAll = !pilotFullable && !robotFullable;
  if (testsAll && weaponFullable) return ChargeShopExpandType::NULL_;
  // Pilots go first: with types 1 and 2 in the mails and no flag set, the answer is PILOT. Weapons
  // share PART with the robot parts.
  if ((pilotFullable || testsAll) && hold(Pilot)) return ChargeShopExpandType::PILOT;
  if ((robotFullable || testsAll) && (hold(Robot_Part) || hold(Weapon))) return ChargeShopExpandType::PART;
  return ChargeShopExpandType::NULL_;
}
