#include "data/store/MasterDataStore.h"

#include "wire/master/DSStuff.h"
#include "wire/master/stories.h"

Event<> MasterDataStore::updateAssetBundleEvent, MasterDataStore::StoryDataUpdateEvent;

int64_t MasterDataStore::lastUpdateTime() const { return _stuffData ? _stuffData->updateTime : 0; }

void MasterDataStore::UpdateStuffData(Ptr<DSStuff> newData) {
  _stuffData = newData;
  updateAssetBundleEvent();
  DSUpdatedCnt = 1;
}

void MasterDataStore::UpdateStoryData(Ptr<StoryDS>) { StoryDataUpdateEvent(); }

int64_t MasterDataStore::getGvarIntDef(std::string_view key, int64_t def) const {
  auto variable = gvar(key);
  return variable ? variable->value : def;
}

Text MasterDataStore::getGvarStringDef(std::string_view key, const Text& def) const {
  auto variable = gvar(key);
  return variable ? variable->valueString : def;
}

Ptr<GVariable> MasterDataStore::gvar(std::string_view key) const {
  if (!dataPatched) return nullptr;
  return GetGVariablewDSList().first([&](const GVariable& row) { return row.varType == key; });
}
