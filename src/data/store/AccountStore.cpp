#include "data/store/AccountStore.h"

#include "wire/player/account.h"
#include "wire/player/mail.h"

Event<> AccountStore::AccountDataUdatedEvent, AccountStore::AccountDataCalcAttriUdatedEvent,
    AccountStore::TMoneyDataUdatedEvent, AccountStore::LoginBoundsDataUdatedEvent;

AccountStore::AccountStore() = default;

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

void AccountStore::SaveAccountData() {}
void AccountStore::LoadAccountData() {}
void AccountStore::ResetAccountData() { _accountData = nullptr; }
void AccountStore::SaveLocalData() {}
void AccountStore::LoadLocalData() {}
void AccountStore::ResetLocalData() {}
