// A quest's battle as the server sends it, with two robots of the player's against two of the enemy's, all
// there from the start.
#pragma once

#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/player/quests.h"

inline Ptr<ResponseStartQuest> smallQuest(devserver::TinyClient& client) {
  const auto data = make(client.ask<ResponseStartQuest>(RequestStartQuest{.quest_id = 9001, .team_id = 1}));
  const auto enemy = make(BattleUnitData(*data->unitList.back()));
  enemy->battleUnitID = static_cast<uint8_t>(data->unitList.size() + 1);
  enemy->pos_x = 5;
  data->unitList.push_back(enemy);
  for (const auto& unit : data->unitList) unit->appear_turn = 1;
  EXPECT_EQ(data->unitList.size(), 4u);
  return data;
}
