/*
 * Carries out what a player asks of his mail: sending, reading and deleting letters, and choosing
 * whose he accepts. A letter passes through deliver(), which checks its length, looks for the
 * recipient among players and the world's people, and asks accepts() and hasRoom() before put()
 * stores and announces it. Gifts lie in the same list, so counting, deleting and marking all test
 * isLetter() first. Reading is answered with the changed letters, the other actions with one
 * result; a Refusal thrown on the way skips that result.
 */
#include "devserver/letters.h"

#include "devserver/company.h"
#include "devserver/friends.h"
#include "devserver/words.h"
#include "social/mail/MailCommon.h"

#include <algorithm>

namespace devserver {
namespace {

using Result = MailCommon::MailSendResult;
using Type = GiftRelatedStaticFunc::MailType;

constexpr size_t longestTitle = 24, longestText = 200;

bool isLetter(const MailBox& mail) { return mail.mailType == static_cast<int32_t>(Type::Text_Msg_Mail); }

// For one more letter. One sender alone cannot fill the box: what is unread counts against him.
bool hasRoom(const Player& player, int64_t sender) {
  constexpr int64_t mostUnread = 10;
  const auto count = [&](auto isMeant) {
    return std::ranges::count_if(player.mail,
                                 [&](const Ptr<MailBox>& mail) { return isLetter(*mail) && isMeant(*mail); });
  };
  // Both limits must hold. With 9 unread letters from this sender a tenth still goes in, then he
  // has to wait until one is read or deleted. Gifts take up no room here.
  return count([](const MailBox&) { return true; }) < int64_t{MailCommon::MAX_MAIL} &&
         count([&](const MailBox& mail) { return mail.senderID == sender && !MailCommon::isRead(mail); }) <
             mostUnread;
}

// A request that is still open does not make a friend, as friendsOf() lists only confirmed ones.
bool isFriend(const Player& player, int64_t other) {
  return std::ranges::count(friendsOf(player), other) > 0;
}

// Each bit of AllowMail opens the box by itself, so one match is enough. For the guild bit both
// must be full members of the sender's guild; his own row is read without a null check, which
// relies on guildOf() returning a guild that lists him.
bool accepts(Server& server, const Player& player, int64_t sender) {
  const int32_t wanted = player.account->AllowMail;
  const auto guild = guildOf(server, sender);
  const auto member = guild ? personIn(*guild, player.id()) : nullptr;
  return (wanted & MailCommon::AllowMailType_Normal) ||
         (wanted & MailCommon::AllowMailType_Friend && isFriend(player, sender)) ||
         (wanted & MailCommon::AllowMailType_Guild && member &&
          member->status == GuildProtocol::ENUM_MEMBER &&
          personIn(*guild, sender)->status == GuildProtocol::ENUM_MEMBER);
}

// Checks neither room nor permission, so callers do that first.
void put(Server& server, Player& target, const AccountData& sender, const Text& title, const Text& text) {
  const auto mail =
      target.mail.emplace_back(make<MailBox>({.UID = target.newUID(),
                                              .ownerID = target.id(),
                                              .senderID = sender.UID,
                                              .senderName = sender.nickName,
                                              .mailType = static_cast<int32_t>(Type::Text_Msg_Mail),
                                              .title = title,
                                              .msg = text,
                                              .createTime = server.utcNow().toUnixSeconds()}));
  server.accounts.touch();
  server.sendTo(target.id(), MailDataSync{.newMailList = {mail}}, "CB_AddMail");
}

// Some of the world's people write back.
void writeToPerson(Server& server, int64_t sender, const Ptr<Player>& person, const Text& title) {
  const engine::TimeSpan untilAnswer(0, 0, 5);
  const auto saying = company::sayingOf(server, person->id());
  // People without a prepared answer stay silent, though the sender was told that his letter
  // arrived.
  if (!saying || saying->answers.empty() || server.isQuiet) return;
  // Title and text are captured as copies, because the request they come from is gone when the
  // timer fires. The answer is the person's first one, under the title the player chose.
  server.after(untilAnswer, [&server, sender, person, title, text = saying->answers[0]] {
    // Player and room are looked up only now, as both may have changed in the five seconds.
    if (const auto player = server.accounts.find(sender); player && hasRoom(*player, person->id()))
      put(server, *player, *person->account, title, text);
  });
}

// The first check that fails decides the result. A letter to one of the world's people is not
// stored anywhere; it can only bring an answer.
Result deliver(Session& session, const Player& sender, const RequestMailAction& letter) {
  if (letter.name.empty() && letter.msg.empty()) return Result::Both_Title_Msg_Empty;
  if (!fits(letter.name, longestTitle)) return Result::Title_Exceed_Max;
  if (!fits(letter.msg, longestText)) return Result::Msg_Exceed_MAX;
  Server& server = session.server;
  const auto person = server.world.personNamed(letter.targetName);
  auto target = server.accounts.named(letter.targetName, sender.id());
  // Players could once call themselves like one of the people. Only their friends mean them.
  if (person && target && !isFriend(*target, sender.id())) target = nullptr;
  if (target && accepts(server, *target, sender.id())) {
    // Thrown instead of returned, so the sender gets this text and handleLetters() sends no
    // result.
    if (!hasRoom(*target, sender.id())) throw Refusal{1, "This mailbox has no room for your letter."};
    put(server, *target, *sender.account, letter.name, letter.msg);
    return Result::Send_Success;
  }
  // A player who does not accept the letter looks to the sender just like one who does not exist.
  if (target) return Result::Fail_No_target_Recipient;
  // Tested before the people, so whoever shares a name with one of them is told that he wrote to
  // himself.
  if (isSameName(letter.targetName, sender.account->nickName)) return Result::Self_Mailing;
  if (!person) return Result::Fail_No_target_Recipient;
  writeToPerson(server, sender.id(), person, letter.name);
  return Result::Send_Success;
}

void discard(Session& session, Player& player, const std::vector<int64_t>& mails) {
  erase_if(player.mail, [&](const Ptr<MailBox>& mail) {
    // Without the first test a request could delete gifts that lie in the same list.
    return isLetter(*mail) && std::ranges::count(mails, mail->UID) > 0;
  });
  session.send(MailDataSync{.mailRemoveList = mails}, "CB_RemoveMail");
}

// The client hears of it as of a changed letter: a reply would pass for that to what it asked last.
void markRead(Session& session, const Player& player, const std::vector<int64_t>& mails) {
  MailDataSync changed;
  for (const int64_t uid : mails)
    if (const auto mail = find(player.mail, uid); mail && isLetter(*mail)) {
      // Letters have no field of their own for this and use the gift status. Unknown numbers and
      // gifts in the request are passed over.
      mail->giftStatus = static_cast<int32_t>(GiftRelatedStaticFunc::GiftBoxStatus::GiftBox_Taken);
      changed.newMailList.push_back(mail);
    }
  session.send(changed, "CB_AddMail");
}

}  // namespace

// The meaning of mailList depends on the action: letters to read or delete, or the permission bits
// as its first number.
void handleLetters(Session& session, Player& player, const RequestMailAction& request) {
  using Action = MailCommon::Action;
  Result result = Result::Send_Success;
  switch (static_cast<Action>(request.actionType)) {
    case Action::ReadMail:
      // Returns at once, since markRead() sends its own message and the result below would be a
      // second one.
      return markRead(session, player, request.mailList);
    case Action::MailSend:
      result = deliver(session, player, request);
      break;
    case Action::DeleteMail:
      discard(session, player, request.mailList);
      break;
    case Action::SetAllowCode:
      // An empty list opens the box to everybody. Otherwise the first number replaces the old bits
      // as a whole, and further ones are ignored.
      player.account->AllowMail = request.mailList.empty() ? MailCommon::AllowMailType_All
                                                           : static_cast<int32_t>(request.mailList[0]);
      session.sendAccount();
      break;
    default:
      throw Refusal{1, "Mail does not know this."};
  }
  session.send(MailDataSync{.result = result}, "CB_MailSend");
}

}  // namespace devserver
