/*
 * Connects the game with JPNOSDK and keeps the device's login up to date. Init() subscribes to
 * account and quest changes; from then on the first account of a run may replace the stored
 * credentials, and each account updates the shown user id. Purchases and reports are passed
 * straight on, while replies arriving as text are parsed and either saved or given to a callback.
 */
#include "device/publisher/ZentraSDKManager.h"

#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/persist/Credentials.h"
#include "data/store/DataManager.h"
#include "device/publisher/JPNOSDK.h"
#include "engine/core/Engine.h"
#include "engine/fields/json.h"
#include "engine/system/Preferences.h"
#include "net/CJSONConvet.h"
#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"
#include "wire/master/quests.h"
#include "wire/player/account.h"

COMPONENT(ZentraSDKManager)

namespace {

// Shared by the three stores, whose lists differ only in their record type.
template <class T>
void readInventory(const std::string& param, const ZentraSDKManager::TakeList<T>& onSuccess) {
  List<T> products;
  try {
    engine::fromJson(param, products);
  } catch (const std::exception&) {
    // Text that cannot be read ends here: the callback is not called, not even with an empty list.
    // A list that is readable but empty does reach it.
    return;
  }
  Debug::Log("products: ", products.size());
  for (const Ptr<T>& product : products) Debug::Log(engine::toJson(*product));
  onSuccess(products);
}

}  // namespace

void ZentraSDKManager::Init() {
  DataManager::AccountDataUdatedEvent.add(this, &ZentraSDKManager::onAcctUpdateJP);
  NetworkManager::questProgressEvent.add(this, &ZentraSDKManager::onQuestProgress);
  engine::Engine& engine = engine::Engine::get();
  engine.quitting.add(&Credentials::storeAgain);
  engine.paused.add(this, [](bool isAway) {
    // A client in the background may be ended without the quitting event, so the credentials are
    // stored on leaving too.
    if (isAway) Credentials::storeAgain();
  });
}

void ZentraSDKManager::onQuestProgress(int32_t quest, int32_t type, int32_t status) {
  // A quest that is not in the table is passed over. In this edition the report itself has no
  // effect.
  if (const auto row = DataManager::instance()->GetQuestDataList().first(&QuestDSData::ID, quest))
    QuestUpdateReport(std::to_string(row->ID), row->Name, std::to_string(type), status);
}

// Name and password belong together: they are replaced when both are new, as after the first login.
static void keepLogin(const AccountData& account) {
  const Credentials stored = Credentials::load();
  // With "a" and "x" stored, an account "b" with "y" replaces them, but "a" with "y" does not. The
  // store is only tried when both differ, and the player sees the error only when it fails.
  if (stored.loginName != account.loginName && stored.password != account.password &&
      !Credentials{account.loginName, account.password}.store())
    ScreenManager::instance()->ShowError(Localize::Get("[InheritManagerMsgTitle0001]"),
                                         Localize::Get("[InheritManagerMsgContent0004]"));
}

// The login of a run is that of its first account. The id is that of whoever plays, since the title shows it.
void ZentraSDKManager::onAcctUpdateJP() {
  const Ptr<AccountData> account = DataManager::instance()->accountData();
  if (!account) return;
  Credentials::storeAgain();  // the player may have made room
  // The exchange lets only the first account since hasLogin was cleared reach keepLogin(); later
  // updates, also those of another account, leave the stored login alone.
  if (!std::exchange(hasLogin, true)) keepLogin(*account);
  const std::string user = std::to_string(account->UID);
  // Account updates come often, so the preferences are written only when the id has changed.
  if (engine::preferences().getText("UserID") == user) return;
  engine::preferences().setText("UserID", user);
  engine::preferences().save();
}

void ZentraSDKManager::forgetUser() {
  engine::preferences().remove("UserID");
  engine::preferences().save();
  // Raised after the id is removed and saved, so listeners already find nobody.
  onUserForgotten();
}

// The callback is not used: this edition has a login of its own, whose end is told by onLogin.
void ZentraSDKManager::Login(const Action&) { JPNOSDK::Login(); }

// Whoever begins anew gets another login, also in a run that has had one.
void ZentraSDKManager::InternalLogin() {
  // No stored name means that JPNOSDK will make up a new one. Clearing the flag lets the account
  // that follows be kept.
  if (Credentials::load().loginName.empty()) hasLogin = false;
  JPNOSDK::RequestJPLoginFunc(platform);
}

void ZentraSDKManager::GetInventory(const std::vector<std::string>& productIDs) {
  ScreenManager::instance()->ShowLoading(false, 0);
  JPNOSDK::GetInventory(productIDs);
}
// Only the item's id matters to the platform's store; the other arguments serve other editions.
void ZentraSDKManager::BuyItem(const std::string&, const std::string&, const std::string& itemID,
                               const std::string&, const std::string&, const std::string&,
                               const std::vector<std::string>&) {
  ScreenManager::instance()->ShowLoading(false, 0);
  JPNOSDK::BuyItem(itemID);
}

// The nickname is dropped, as the report needs only the event.
void ZentraSDKManager::UserCreateReport(const std::string&) { JPNOSDK::UserCreateReport(""); }
void ZentraSDKManager::TutorialCompletedReport() { JPNOSDK::TutorialCompletedReport(); }
void ZentraSDKManager::PurchaseReport(const std::string& productId, const std::string& purchasePrice,
                                      const std::string& purchaseCurrency) {
  JPNOSDK::PurchaseReport(productId, purchasePrice, purchaseCurrency);
}

bool ZentraSDKManager::HandleTMLoginReply(const std::string& param) {
  // An empty reply means failure and leaves the last saved login as it was.
  if (param.empty()) return false;
  SetLastLoginInfo(CJSONConvet::DeserializeObject<Ptr<TMLoginReply>>(param));
  return true;
}
bool ZentraSDKManager::HandleKOVALoginReply(const std::string& param) {
  if (param.empty()) return false;
  SetLastLoginInfoKOVA(CJSONConvet::DeserializeObject<Ptr<KOVALoginReply>>(param));
  return true;
}

void ZentraSDKManager::HandleTMGetInventoryReply(const std::string& param,
                                                 const TakeList<TMInventory>& onSuccess) {
  readInventory(param, onSuccess);
}
void ZentraSDKManager::HandleKOVAGetInventoryReply(const std::string& param,
                                                   const TakeList<KOVAInventory>& onSuccess) {
  readInventory(param, onSuccess);
}
void ZentraSDKManager::HandleJPGetInventoryReply(const std::string& param,
                                                 const TakeList<JPInventory>& onSuccess) {
  readInventory(param, onSuccess);
}
