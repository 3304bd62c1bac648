/*
 * Logs in with the login kept on the device, or with a newly made name if there is none, and
 * passes purchases to the store and milestones to AdjustManager. Login() only announces success;
 * the request to the server is made by RequestJPLoginFunc().
 */
#include "device/publisher/JPNOSDK.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/ConfigData.h"
#include "data/persist/Credentials.h"
#include "device/publisher/AdjustManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "device/store/JPNOSDKPurchasing.h"
#include "engine/math/Random.h"
#include "engine/system/Preferences.h"
#include "engine/system/device.h"
#include "net/NetworkManager.h"
#include "wire/player/session.h"

namespace {

// For a device without an account: its own id, and letters that tell its accounts apart.
std::string newLoginName() {
  // At most 39 characters of the id and 6 random letters, so a name has no more than 45.
  std::string name = engine::deviceId().substr(0, 39);
  for (int i = 0; i < 6; ++i) name += static_cast<char>('a' + engine::Random::presentation().range(0, 26));
  return name;
}

}  // namespace

void JPNOSDK::note(const std::string& operation) { Debug::Log("JPNOSDK ", operation); }

void JPNOSDK::Login() {
  note("Login");
  // There is no publisher to wait for, so listeners hear of success before this call returns.
  ZentraSDKManager::onLogin(true);
}

void JPNOSDK::RequestJPLoginFunc(const std::string& userFrom) {
  const auto network = NetworkManager::instance();
  network->preLoginAction();
  const Credentials stored = Credentials::load();
  // A new name is not stored here. ZentraSDKManager keeps it together with the password once the
  // account has arrived.
  network->addRequest(
      make<RequestJPLogin>({.password = stored.password,
                            .userFrom = userFrom,
                            .loginName = stored.loginName.empty() ? newLoginName() : stored.loginName,
                            .platform = "AN",
                            .version_num = Common::buildVersion}));
}

void JPNOSDK::GetInventory(const std::vector<std::string>& productIDs) {
  note("GetInventory");
  JPNOSDKPurchasing::Instance()->Init(productIDs);
}

void JPNOSDK::BuyItem(const std::string& itemID) {
  note("BuyItem " + itemID);
  JPNOSDKPurchasing::Instance()->BuyProduct(itemID);
}

void JPNOSDK::UserCreateReport(const std::string&) {
  note("UserCreateReport");
  AdjustManager::EventTrack("DecideName");
}

void JPNOSDK::TutorialCompletedReport() {
  note("TutorialCompletedReport");
  AdjustManager::EventTrack("TutorialClear");
}

void JPNOSDK::PurchaseReport(const std::string& productId, const std::string& purchasePrice,
                             const std::string& purchaseCurrency) {
  note("PurchaseReport");
  engine::Preferences& preferences = engine::preferences();
  // The pass does not count as a first purchase and leaves the mark unset, so a later product can
  // still be the first. For "gems1" the events are "FirstPurchase", "gems1_First" and then the
  // purchase itself.
  if (preferences.getInt("JPFirstPurchase") < 1 &&
      productId != ConfigData::Instance()->Get("[PASS_PRODUCT]")) {
    AdjustManager::EventTrack("FirstPurchase");
    AdjustManager::EventTrack(productId + "_First");
    preferences.setInt("JPFirstPurchase", 1);
  }
  // Sent for every purchase, the first one and the pass included.
  AdjustManager::PurchaseEventTrack(productId, purchasePrice, purchaseCurrency);
}
