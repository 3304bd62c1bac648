#include "war/battlefield/panels/BFStrongholdPlayerList.h"

#include "core/texts/Localize.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "war/battlefield/panels/BFPlayerRecord.h"

#include <algorithm>

COMPONENT(BFStrongholdPlayerList, infList)

void BFStrongholdPlayerList::onCreated() {
  infList->sayWhenEmpty(Localize::Get("[BF_NOBODY]"));
  infList->rows<BFPlayerRecord>(
      [](BFPlayerRecord& row, const PlayerRecordContent& content) { row.Setup(content); });
}

void BFStrongholdPlayerList::AddOrUpdatePlayer(const Ptr<BFPlayerInfo>& player, int32_t teams) {
  auto row = std::ranges::find(infos, player->acctID, &PlayerRecordContent::acctID);
  if (row == infos.end()) row = infos.insert(row, {.acctID = player->acctID, .info = player});
  row->info = player;
  row->teamNum = teams;
}

void BFStrongholdPlayerList::RemoveAllBut(const std::map<int64_t, int32_t>& residents) {
  std::erase_if(infos, [&](const PlayerRecordContent& row) { return !residents.contains(row.acctID); });
}

void BFStrongholdPlayerList::UpdateDisplay() { infList->InitTableView(infos, 0, true); }

void BFStrongholdPlayerList::Reset() {
  infos.clear();
  infList->InitTableView(infos, 0, false);
}
