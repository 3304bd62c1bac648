/*
 * Lists the player's latest arena fights, newest first, and hands a clicked one to ArenaFight for
 * its replay. The list is built anew from the store when the page is shown and when the store's
 * battle list changes.
 */
#include "events/arena/ArenaRecordPart.h"

#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "events/arena/ArenaFight.h"
#include "events/arena/OnePVPBattleRecord.h"
#include "rules/ArenaCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/battle/replays.h"

#include <algorithm>

COMPONENT(ArenaRecordPart, dragPanel)

namespace {

struct Entry {
  int32_t number;  // from 1
  Ptr<BattleRecordSlim> record;
};

}  // namespace

void ArenaRecordPart::onFirstActive() {
  dragPanel->sayWhenEmpty(Localize::Get("[20566]"));
  dragPanel->rows<OnePVPBattleRecord>([](OnePVPBattleRecord& row, const Entry& entry) {
    row.setup(entry.record, entry.number);
    row.onClickCB = [](const Ptr<BattleRecordSlim>& record) { ArenaFight::instance()->watch(*record); };
  });
  DataManager::BattleListUpdateEvent.add(this, &ArenaRecordPart::updateList);
}

void ArenaRecordPart::onEnabled() {
  HelpDelayer::Instance()->SafeDelayDo(this, 0.1f, [this] { updateList(); });
}

void ArenaRecordPart::updateList() {
  const auto records = DataManager::instance()->GetBattleRecordSlimList();
  std::vector<Entry> entries;
  if (records.empty()) Debug::Log("null or 0 size of BattleRecordSlimList");
  List<BattleRecordSlim> fights;
  for (const auto& record : records)
    if (record->type == static_cast<int32_t>(ArenaCommon::BattleRecordType::Pvp)) fights.push_back(record);
  // Newest first, with equal times left in the store's order. The sort has to come before the cut,
  // so that the oldest fights are the ones dropped.
  std::ranges::stable_sort(fights, std::greater(), [](const auto& fight) { return fight->create_time; });
  if (fights.size() > ArenaCommon::ARENA_MAX_PVP_RECORD) fights.resize(ArenaCommon::ARENA_MAX_PVP_RECORD);
  // The size is read before the entry goes in, so the first gets 1 and the second 2.
  for (const auto& fight : fights) entries.push_back({static_cast<int32_t>(entries.size()) + 1, fight});
  // Three records of other kinds give one entry without a record, which the row shows as its
  // NoPart. With no records at all the list stays empty, and the text from sayWhenEmpty applies.
  if (fights.empty() && !records.empty()) entries.push_back({1, nullptr});  // a row that says so
  dragPanel->InitTableView(entries, 0, false);
}
