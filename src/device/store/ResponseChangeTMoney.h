// Hears from the server why the player's diamonds have changed, and reports it to the publisher.
#pragma once

#include "core/async/Singleton.h"
#include "wire/record.h"

struct LogTMoney {
  int64_t UID{}, acctID{};
  int64_t orginalTPaidMoney{}, remainTPaidMoney{};  // before and after
  int64_t orginalTFreeMoney{}, remainTFreeMoney{};
  int64_t orginalTotalMoney{}, remainTotalMoney{};
  int32_t paidMoneyNetChange{}, freeMoneyNetChange{}, totalMoneyNetChange{};
  int32_t action{};      // an Approach
  int64_t shopID{};      // the shop row behind it, if there is one
  int64_t srcGiftBox{};  // likewise the gift
  int64_t create_time{};

  std::string ToString() const;  // a line for each field
};
RECORD(LogTMoney, UID, acctID, orginalTPaidMoney, remainTPaidMoney, orginalTFreeMoney, remainTFreeMoney,
       orginalTotalMoney, remainTotalMoney, paidMoneyNetChange, freeMoneyNetChange, totalMoneyNetChange,
       action, shopID, srcGiftBox, create_time)

class ResponseChangeTMoney : public Singleton<ResponseChangeTMoney> {
 public:
  enum Approach : int32_t {
    None,
    Purchase,
    TakenFromGiftBox,
    createParts,
    enhanceParts,
    GainFromChargeshopPurchase,
    GetFromExpedition
  };
  void wa();                                  // begins to listen
  static std::string nameOf(int32_t action);  // its number when it has none

 private:
  void handle(const std::string& json);
};
