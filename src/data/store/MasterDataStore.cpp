#include "data/store/MasterDataStore.h"

#include "data/persist/SaveDataManager.h"
#include "data/store/masterDataMerge.h"
#include "wire/master/DSStuff.h"
#include "wire/master/stories.h"

int64_t MasterDataStore::lastUpdateTime() const { return _stuffData ? _stuffData->updateTime : 0; }

void MasterDataStore::loadBegins() {
  ++loads;
  isWhole = false;
}

void MasterDataStore::loadEnds() {
  if (--loads > 0) return;
  isWhole = true;
  for (const auto& newData : std::exchange(waiting, {})) UpdateStuffData(newData);
}

void MasterDataStore::UpdateStuffData(Ptr<DSStuff> newData) {
  if (loads > 0) return waiting.push_back(newData);
  isWhole = true;
  auto saves = SaveDataManager::instance();
  const bool isFirst = !_stuffData;
  masterData::Changes changes;
  if (isFirst) {
    _stuffData = newData;
    changes = masterData::allOf(*newData);
    newData->forceUpdatedList.clear();
  } else {
    saves->StuffCalcDiff(_stuffData);
    masterData::merge(*_stuffData, *newData, changes);
    _stuffData->forceUpdatedList = newData->forceUpdatedList;
  }
  const bool hasOtherBundles = isFirst || newData->assetBundleVersion != _stuffData->assetBundleVersion;
  if (!changes.empty()) {
    DSUpdatedCnt = 1;
    if (hasOtherBundles) changes.insert("assetBundleVersion");
    saves->StuffSave(_stuffData, changes);  // in a moment, and also if a subscriber fails now
  }
  if (!hasOtherBundles) return;
  updateAssetBundleEvent();
  _stuffData->assetBundleVersion = newData->assetBundleVersion;
}

void MasterDataStore::UpdateStoryData(Ptr<StoryDS> dsdata) {
  if (dsdata) {
    if (!_stuffData) _stuffData = make<DSStuff>();
    masterData::Changes changes;
    masterData::merge(*_stuffData, {.storyList = {dsdata}}, changes);
    if (isWhole) SaveDataManager::instance()->StuffSave(_stuffData, changes);
  }
  StoryDataUpdateEvent();
}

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
