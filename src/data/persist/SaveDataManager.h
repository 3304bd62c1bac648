// The one entry to the client's whole-record saves. It is made when first asked for and lives for the whole
// run.
//
// Saving logs a failure and leaves the former file in place. Loading gives null for what is missing or
// damaged; the next save replaces it.
#pragma once

#include "core/prelude.h"

#include <memory>
#include <string>

struct AccountData;
struct DSStuff;
struct LocalUserData;
class AccountSaveWork;
class LinkCallBack;
class LocalSaveWork;
class StuffSaveWork;

class SaveDataManager final : public Component {
 public:
  static Ref<SaveDataManager> instance();

  SaveDataManager();
  ~SaveDataManager() override;
  void onCreated() override;
  void onDestroyed() override;

  // Master data: see StuffSaveWork.
  void StuffCalcDiff(const Ptr<DSStuff>& saveData);
  void StuffMarkChanged(const std::string& table);
  void StuffSave(const Ptr<DSStuff>& saveData);
  Ptr<LinkCallBack> StuffLoad(Ptr<DSStuff>& ds);
  void StuffRemove();

  void AccountSave(const Ptr<AccountData>& saveData);
  Ptr<AccountData> AccountLoad();
  void AccountRemove();

  void LocalSave(const Ptr<LocalUserData>& saveData);
  Ptr<LocalUserData> LocalLoad();
  void LocalRemove();

 private:
  static Ref<SaveDataManager> _instance;
  std::unique_ptr<StuffSaveWork> _stuffSaveWork;
  std::unique_ptr<LocalSaveWork> _localSaveWork;
  std::unique_ptr<AccountSaveWork> _accountSaveWork;
};
