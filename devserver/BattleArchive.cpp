// clang-format off
#include "wire/battle/battle.h"

#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next header
#include "devserver/BattleArchive.h"
// clang-format on

#include "engine/core/log.h"
#include "engine/fields/json.h"
#include "engine/system/files.h"

namespace devserver {

BattleArchive::BattleArchive(std::string file) : file_(std::move(file)) {
  if (const auto text = file_.empty() ? std::nullopt : engine::readFile(file_)) engine::fromJson(*text, all_);
}

StoredBattle& BattleArchive::add(BattleResult battle, int64_t now) {
  constexpr size_t most = 50;
  // Only a battle that is still open, with result 0, ends the player's former one. A finished
  // battle is stored beside it.
  const auto former = battle.battleResult == 0 ? running(battle.team1AcctID) : nullptr;
  if (former) former->battle->battleResult = 2;
  auto& battles = all_.battles;
  // The first number is the current time, and each later one is one more than that of the newest
  // battle. New battles go to the end, so the last entry has the highest number.
  battle.BattleServerResultUID = battles.empty() ? now : battles.back()->battle->BattleServerResultUID + 1;
  // At fifty the oldest ended battle makes room; only if all are still going on does the oldest of
  // them go.
  if (battles.size() == most) {  // one that goes on is somebody's
    const auto ended =
        std::ranges::find_if(battles, [](const auto& old) { return old->battle->battleResult != 0; });
    battles.erase(ended == battles.end() ? battles.begin() : ended);
  }
  // The deadline is half an hour away: a battle added at second 1000 has to end by 2800.
  battles.push_back(make<StoredBattle>({make(std::move(battle)), now + longest}));
  touch();
  return *battles.back();
}

Ptr<StoredBattle> BattleArchive::running(int64_t account) const {
  for (const auto& stored : all_.battles)
    if (stored->battle->team1AcctID == account && stored->battle->battleResult == 0) return stored;
  return nullptr;
}

Ptr<BattleResult> BattleArchive::find(int64_t number) const {
  for (const auto& stored : all_.battles)
    if (stored->battle->BattleServerResultUID == number) return stored->battle;
  return nullptr;
}

void BattleArchive::forget(int64_t number) {
  erase_if(all_.battles, [&](const auto& stored) { return stored->battle->BattleServerResultUID == number; });
  // Marks a change even if no battle had this number.
  touch();
}

bool BattleArchive::save() {
  if (!changed_ || file_.empty()) return true;
  const std::error_code error = engine::writeFile(file_, engine::toJson(all_));
  if (error) engine::logError("battles are not saved: " + error.message());
  // Stays set when writing failed, so that the next call writes again.
  changed_ = static_cast<bool>(error);
  return !changed_;
}

}  // namespace devserver
