// Mail, the gift box, and bundles of rewards.
#pragma once

#include "wire/record.h"

// A mail or a gift. Its gifts stand in three texts in the same order, separated by commas.
struct MailBox {
  int64_t UID{};       // mail id; key of the mail box
  int64_t ownerID{};   // the receiving account
  int64_t senderID{};  // the sending account
  Text senderName{};   // the sender's name
  int32_t mailType{};  // text 1, gift 2, gift with a time limit 3
  Text title{};
  Text msg{};
  Text giftType{};       // gift types, decimal numbers separated by commas
  Text giftID{};         // gift ids, same form and order
  Text giftCount{};      // gift counts, same form and order
  int64_t createTime{};  // server time of sending; the mail list shows the newest first
  int32_t giftStatus{};  // 1 once taken or read
  int32_t ExpireTime{};  // server time until which a gift with a time limit can be opened
};
RECORD(MailBox, UID, ownerID, senderID, senderName, mailType, title, msg, giftType, giftID, giftCount,
       createTime, giftStatus, ExpireTime)

// Rewards of one kind: ids and counts in the same order.
struct GiftData {
  int32_t giftType{};                    // a GiftRelatedStaticFunc::GiftType
  std::vector<int64_t> giftIDList{};     // ids of the gifts, one per gift
  std::vector<int64_t> giftCountList{};  // counts, parallel to giftIDList
};
RECORD(GiftData, giftType, giftIDList, giftCountList)

// Every reply and push about mail.
struct MailDataSync {
  int32_t result{};                       // result code of the answered request; 0 is success
  std::vector<int64_t> mailRemoveList{};  // ids of mails to remove
  List<MailBox> newMailList{};            // mails added or changed
  List<GiftData> giftList{};              // gifts received
};
RECORD(MailDataSync, result, mailRemoveList, newMailList, giftList)

// Every request about mail; an action fills only the fields it needs.
struct RequestMailAction {
  int32_t actionType{};
  std::vector<int64_t> mailList{};
  Text name{};
  Text msg{};
  Text targetName{};
};
RECORD(RequestMailAction, actionType, mailList, name, msg, targetName)
