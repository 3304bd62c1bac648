// The players of one nation who stay in a stronghold, in the order in which they came into the list.
#pragma once

#include "core/prelude.h"
#include "war/battlefield/records.h"

class InfiniteListPopulator;

class BFStrongholdPlayerList : public Component {
 public:
  Ref<InfiniteListPopulator> infList;
  Ref<Object> setFilled, setEmpty;  // what stands behind it, and what says that nobody is there

  void AddOrUpdatePlayer(const Ptr<BFPlayerInfo>& player, int32_t teams);
  void RemoveAllBut(const std::map<int64_t, int32_t>& residents);
  void UpdateDisplay();  // whoever reads the list keeps his place
  void Reset();
  const std::vector<PlayerRecordContent>& contents() const { return infos; }

  void onCreated() override;

 private:
  void show(bool keepsPlace);

  std::vector<PlayerRecordContent> infos;
};
