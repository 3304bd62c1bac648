/*
 * Ties the store to the network and to its own life cycle. Request builders ask it for the account
 * and the time stamp, activation fills it from the device, and a request for assets listens until
 * the sync ends and then passes the code on.
 */
#include "data/store/DataManager.h"

#include "core/Common.h"
#include "data/persist/LocalUserData.h"
#include "net/NetworkManager.h"
#include "wire/player/account.h"

namespace {

// The lambda looks the store up at each call, so after a logout it asks the new one.
[[maybe_unused]] const auto account =
    RequestBuilders::accountUID = [] { return DataManager::instance()->accountData()->UID; };
[[maybe_unused]] const auto time =
    RequestBuilders::masterDataTime = [] { return DataManager::instance()->lastUpdateTime(); };

}  // namespace

DataManager::DataManager() : serverVersion(Common::buildVersion) {
  NetworkManager::PreLoginEvent.add(this, [this] { dropAssetsRequest(); });
}

DataManager::~DataManager() = default;

Ref<DataManager> DataManager::instance() { return obtain(); }

void DataManager::onFirstActive() {
  LoadLocalData();
  if (!accountData()) LoadAccountData();  // the server may have been faster
  if (LocalUserData::loaded) LocalUserData::loaded();
}

void DataManager::onDestroyed() {
  // Must come first: the delayed save is tied to this store's life.
  saveWhatIsDue();
  Registered::onDestroyed();
}

void DataManager::LoadData() {
  LoadLocalData();
  LoadAccountData();
}

void DataManager::UpdateServerTime(Ptr<LoginResponse> response) { SetServerTime(response->server_time); }

void DataManager::RequestMyAssets() {
  dropAssetsRequest();
  NetworkManager::syncFinishedEvent.add(this, &DataManager::OnDataSyncFinished);
  NetworkManager::RequestAsset();
}

bool DataManager::dropAssetsRequest() {
  auto& finished = NetworkManager::syncFinishedEvent;
  const bool wasUnderWay = finished.contains(this, &DataManager::OnDataSyncFinished);
  finished.removeAll(this);
  return wasUnderWay;
}

void DataManager::OnDataSyncFinished(int64_t code) {
  // Unsubscribes before the events, so that a subscriber may start another request without losing
  // its handler.
  dropAssetsRequest();
  intanceCompletedEvent(code);
  if (code == 0) NotifyDataPrepareCompleted();
}
