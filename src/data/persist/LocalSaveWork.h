// Keeps the settings of this device.
#pragma once

#include "core/Common.h"
#include "data/persist/GenralSaveworkAdpter.h"
#include "data/persist/LocalUserData.h"
#include "data/persist/SaveKeys.h"

class LocalSaveWork : public GenralSaveworkAdpter<LocalUserData> {
 public:
  LocalSaveWork() : GenralSaveworkAdpter(Common::GetSaveDataPath("local.dat")) {
    flush = engine::Flush::later;  // each move of a slider saves
  }

 protected:
  engine::Aes NewCrypt() const override {
    return CreateCrypt(SaveKeys::get().DATA_PRE_CRYPT_KEY, SaveKeys::get().LOCAL_DATA_CRYPT_KEY);
  }
};
