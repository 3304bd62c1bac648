// What the client asks of the mail service. The answers do not say what they answer: `lastAction` tells.
#pragma once

#include "core/prelude.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/panels/Asking.h"

#include <string>
#include <vector>

class MailCommon {
 public:
  using Action = GiftRelatedStaticFunc::MailFunctionType;

  static constexpr size_t MAX_MAIL = 100;  // letters, as the screen says

  // Whose letters the player takes: bits of AccountData::AllowMail.
  enum AllowMailType : int32_t {
    AllowMailType_None = 0,
    AllowMailType_Friend = 1,
    AllowMailType_Guild = 2,
    AllowMailType_Normal = 4,  // anybody else's
    AllowMailType_All = -1
  };
  enum MailSendResult : int32_t {
    Send_Success,
    Fail_No_target_Recipient,
    Msg_Exceed_MAX,
    Title_Exceed_Max,
    Both_Title_Msg_Empty,
    Self_Mailing
  };

  static inline Action lastAction{};
  static inline Asking asking;  // for all but what is read, which the server does not answer

  static void SendMail(const std::string& title, const std::string& context, const std::string& target);
  static void DeleteMail(const List<MailBox>& mails);  // nothing for none
  static void ReadMail(const Ptr<MailBox>& mail);      // nothing for one that has been read
  static void SetAllowCode(int32_t code);

  static bool isRead(const MailBox& mail);
};
