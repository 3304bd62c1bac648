/*
 * Loads the design tables, merges the server's pushes into them and saves the result after a short
 * delay. `state` decides what becomes of a push: during a load it is queued, before one it is
 * merged and also kept for a replay, and it is saved only once the tables are whole. A push may
 * move the time stamp on only after PatchStuffData has asked for the missing changes. The answer
 * to a patch also waits for a load, so its latch fires after the queued merges.
 */
#include "data/store/MasterDataStore.h"

#include "core/async/GroupedLinkCallbackTrigger.h"
#include "core/async/HelpDelayer.h"
#include "data/persist/SaveDataManager.h"
#include "data/store/masterDataMerge.h"
#include "engine/core/log.h"
#include "net/NetworkManager.h"
#include "wire/master/DSStuff.h"
#include "wire/master/stories.h"

MasterDataStore::MasterDataStore()
    : onDsReadyLCB(Shared<GroupedLinkCallbackTrigger>::make()),
      onDsPatchedReadyLCB(Shared<GroupedLinkCallbackTrigger>::make()) {
  NetworkManager::PreLoginEvent.add(&life, [this] {
    // Changes may be missed between two connections, so the time stamp stands still until the next
    // patch request.
    if (state == State::followed) state = State::behind;
  });
}

MasterDataStore::~MasterDataStore() = default;

int64_t MasterDataStore::lastUpdateTime() const { return _stuffData ? _stuffData->updateTime : 0; }

// --- loading and saving ---

LCB MasterDataStore::LoadStuffData() {
  saveWhatIsDue();  // or the load would find old files beside new ones
  state = State::loading;
  const LCB loading = SaveDataManager::instance()->StuffLoad(_stuffData);
  return loading->SafeSetCB(&life, [this, container = _stuffData](std::any loaded) {
    if (container == _stuffData) {  // no other load has overtaken this one
      loadEnds();
      onDsReadyLCB->Trigger(loaded);
    }
    return LinkCallBack::DirectExec(loaded);
  });
}

void MasterDataStore::loadEnds() {
  // Must be set first, as both calls below would only queue again while loading. The pushes go
  // before the answer, so that DSUpdatedCnt already counts them when the latch fires.
  state = State::behind;
  for (const auto& newData : std::exchange(early, {}))
    engine::guarded("master data that came early", [&] { UpdateStuffData(newData); });
  if (const auto code = std::exchange(answer, std::nullopt))
    engine::guarded("the answer that waited for it", [&] { OnRequestDataReply(*code); });
}

void MasterDataStore::SaveStuffData() {
  if (isWhole()) saveSoon({});
}

LCB MasterDataStore::ResetStuffData() {
  // Forgets the pending save, or LoadStuffData would write the old tables back after their
  // removal.
  isSaveDue = false;
  unsaved.clear();
  SaveDataManager::instance()->StuffRemove();
  return LoadStuffData();
}

void MasterDataStore::saveSoon(const masterData::Changes& changes) {
  constexpr float saveDelay = 0.1f;
  // Names join a save that is already pending: changes at 0 and 0.05 end in the one due at 0.1.
  unsaved.insert(changes.begin(), changes.end());
  if (std::exchange(isSaveDue, true)) return;
  HelpDelayer::Instance()->SafeDelayDo(&life, saveDelay, [this] {
    if (!SaveDataManager::instance()->StuffIsSaving()) return saveWhatIsDue();
    // The flag is cleared first, since saveSoon starts no new delay while it is set.
    if (std::exchange(isSaveDue, false)) saveSoon({});  // the last save is still under way
  });
}

void MasterDataStore::saveWhatIsDue() {
  if (std::exchange(isSaveDue, false))
    SaveDataManager::instance()->StuffSave(_stuffData, std::exchange(unsaved, {}));
}

bool MasterDataStore::isSaved(std::string_view table) const {
  // A pending save makes each table count as unsaved, even one that did not change.
  return isWhole() && !isSaveDue && SaveDataManager::instance()->StuffIsSaved(table);
}

// --- the server's changes ---

LCB MasterDataStore::PatchData() { return PatchStuffData(); }

