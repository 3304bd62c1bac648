#include "data/store/DataManager.h"

#include "core/Common.h"
#include "data/persist/LocalUserData.h"
#include "net/NetworkManager.h"
#include "wire/player/account.h"

namespace {

[[maybe_unused]] const auto account =
    RequestBuilders::accountUID = [] { return DataManager::instance()->accountData()->UID; };
[[maybe_unused]] const auto time =
    RequestBuilders::masterDataTime = [] { return DataManager::instance()->lastUpdateTime(); };

}  // namespace

DataManager::DataManager() : serverVersion(Common::buildVersion) {}

DataManager::~DataManager() = default;

Ref<DataManager> DataManager::instance() { return obtain(); }

void DataManager::onFirstActive() {
  LoadLocalData();
  if (!accountData()) LoadAccountData();  // the server may have been faster
  if (LocalUserData::loaded) LocalUserData::loaded();
}

void DataManager::onDestroyed() {
  saveWhatIsDue();
  Registered::onDestroyed();
}

void DataManager::LoadData() {
  LoadLocalData();
  LoadAccountData();
}

void DataManager::UpdateServerTime(Ptr<LoginResponse> response) { SetServerTime(response->server_time); }

void DataManager::RequestMyAssets() {
  NetworkManager::syncFinishedEvent.add(this, &DataManager::OnDataSyncFinished);
  NetworkManager::RequestAsset();
}

void DataManager::OnDataSyncFinished(int64_t code) {
  NetworkManager::syncFinishedEvent.remove(this, &DataManager::OnDataSyncFinished);
  intanceCompletedEvent(code);
  if (code == 0) NotifyDataPrepareCompleted();
}
