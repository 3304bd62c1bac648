// Message records.
#pragma once

#include "wire/record.h"

struct MailBox {
  int64_t UID{};       // mail id; key of the mail box
  int64_t ownerID{};   // the receiving account
  int64_t senderID{};  // the sending account
  Text senderName{};   // the sender's name, shown on the mail row
  int32_t mailType{};
  Text title{};
  Text msg{};            // text
  Text giftType{};       // gift types, decimal numbers separated by ","
  Text giftID{};         // gift ids, same form and order
  Text giftCount{};      // gift counts, same form and order
  int64_t createTime{};  // server time of sending; the mail list shows the newest first
  int32_t giftStatus{};  // GiftBoxStatus: GiftBox_Not_Yet_Opened 0, GiftBox_Taken 1
  int32_t ExpireTime{};  // server time until which a time-limited gift mail
};
RECORD(MailBox, UID, ownerID, senderID, senderName, mailType, title, msg, giftType, giftID, giftCount,
       createTime, giftStatus, ExpireTime)

struct GiftData {
  int32_t giftType{};
  std::vector<int64_t> giftIDList{};     // ids of the gifts, one per gift
  std::vector<int64_t> giftCountList{};  // counts, parallel to giftIDList
};
RECORD(GiftData, giftType, giftIDList, giftCountList)

struct MailDataSync {
  int32_t result{};                       // result code of the answered request; 0 is success
  std::vector<int64_t> mailRemoveList{};  // ids of mails to remove
  List<MailBox> newMailList{};            // mails added or changed
  List<GiftData> giftList{};              // gifts received
};
RECORD(MailDataSync, result, mailRemoveList, newMailList, giftList)

struct RequestMailAction {
  int32_t actionType{};
  std::vector<int64_t> mailList{};
  Text name{};
  Text msg{};
  Text targetName{};
};
RECORD(RequestMailAction, actionType, mailList, name, msg, targetName)
