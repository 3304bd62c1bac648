// Keeps the last account, one for each device whichever server was chosen.
#pragma once

#include "core/Common.h"
#include "data/persist/GenralSaveworkAdpter.h"
#include "wire/player/account.h"

class AccountSaveWork : public GenralSaveworkAdpter<AccountData> {
 public:
  AccountSaveWork() : GenralSaveworkAdpter(Common::GetSaveDataPath("accountN.dat")) {}

 private:
  using SaveWorkBase::_debugNotEncrypt;  // out of reach: the record holds passwords
};
