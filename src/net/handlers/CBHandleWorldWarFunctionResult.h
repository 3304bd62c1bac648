// The actions of the nation war, as the events that report their results name them.
#pragma once

#include <cstdint>

struct CBHandleWorldWarFunctionResult {
  enum class ReplyType : int32_t {
    Unkown = 0,  // a push without a request
    ChooseCountry = 1,
    StartExpedition = 2,
    ApplyForStrongholdBattle = 3,
    StartStrongholdBattle = 4,
    StartMoving = 5,
    Talk = 6,
    TeamPlacementCostQuery = 7,
    RepairCostQuery = 8,
    ExpeditionCostQuery = 9,
    InstantRepair = 10,
    TakeExpeditionPrizeResult = 11,
    RetreiveExpeditionResult = 12
  };
};