LCB MasterDataStore::PatchStuffData() {
  NetworkManager::RequestData(lastUpdateTime());
  if (state == State::behind) state = State::followed;
  // Leaves one handler however often a patch is requested, so an answer is handled once.
  NetworkManager::requestDataReplyEvent.removeAll(&life);
  NetworkManager::requestDataReplyEvent.add(&life, [this](int64_t code) { OnRequestDataReply(code); });
  DSUpdatedCnt = 0;
  onDsPatchedReadyLCB = GroupedLinkCallbackTrigger::refreshIfTriggered(onDsPatchedReadyLCB);
  LCB patched = LCB::make();
  onDsPatchedReadyLCB->AddCB(patched, true);
  return patched;
}

void MasterDataStore::OnRequestDataReply(int64_t code) {
  NetworkManager::requestDataReplyEvent.removeAll(&life);
  if (state == State::loading) {
    answer = code;
    return;
  }
  // Set whatever the code is, and before the event, so that its subscribers already read the
  // server's variables.
  dataPatched = true;
  dsDataCompletedEvent(code);
  onDsPatchedReadyLCB->Trigger(DSUpdatedCnt);
}

void MasterDataStore::UpdateStuffData(Ptr<DSStuff> newData) {
  // A copy, because the first merge adopts `newData` itself as the container and later merges
  // alter it.
  if (!isWhole()) early.push_back(make<DSStuff>(*newData));
  if (state == State::loading) return;
  // Compared before the merge, which may make `newData` the held container; the versions would
  // then be equal.
  const bool hasOtherBundles = !_stuffData || newData->assetBundleVersion != _stuffData->assetBundleVersion;
  masterData::Changes changes = merge(newData);
  if (!changes.empty()) {
    DSUpdatedCnt = 1;
    if (hasOtherBundles) changes.insert("assetBundleVersion");
    if (isWhole()) saveSoon(changes);  // also if a subscriber fails now
  }
  if (!hasOtherBundles) return;
  updateAssetBundleEvent();
  _stuffData->assetBundleVersion = newData->assetBundleVersion;
}

masterData::Changes MasterDataStore::merge(const Ptr<DSStuff>& newData) {
  const int64_t heldUpTo = lastUpdateTime();
  masterData::Changes changes;
  if (!_stuffData) {
    _stuffData = newData;
    changes = masterData::allOf(*newData);
    newData->forceUpdatedList.clear();
  } else {
    SaveDataManager::instance()->StuffCalcDiff(_stuffData);
    masterData::merge(*_stuffData, *newData, changes);
    _stuffData->forceUpdatedList = newData->forceUpdatedList;
  }
  // Tables held up to 500 may get a push stamped 900. Unless the state is `followed`, the stamp
  // goes back to 500, and the next request still asks for the changes in between.
  if (state != State::followed) _stuffData->updateTime = heldUpTo;
  return changes;
}

void MasterDataStore::UpdateStoryData(Ptr<StoryDS> dsdata) {
  if (dsdata) {
    // Lets a script be read before any load. DSUpdatedCnt is left alone, so a story does not count
    // as a patch's change.
    if (!_stuffData) _stuffData = make<DSStuff>();
    masterData::Changes changes;
    masterData::merge(*_stuffData, {.storyList = {dsdata}}, changes);
    if (isWhole()) saveSoon(changes);
  }
  StoryDataUpdateEvent();
}

// --- game variables ---

int64_t MasterDataStore::getGvarIntDef(std::string_view key, int64_t def) const {
  auto variable = gvar(key);
  return variable ? variable->value : def;
}

Text MasterDataStore::getGvarStringDef(std::string_view key, const Text& def) const {
  auto variable = gvar(key);
  return variable ? variable->valueString : def;
}

Ptr<GVariable> MasterDataStore::gvar(std::string_view key) const {
  // Tables loaded from the device may already hold the key, yet the caller gets its default until
  // an answer has come.
  if (!dataPatched) return nullptr;
  return GetGVariablewDSList().first([&](const GVariable& row) { return row.varType == key; });
}
