// What a team has brought from a normal expedition.
#pragma once

#include "core/prelude.h"
#include "engine/json/Json.h"

#include <map>

struct DropItem;

struct FinishExpeditionReport {
  int32_t expeditionID{}, TeamID{};
  int32_t BasicMoney{}, RewardReC{}, RewardReS{};
  std::map<int64_t, int32_t> PilotEXP{};  // of each pilot
  List<DropItem> dropItems{};

  static FinishExpeditionReport from(const engine::Json& json);  // what is missing counts as nothing
};
