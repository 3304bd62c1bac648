/*
 * Holds the account and the records that go with it, and moves the account and the local settings
 * between memory and their saved files. Each update replaces the held record before it raises its
 * event, so subscribers already read the new one.
 */
#include "data/store/AccountStore.h"

#include "data/persist/LocalUserData.h"
#include "data/persist/SaveDataManager.h"
#include "wire/player/account.h"
#include "wire/player/mail.h"

AccountStore::AccountStore() : _localData(make<LocalUserData>()) {}

bool AccountStore::isOwn(int64_t accountUID) const { return _accountData && _accountData->UID == accountUID; }

void AccountStore::UpdateAccountData(Ptr<AccountData> aData) {
  _accountData = aData;
  SaveAccountData();
  AccountDataUdatedEvent();
}

void AccountStore::UpdateAccountCalcAttri(Ptr<AccountCalcAttri> aData) {
  _accountCalcAttri = aData;
  AccountDataCalcAttriUdatedEvent();
}

void AccountStore::UpdateTMoneyData(Ptr<TMoneyData> aData) {
  _tmMoneyData = aData;
  TMoneyDataUdatedEvent();
}

void AccountStore::UpdateLoginBoundsData(Ptr<GiftData> aData) {
  _loginBounds = aData;
  LoginBoundsDataUdatedEvent();
}

void AccountStore::SaveAccountData() {
  // A null account is held but not saved, so it does not overwrite the last real one.
  if (_accountData) SaveDataManager::instance()->AccountSave(_accountData);
}

void AccountStore::LoadAccountData() { _accountData = SaveDataManager::instance()->AccountLoad(); }

void AccountStore::ResetAccountData() {
  // Removed first, or the load would bring the old account back.
  SaveDataManager::instance()->AccountRemove();
  LoadAccountData();
}

void AccountStore::SaveLocalData() { SaveDataManager::instance()->LocalSave(_localData); }

// Fills the object that is already held, so whoever got it from GetLocalUserData sees the loaded
// values.
void AccountStore::LoadLocalData() { _localData->Set(SaveDataManager::instance()->LocalLoad()); }

void AccountStore::ResetLocalData() {
  SaveDataManager::instance()->LocalRemove();
  LoadLocalData();
}
