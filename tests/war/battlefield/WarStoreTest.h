// What the server tells of a stronghold war, in short words. The player fights for PKU, and the battle is on.
#pragma once

#include "tests/data/store/StoreTest.h"
#include "war/battlefield/BattlefieldCommon.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/war.h"

// Logs the player in on construction and then pushes a participant list and the war stages, so a
// derived test starts with a running war. The static helpers only build wire records, while
// setStages and pushTeam hand theirs to the store at once.
class WarStoreTest : public StoreTest {
 protected:
  static constexpr int32_t PKU = 1, USH = 2;

  WarStoreTest() {
    logIn();
    store->UpdateWarParticipantList(make<WarParticipantList>(
        {.warParticipantList = {make<WarParticipant>({.warriorType = 2, .expiryDate = now + 6000})},
         .country = PKU}));
    setStages(0);
  }
  // Replaces both stages in one update: stage 2 stays at status 1, and stage 4 carries the given
  // end. The constructor passes 0, an end long past; a test that wants a freeze calls this again
  // with a later time.
  void setStages(int64_t freezeEnds) {
    store->UpdateWarStageList(
        make<WarStageList>({.warStageList = {make<WarStage>({.ID = 2, .status = 1}),
                                             make<WarStage>({.ID = 4, .expiredTime = freezeEnds})}}));
  }

  static Ptr<StrongHoldAreaData> area(int32_t id, int32_t owner, int32_t points) {
    return make<StrongHoldAreaData>({.regionID = id, .status = owner, .PKUPoints = points, .maxPoints = 100});
  }
  static Ptr<StrongholdPlayerInfo> player(int64_t account, int32_t country) {
    return make<StrongholdPlayerInfo>({.acctID = account, .country = country});
  }
  // With as many teams that stay, and one that leaves for the given stronghold.
  static Ptr<StrongholdUnit> unit(int64_t account, uint8_t staying, uint8_t goal = 0) {
    // Only the staying part is always there. A goal of 0 leaves m_leavingTeam null, and any other
    // goal fills three parallel lists with one entry each, so index 0 means the same team in all
    // of them.
    auto unit =
        make<StrongholdUnit>({.acctID = account, .m_fighterTeam = make<StrongholdFightingUnit>({staying})});
    if (goal != 0)
      unit->m_leavingTeam = make<StrongholdLeavingUnit>(
          {.teamslotList = {1}, .countryDestinationList = {goal}, .expiryTimeList = {now + 15}});
    return unit;
  }
  static Ptr<StrongholdPopulation> region(int32_t id, List<StrongholdUnit> units) {
    return make<StrongholdPopulation>({.regionID = id, .m_population = units});
  }
  // The seconds count from now, so a negative value gives an action that has already expired.
  void pushTeam(int32_t slot, BattlefieldCommon::ServerTeamStatus status, int32_t area, int64_t seconds,
                int32_t blood = 80) {
    store->UpdateStrongholdTeamDataList({make<StrongholdTeamData>({.teamslot = slot,
                                                                   .status = static_cast<int32_t>(status),
                                                                   .areaID = area,
                                                                   .actionCDExpiredTime = now + seconds,
                                                                   .blood = blood})},
                                        {}, 0);
  }
};
