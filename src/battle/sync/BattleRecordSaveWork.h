// Keeps the journal on the device, in one file for each server.
#pragma once

#include "battle/sync/BattleRecord.h"
#include "core/Common.h"
#include "data/persist/SaveWorkBase.h"

class BattleRecordSaveWork : public SaveWorkBase {
 public:
  std::string GetFilePath(const std::string& partition) const override {
    return Common::GetSaveDataPath(
        "battleRecordN" + (partition.empty() ? std::to_string(Common::serverID) : partition) + ".dat");
  }

  bool Save(const BattleRecord& record) { return _Save(record, GetFilePath("")); }
  Ptr<BattleRecord> Load() { return _Load<BattleRecord>(GetFilePath("")); }  // null without a sound one
};
