// The bridge to another platform, which only leaves a line in the log, and that platform's request to log in.
#pragma once

#include "core/Common.h"
#include "core/Debug.h"
#include "net/NetworkManager.h"
#include "wire/player/session.h"

#include <string>

// Stands in for a publisher's bridge: its calls write their name to the log and return, without a
// reply or an event. A caller that waits for a login, a product list or a purchase result gets
// none from here. The separate KOVASDKManager does reach the server, with a uid and token that its
// caller must already have.
class KOVASDKPlugin {
 public:
  static inline std::string gameID;

  static void Setup() { note("Setup"); }
  static void Login() { note("Login"); }
  static void ChangeAcc() { note("ChangeAcc"); }
  static void Logout() { note("Logout"); }
  static void GetInventory() { note("GetInventory"); }
  static void BuyItem(const std::string& /*itemID*/) { note("BuyItem"); }
  // Like the other operations with parameters, it takes them only to keep the signature; none of
  // their values reach the log.
  static void FacebookShare(const std::string& /*imageURL*/, const std::string& /*content*/,
                            const std::string& /*contentURL*/, const std::string& /*title*/) {
    note("FacebookShare");
  }
  static void ChangeServer(int32_t /*serverID*/) { note("ChangeServer"); }
  static void LevelUpReport(int32_t /*level*/) { note("LevelUpReport"); }
  static void LoginReport(bool /*isFirstEnter*/) { note("LoginReport"); }
  static void UserCreateReport(const std::string& /*nickname*/) { note("UserCreateReport"); }
  static void GoldUpdateReport(const std::string& /*approach*/, const std::string& /*goldType*/,
                               int32_t /*amount*/, int32_t /*currentAmount*/) {
    note("GoldUpdateReport");
  }
  static void QuestUpdateReport(const std::string& /*taskId*/, const std::string& /*taskName*/,
                                const std::string& /*taskType*/, int32_t /*taskStatus*/) {
    note("QuestUpdateReport");
  }

 private:
  // Puts the class name before each operation, so the lines can be told from those of the other
  // bridges.
  static void note(const char* operation) { Debug::Log("KOVASDKPlugin ", operation); }
};

// Turns a publisher's uid and token into a login request to the game's own server.
class KOVASDKManager {
 public:
  static void RequestKOVALogin(const std::string& uid, const std::string& token,
                               const std::string& userFrom) {
    const auto network = NetworkManager::instance();
    // Comes before the request is added, in the same order as in the login of JPNOSDK.
    network->preLoginAction();
    // Uid and token go out as given: unlike the login of JPNOSDK, nothing is read from the stored
    // credentials and no name is made up.
    network->addRequest(make<RequestKOVASDKLogin>({.token = token,
                                                   .userFrom = userFrom,
                                                   .uid = uid,
                                                   .platform = "AN",
                                                   .version_num = Common::buildVersion}));
  }
};
