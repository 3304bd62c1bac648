// Keeps the settings of this device in "local.dat".
#pragma once

#include "data/persist/LocalUserData.h"
#include "data/persist/SaveWorkBase.h"

class LocalSaveWork : public SaveWorkBase {
 public:
  void Save(const LocalUserData& saveData) { _Save(saveData, GetFilePath("")); }
  Ptr<LocalUserData> Load() { return _Load<LocalUserData>(); }
  std::string GetFilePath(const std::string&) const override;

 protected:
  engine::Aes NewCrypt() const override;
};
