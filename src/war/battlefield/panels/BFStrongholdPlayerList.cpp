/*
 * Keeps one row per account in `infos` and hands the whole vector to the list widget. Adding and
 * removing change only the vector, so a caller makes its changes first and then calls
 * `UpdateDisplay` once; `Reset` empties and redraws by itself.
 */
#include "war/battlefield/panels/BFStrongholdPlayerList.h"

#include "ui/lists/InfiniteListPopulator.h"
#include "war/battlefield/panels/BFPlayerRecord.h"

#include <algorithm>

COMPONENT(BFStrongholdPlayerList, infList, setFilled, setEmpty)

void BFStrongholdPlayerList::onCreated() {
  infList->rows<BFPlayerRecord>(
      [](BFPlayerRecord& row, const PlayerRecordContent& content) { row.Setup(content); });
}

// An account already listed keeps its row and place and gets the new record and team count; a new
// one goes to the end.
void BFStrongholdPlayerList::AddOrUpdatePlayer(const Ptr<BFPlayerInfo>& player, int32_t teams) {
  auto row = std::ranges::find(infos, player->acctID, &PlayerRecordContent::acctID);
  if (row == infos.end()) row = infos.insert(row, {.acctID = player->acctID, .info = player});
  row->info = player;
  row->teamNum = teams;
}

void BFStrongholdPlayerList::RemoveAllBut(const std::map<int64_t, int32_t>& residents) {
  std::erase_if(infos, [&](const PlayerRecordContent& row) { return !residents.contains(row.acctID); });
}

void BFStrongholdPlayerList::UpdateDisplay() { show(true); }

void BFStrongholdPlayerList::Reset() {
  infos.clear();
  show(false);
}

void BFStrongholdPlayerList::show(bool keepsPlace) {
  infList->InitTableView(infos, 0, keepsPlace);
  setFilled->setActive(!infos.empty());
  setEmpty->setActive(infos.empty());
}
