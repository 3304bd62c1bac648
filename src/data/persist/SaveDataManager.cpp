/*
 * Hands each call on to one of four save works, one for each kind of record, and keeps no other
 * state of its own. On registration it also has unfinished files removed from the data, config and
 * shared folders.
 */
#include "data/persist/SaveDataManager.h"

#include "data/persist/AccountSaveWork.h"
#include "data/persist/AssetLinkSaveWork.h"
#include "data/persist/LocalSaveWork.h"
#include "data/persist/StuffSaveWork.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"

SaveDataManager::SaveDataManager()
    : _stuffSaveWork(std::make_unique<StuffSaveWork>()),
      _localSaveWork(std::make_unique<LocalSaveWork>()),
      _accountSaveWork(std::make_unique<AccountSaveWork>()),
      _assetLinkSaveWork(std::make_unique<AssetLinkSaveWork>()) {}

// Defined here and not in the header, which only declares the works' classes: `unique_ptr` needs
// the full types to destroy them.
SaveDataManager::~SaveDataManager() = default;

Ref<SaveDataManager> SaveDataManager::instance() { return obtain(); }

// Nobody else looks after what earlier runs have left behind.
void SaveDataManager::onRegistered() {
  for (const std::string& folder : {engine::dataFolder(), engine::configFolder(), engine::sharedFolder()})
    engine::removeUnfinished(folder);
}

void SaveDataManager::StuffCalcDiff(const Ptr<DSStuff>& saveData) { _stuffSaveWork->calcCompare(saveData); }
// `changed` holds views, so the caller must keep the names alive at least for the length of the
// call.
void SaveDataManager::StuffSave(const Ptr<DSStuff>& saveData, const std::set<std::string_view>& changed) {
  _stuffSaveWork->Save(saveData, changed);
}
bool SaveDataManager::StuffIsSaving() const { return _stuffSaveWork->isSaving(); }
bool SaveDataManager::StuffIsSaved(std::string_view table) const { return _stuffSaveWork->isSaved(table); }
LCB SaveDataManager::StuffLoad(Ptr<DSStuff>& ds) { return _stuffSaveWork->Load(ds); }
void SaveDataManager::StuffRemove() { _stuffSaveWork->Remove(); }

// Unlike the master data, which is passed on as a pointer, this record is dereferenced at once, so
// it must not be null. The same holds for the two saves below.
void SaveDataManager::AccountSave(const Ptr<AccountData>& saveData) { _accountSaveWork->Save(*saveData); }
Ptr<AccountData> SaveDataManager::AccountLoad() { return _accountSaveWork->Load(); }
void SaveDataManager::AccountRemove() { _accountSaveWork->Remove(); }

void SaveDataManager::LocalSave(const Ptr<LocalUserData>& saveData) { _localSaveWork->Save(*saveData); }
Ptr<LocalUserData> SaveDataManager::LocalLoad() { return _localSaveWork->Load(); }
void SaveDataManager::LocalRemove() { _localSaveWork->Remove(); }

void SaveDataManager::AssetLinkSave(const Ptr<AssetLinkData>& saveData) {
  _assetLinkSaveWork->Save(*saveData);
}
Ptr<AssetLinkData> SaveDataManager::AssetLinkLoad() { return _assetLinkSaveWork->Load(); }
void SaveDataManager::AssetLinkRemove() { _assetLinkSaveWork->Remove(); }
