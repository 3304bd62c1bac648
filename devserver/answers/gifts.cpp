// The gifts that wait in a player's mail.
#include "devserver/Server.h"
#include "devserver/letters.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"

namespace devserver {
namespace {

using Gift = GiftRelatedStaticFunc;
using Result = Gift::GiftBoxGetResult;

// Hands out the gifts that are attached to mail and passes other mail actions on to the letters.
// The content of a mail is parsed from its three strings into a list of items, which is then
// judged as a whole, so a mail is never taken in part. What is taken goes to the player, and the
// mail is erased at once. One reply carries all gifts and the first refusal, followed by the
// changed belongings and the mails to remove.
List<DropItem> contentOf(const MailBox& mail) {
  std::vector<int64_t> types, ids, counts;
  Gift::getGiftByString(mail.giftType, mail.giftID, mail.giftCount, types, ids, counts);
  List<DropItem> gifts;
  // The three lists belong together by index. With 3 types, 3 ids and 2 counts, two gifts come
  // out.
  for (size_t i = 0; i < std::min({types.size(), ids.size(), counts.size()}); ++i)
    gifts.push_back(make<DropItem>({.dropItemID = static_cast<int32_t>(ids[i]),
                                    .dropItemType = static_cast<int16_t>(types[i]),
                                    .dropCount = static_cast<int32_t>(counts[i])}));
  return gifts;
}

// What becomes of one gift: it is taken whole, or it stays.
Result judge(const Player& player, const MailBox& mail, const List<DropItem>& gifts, int64_t now) {
  if (mail.mailType == static_cast<int32_t>(Gift::MailType::Text_Msg_Mail)) return Result::Not_Gift;
  // A gift can still be taken in the very second in which it expires.
  if (mail.mailType == static_cast<int32_t>(Gift::MailType::TimeLimitedGiftBox_Mail) && mail.ExpireTime < now)
    return Result::Expired;
  // Zero means that there is room for everything; otherwise the number names the kind that lacks
  // it, and only pilots have a result of their own.
  if (const int32_t full = lacksRoomFor(player, gifts))
    return full == Gift::Pilot ? Result::Bag_Full : Result::Bag_Full_Part;
  return Result::Success_GiftGet;
}

// The player gets what he can have; the first refusal is the result.
void takeGifts(Session& session, Player& player, const std::vector<int64_t>& mails) {
  constexpr size_t mostAtOnce = 10;
  Result result = Result::Success_GiftGet;
  const auto refuse = [&](Result why) {
    if (result == Result::Success_GiftGet) result = why;
  };
  Changes changes;
  List<DropItem> taken;
  MailDataSync emptied;
  // Above the limit nothing is taken: the loop has the same condition, so 11 mails yield no gift,
  // only this result.
  if (mails.size() > mostAtOnce) refuse(Result::Exceed_Max_Gift_Taken);
  for (size_t i = 0; i < mails.size() && mails.size() <= mostAtOnce; ++i) {
    // Looked up afresh each time. A mail named twice is gone at the second look and counts as
    // Invalid_Index.
    const Ptr<MailBox> mail = find(player.mail, mails[i]);
    const List<DropItem> gifts = mail ? contentOf(*mail) : List<DropItem>();
    const Result verdict =
        mail ? judge(player, *mail, gifts, session.server.utcNow().toUnixSeconds()) : Result::Invalid_Index;
    if (verdict != Result::Success_GiftGet) {
      refuse(verdict);
      continue;
    }
    // Given before the next mail is judged, not collected until the end.
    for (const Ptr<DropItem>& gift : gifts) give(player, changes, *taken.emplace_back(gift));
    emptied.mailRemoveList.push_back(mail->UID);
    erase(player.mail, mail);
  }
  session.send(
      MailDataSync{.result = static_cast<int32_t>(result), .giftList = Gift::dropItem2GiftData(taken, true)},
      "CB_GiftBox");
  changes.send(session);
  if (!emptied.mailRemoveList.empty()) session.send(emptied, "CB_RemoveMail");
}

void act(Session& session, Player& player, const RequestMailAction& request) {
  if (request.actionType == static_cast<int32_t>(Gift::MailFunctionType::GetGiftBox))
    takeGifts(session, player, request.mailList);
  else
    handleLetters(session, player, request);
}

}  // namespace

Answers giftAnswers() { return {once(on(act))}; }

}  // namespace devserver
