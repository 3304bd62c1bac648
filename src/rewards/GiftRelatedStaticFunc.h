// The kinds of rewards, and which gifts wait in the mail.
//
// A reward is a kind, an id within it and a count; a mail carries lists of the three as texts.
#pragma once

#include "core/prelude.h"

#include <string_view>

struct MailBox;

namespace ChargeShopCommon {
enum class ChargeShopExpandType : int32_t;
}

class GiftRelatedStaticFunc {
 public:
  enum GiftType : int32_t {
    None,
    Robot_Part,
    Pilot,
    Weapon,
    StackItem,
    Cash,
    FreeMoney,
    ResourceC,
    ResourceS,
    FriendPoint,
    ExpandPart,
    ExpandPilot,
    Gacha,
    GameContinue,
    APFullRecovery,
    PvPAPFullRecovery,
    BPFullRecovery,
    PaidMoney,
    PVP_POINT = 23
  };

  enum class MailType : int32_t { None, Text_Msg_Mail, GiftBox_Mail, TimeLimitedGiftBox_Mail };
  enum class GiftBoxStatus : int32_t { GiftBox_Not_Yet_Opened, GiftBox_Taken };
  enum class MailFunctionType : int32_t { None, MailSend, DeleteMail, GetGiftBox, ReadMail, SetAllowCode };
  enum class GiftBoxGetResult : int32_t {
    Success_GiftGet,
    Not_Gift,
    Bag_Full,
    Invalid_Index,
    Exceed_Max_Gift_Taken,
    Invalid_Type,
    Expired,
    AssestNotLoaded,
    Bag_Full_Part
  };

  // The gifts that a tab of the gift box lists: "AllButtonTab", "NoTimeLimitButtonTab", "TimeLimitButtonTab".
  static List<MailBox> getGiftBoxList(std::string_view nowPage);
  // The bag that is first too small for these gifts, of those that may be full; without any of the three
  // flags all count.
  static ChargeShopCommon::ChargeShopExpandType getFirstFullType(const List<MailBox>& listofMail,
                                                                 bool pilotFullable, bool robotFullable,
                                                                 bool weaponFullable);
};
