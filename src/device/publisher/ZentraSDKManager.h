// The one face of all publishers and stores: logins, purchases, shares and reports of every edition go
// through it.
//
// This edition logs in with the device's own account and pays through the platform's store: see JPNOSDK. What
// only other editions do has no effect here.
#pragma once

#include "core/async/Singleton.h"
#include "device/publisher/records.h"

#include <functional>
#include <string>
#include <vector>

struct AccountData;

class ZentraSDKManager : public Singleton<ZentraSDKManager> {
 public:
  using Action = std::function<void()>;
  template <class T>
  using TakeList = std::function<void(const List<T>&)>;

  static constexpr const char* platform = "android";
  static inline Event<bool> onLogin;  // the publisher's own login has ended; whether it succeeded
  static inline Event<bool> onPurchaseSuccess;
  static inline Event<> onUserForgotten;
  Ptr<TMLoginReply> savedTMreply;  // the last login of each publisher
  Ptr<KOVALoginReply> savedKOVAreply;

  void Init();  // keeps the login of the first account for the next run

  // The title shows who has played last. Until the next login nobody has, once the device's own account is
  // another one.
  static void forgetUser();

  // Logging in. `noSdkHandle` is for editions without a login of their own.
  void Login(const Action& noSdkHandle);
  void reLogin(const Action& noSdkHandle) { noSdkHandle(); }
  void ChangeAcc(const Action& /*noSdkHandle*/) {}
  void InternalLogin();  // once the connection stands
  void afterLoginInit() {}
  std::string getInviteCode() const { return {}; }
  std::string getInvitedServer() const { return {}; }

  // Buying.
  void GetInventory(const std::vector<std::string>& productIDs);
  void BuyItem(const std::string& roleID, const std::string& serverID, const std::string& itemID,
               const std::string& prodesc, const std::string& pOrderMoney, const std::string& playerID,
               const std::vector<std::string>& ipaIds);

  // Reports.
  void UserCreateReport(const std::string& nickname);
  void TutorialCompletedReport();
  void PurchaseReport(const std::string& productId, const std::string& purchasePrice,
                      const std::string& purchaseCurrency);
  void LogoutReport() {}
  void SetLevelReport(const std::string& /*nickname*/, int32_t /*level*/) {}
  void ChangeServer(int32_t /*serverID*/) {}
  void LoginReport(bool /*isFirstEnter*/) {}
  void QuestUpdateReport(const std::string& /*taskId*/, const std::string& /*taskName*/,
                         const std::string& /*taskType*/, int32_t /*taskStatus*/) {}
  void GoldUpdateReport(const std::string& /*approach*/, const std::string& /*goldType*/, int32_t /*amount*/,
                        int32_t /*currentAmount*/) {}

  // Sharing.
  void FacebookShare(const std::string& /*imageURL*/, const std::string& /*content*/,
                     const std::string& /*contentURL*/, const std::string& /*title*/) {}
  void iMessageShare(const std::string& /*imageURL*/, const std::string& /*content*/) {}
  void LineShare(const std::string& /*content*/) {}

  // What comes back as text; see EditionReplies. False: the login or purchase has failed.
  bool HandleTMLoginReply(const std::string& param);
  bool HandleKOVALoginReply(const std::string& param);
  void SetLastLoginInfo(Ptr<TMLoginReply> reply) { savedTMreply = std::move(reply); }
  void SetLastLoginInfoKOVA(Ptr<KOVALoginReply> reply) { savedKOVAreply = std::move(reply); }
  bool HandleTMPurchaseReply(const std::string& param) { return param == "1"; }
  bool HandleKOVAPurchaseReply(const std::string& param) { return param == "1"; }
  bool HandleJPPurchaseReply(const std::string& param) { return param == "1"; }
  void HandlePurchaseReply(bool TF) { onPurchaseSuccess(TF); }
  void HandleTMGetInventoryReply(const std::string& param, const TakeList<TMInventory>& onSuccess);
  void HandleKOVAGetInventoryReply(const std::string& param, const TakeList<KOVAInventory>& onSuccess);
  void HandleJPGetInventoryReply(const std::string& param, const TakeList<JPInventory>& onSuccess);
  void HandleTMFacebookShareReply(const std::string& /*param*/) {}
  void HandleTMLineShareReply(const std::string& /*param*/) {}
  void HandleTMiMessageShareReply(const std::string& /*param*/) {}

 private:
  void onAcctUpdateJP();
  void onQuestProgress(int32_t quest, int32_t type, int32_t status);

  bool hasLogin = false;  // of this run
};
