/*
 * Builds the requests to the mail service and sends them. Each one passes through request, which
 * notes its action in lastAction, where MailPanel::onReply looks to choose its message.
 */
#include "social/mail/MailCommon.h"

#include "net/NetClient.h"
#include "wire/player/mail.h"

namespace {

Ptr<RequestMailAction> request(MailCommon::Action action, RequestMailAction fields) {
  MailCommon::lastAction = action;
  // Overwrites whatever the caller put there, so callers fill in only the other fields.
  fields.actionType = static_cast<int32_t>(action);
  return make<RequestMailAction>(std::move(fields));
}

}  // namespace

void MailCommon::SendMail(const std::string& title, const std::string& context, const std::string& target) {
  asking.send(request(Action::MailSend, {.name = title, .msg = context, .targetName = target}));
}

void MailCommon::DeleteMail(const List<MailBox>& mails) {
  if (mails.empty()) return;
  RequestMailAction chosen;
  for (const Ptr<MailBox>& mail : mails) chosen.mailList.push_back(mail->UID);
  asking.send(request(Action::DeleteMail, std::move(chosen)));
}

void MailCommon::ReadMail(const Ptr<MailBox>& mail) {
  if (mail && !isRead(*mail))
    NetClient::instance()->SendMsg(request(Action::ReadMail, {.mailList = {mail->UID}}));
}

void MailCommon::SetAllowCode(int32_t code) {
  // The code travels in mailList, which otherwise holds UIDs of letters; MailPanel sends 3 or -1.
  asking.send(request(Action::SetAllowCode, {.mailList = {code}}));
}

bool MailCommon::isRead(const MailBox& mail) {
  return mail.giftStatus == static_cast<int32_t>(GiftRelatedStaticFunc::GiftBoxStatus::GiftBox_Taken);
}
