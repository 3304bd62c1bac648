// The player's account: the record itself, its currencies and limits, and the settings of this device.
//
// The account is saved with every update, so that the next start knows who played last; the settings with
// every change of a volume.
#pragma once

#include "core/prelude.h"

#include <string>

struct AccountCalcAttri;
struct AccountData;
struct GiftData;
struct LocalUserData;
struct TMoneyData;

class AccountStore {
 public:
  // The account (null before the first login on this device), the limits that the server computes for it, its
  // premium currency, and the login bonus still to be shown.
  Ptr<AccountData> accountData() const { return _accountData; }
  Ptr<AccountCalcAttri> accountCalcAttri() const { return _accountCalcAttri; }
  Ptr<TMoneyData> tmMoneyData() const { return _tmMoneyData; }
  Ptr<GiftData> loginBounds() const { return _loginBounds; }

  // Each stores the record, null included, and then raises the event below it.
  void UpdateAccountData(Ptr<AccountData> aData);
  static inline Event<> AccountDataUdatedEvent;
  void UpdateAccountCalcAttri(Ptr<AccountCalcAttri> aData);
  static inline Event<> AccountDataCalcAttriUdatedEvent;
  void UpdateTMoneyData(Ptr<TMoneyData> aData);
  static inline Event<> TMoneyDataUdatedEvent;
  void UpdateLoginBoundsData(Ptr<GiftData> aData);
  static inline Event<> LoginBoundsDataUdatedEvent;

  void SaveAccountData();
  void LoadAccountData();
  void ResetAccountData();  // forgets the saved account and the held one

  // The volumes. Resetting deletes the file; what is heard now stays until the next start.
  Ptr<LocalUserData> GetLocalUserData() const { return _localData; }
  void SaveLocalData();
  void LoadLocalData();
  void ResetLocalData();

 protected:
  AccountStore();
  bool isOwn(int64_t accountUID) const;  // false before an account is loaded

 private:
  Ptr<AccountData> _accountData;
  Ptr<AccountCalcAttri> _accountCalcAttri;
  Ptr<TMoneyData> _tmMoneyData;
  Ptr<GiftData> _loginBounds;
  Ptr<LocalUserData> _localData;
};
