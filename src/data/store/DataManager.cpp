#include "data/store/DataManager.h"

#include "core/Common.h"
#include "core/async/GroupedLinkCallbackTrigger.h"
#include "data/persist/SaveDataManager.h"
#include "net/NetworkManager.h"
#include "wire/player/account.h"

namespace {

[[maybe_unused]] const auto account =
    RequestBuilders::accountUID = [] { return DataManager::instance()->accountData()->UID; };
[[maybe_unused]] const auto time =
    RequestBuilders::masterDataTime = [] { return DataManager::instance()->lastUpdateTime(); };

}  // namespace

Ref<DataManager> DataManager::_instance;

DataManager::DataManager()
    : serverVersion(Common::buildVersion),
      onDsReadyLCB(Shared<GroupedLinkCallbackTrigger>::make()),
      onDsPatchedReadyLCB(Shared<GroupedLinkCallbackTrigger>::make()) {}

DataManager::~DataManager() = default;

Ref<DataManager> DataManager::instance() {
  if (!_instance) Object::make("DataManager")->add<DataManager>();
  return _instance;
}

void DataManager::onCreated() {
  if (_instance) {
    object().destroy();
    return;
  }
  _instance = this;
  object().surviveSceneChange();
}

void DataManager::onFirstActive() {
  LoadLocalData();
  if (!accountData()) LoadAccountData();  // the server may have been faster
}

void DataManager::onDestroyed() {
  if (_instance == this) _instance = nullptr;
}

void DataManager::LoadData() {
  LoadLocalData();
  LoadAccountData();
}

void DataManager::UpdateServerTime(Ptr<LoginResponse> response) { SetServerTime(response->server_time); }

LCB DataManager::LoadStuffData() {
  loadBegins();
  return SaveDataManager::instance()->StuffLoad(_stuffData)->SafeSetCB(this, [this](std::any loaded) {
    loadEnds();
    onDsReadyLCB->Trigger(loaded);
    return LinkCallBack::DirectExec(loaded);
  });
}

void DataManager::SaveStuffData() {
  if (_stuffData) SaveDataManager::instance()->StuffSave(_stuffData);
}

LCB DataManager::ResetStuffData() {
  SaveDataManager::instance()->StuffRemove();
  return LoadStuffData();
}

LCB DataManager::PatchData() { return PatchStuffData(); }

LCB DataManager::PatchStuffData() {
  NetworkManager::RequestData(lastUpdateTime());
  NetworkManager::requestDataReplyEvent.add(this, &DataManager::OnRequestDataReply);
  DSUpdatedCnt = 0;
  onDsPatchedReadyLCB = GroupedLinkCallbackTrigger::refreshIfTriggered(onDsPatchedReadyLCB);
  LCB patched = LCB::make();
  onDsPatchedReadyLCB->AddCB(patched, true);
  return patched;
}

void DataManager::OnRequestDataReply(int64_t code) {
  NetworkManager::requestDataReplyEvent.remove(this, &DataManager::OnRequestDataReply);
  dataPatched = true;
  dsDataCompletedEvent(code);
  onDsPatchedReadyLCB->Trigger(DSUpdatedCnt);
}

void DataManager::RequestMyAssets() {
  NetworkManager::syncFinishedEvent.add(this, &DataManager::OnDataSyncFinished);
  NetworkManager::RequestAsset();
}

void DataManager::OnDataSyncFinished(int64_t code) {
  NetworkManager::syncFinishedEvent.remove(this, &DataManager::OnDataSyncFinished);
  intanceCompletedEvent(code);
  if (code == 0) NotifyDataPrepareCompleted();
}
