// The one entry to the client's whole-record saves. It is made when first asked for and lives for the whole
// run.
//
// A save that fails is logged and leaves the former file in place. Loading gives null for what is missing or
// damaged; the next save replaces it.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Registered.h"

#include <memory>
#include <set>

struct AccountData;
struct AssetLinkData;
struct DSStuff;
struct LocalUserData;
class AccountSaveWork;
class AssetLinkSaveWork;
class LocalSaveWork;
class StuffSaveWork;

class SaveDataManager final : public Registered<SaveDataManager> {
 public:
  static Ref<SaveDataManager> instance();

  SaveDataManager();
  ~SaveDataManager() override;

  // Master data. Before a merge, the held tables are noted with `StuffCalcDiff`; after it, `StuffSave` writes
  // those that have become newer and the fields that the merge has `changed`. See StuffSaveWork, and
  // MasterDataStore for when this happens.
  void StuffCalcDiff(const Ptr<DSStuff>& saveData);
  void StuffSave(const Ptr<DSStuff>& saveData, const std::set<std::string_view>& changed = {});
  bool StuffIsSaving() const;
  bool StuffIsSaved(std::string_view table) const;  // as it was at the last save
  LCB StuffLoad(Ptr<DSStuff>& ds);  // a new container, which fills up until the continuation fires
  void StuffRemove();

  void AccountSave(const Ptr<AccountData>& saveData);
  Ptr<AccountData> AccountLoad();
  void AccountRemove();

  void LocalSave(const Ptr<LocalUserData>& saveData);
  Ptr<LocalUserData> LocalLoad();
  void LocalRemove();

  void AssetLinkSave(const Ptr<AssetLinkData>& saveData);
  Ptr<AssetLinkData> AssetLinkLoad();
  void AssetLinkRemove();

 private:
  void onRegistered() override;

  std::unique_ptr<StuffSaveWork> _stuffSaveWork;
  std::unique_ptr<LocalSaveWork> _localSaveWork;
  std::unique_ptr<AccountSaveWork> _accountSaveWork;
  std::unique_ptr<AssetLinkSaveWork> _assetLinkSaveWork;
};
