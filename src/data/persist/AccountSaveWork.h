// Keeps the last account in "accountN.dat", one for each device whichever server was chosen.
//
// The record holds passwords, so it is written in the encrypted form only.
#pragma once

#include "data/persist/SaveWorkBase.h"

struct AccountData;

class AccountSaveWork : public SaveWorkBase {
 public:
  void Save(const AccountData& saveData);
  Ptr<AccountData> Load();
  std::string GetFilePath(const std::string&) const override;
};
