// How far a player is with his achievements, judged by what he has and has done. The client asks with the
// rows of its store, the server with its own:
//
//   Achiever achiever{.collection = player.collection, .records = player.missions, ...};
//   if (achiever.sees(*mission) && achiever.hasFinished(*mission)) ...
#pragma once

#include "core/prelude.h"
#include "engine/text/DateTime.h"

#include <functional>
#include <span>

struct AccountData;
struct Collection;
struct MissionDS;
struct MissionRecord;
struct QuestHistory;

struct Achiever {
  std::span<const Ptr<Collection>> collection{};  // what he has ever had, and the rewards he has claimed
  std::span<const Ptr<MissionRecord>> records{};  // what the server has counted
  std::span<const Ptr<QuestHistory>> quests{};
  Ptr<AccountData> account{};
  size_t friends = 0;
  engine::DateTime now{};                              // UTC
  std::function<int32_t(int32_t condition)> others{};  // for what each side counts in its own way

  static constexpr int32_t unknown = -1, outdated = -2;
  static constexpr int32_t claimedReward = 5;  // as a Collection::Type

  bool hasClaimed(int32_t mission) const;
  bool sees(const MissionDS& mission) const;
  int32_t value(const MissionDS& mission) const;  // or one of those below 0
  static int32_t target(const MissionDS& mission);
  bool hasFinished(const MissionDS& mission) const;

 private:
  int32_t counted(const MissionDS& mission) const;
  int32_t collected(int32_t type) const;
};
