// The login and store of the edition without a publisher: the device has an account of its own, whose
// password the server makes up.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

class JPNOSDK {
 public:
  static void Login();
  static void RequestJPLoginFunc(const std::string& userFrom);  // on an open connection

  // The platform's store.
  static void GetInventory(const std::vector<std::string>& productIDs);
  static void BuyItem(const std::string& itemID);

  static void UserCreateReport(const std::string& nickname);
  static void TutorialCompletedReport();
  static void PurchaseReport(const std::string& productId, const std::string& purchasePrice,
                             const std::string& purchaseCurrency);

  // Nothing to be done in this edition.
  static void Setup() { note("Setup"); }
  static void ChangeAcc() { note("ChangeAcc"); }
  static void Logout() { note("Logout"); }
  static void FacebookShare(const std::string& /*imageURL*/, const std::string& /*content*/,
                            const std::string& /*contentURL*/, const std::string& /*title*/) {
    note("FacebookShare");
  }
  static void ChangeServer(int32_t /*serverID*/) { note("ChangeServer"); }
  static void LevelUpReport(int32_t /*level*/) { note("LevelUpReport"); }
  static void LoginReport(bool /*isFirstEnter*/) { note("LoginReport"); }
  static void GoldUpdateReport(const std::string& /*approach*/, const std::string& /*goldType*/,
                               int32_t /*amount*/, int32_t /*currentAmount*/) {
    note("GoldUpdateReport");
  }
  static void QuestUpdateReport(const std::string& /*taskId*/, const std::string& /*taskName*/,
                                const std::string& /*taskType*/, int32_t /*taskStatus*/) {
    note("QuestUpdateReport");
  }

 private:
  static void note(const std::string& operation);
};
