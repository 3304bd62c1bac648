/*
 * Follows the stronghold war from its map to its result. UpdateNationWarFullMapData is accepted
 * while session 1 runs and no map is held; later pushes of regions and players change what it
 * brought, whereas teams can be merged without it. Events are raised in the middle of updates, so
 * several tests check what a listener sees at that moment. A result with a winner, or
 * StrongholdFinish, empties the player list.
 */
#include "tests/data/store/StoreTest.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"

namespace {

class StrongholdStoreTest : public StoreTest {
 protected:
  // Leaves the store ready for takeMap: session 1 runs, and the participation ends 60 seconds
  // after a clock that the tests below don't advance.
  StrongholdStoreTest() {
    setSession(1);
    store->UpdateWarParticipantList(make<WarParticipantList>(
        {.warParticipantList = {make<WarParticipant>({.warriorType = 2, .expiryDate = now + 60})}}));
  }
  void setSession(int32_t running) {
    store->UpdateWarStageList(
        make<WarStageList>({.warStageList = {make<WarStage>({.ID = 2, .status = running})}}));
  }
  // The expected counts rest on this: one region with accounts 1 and 2 at two teams apiece, one
  // listed player, no team rows.
  void takeMap() {
    store->UpdateNationWarFullMapData({region(1, {unit(1, 2), unit(2, 2)})}, {player(1, "a")}, {});
  }

  static Ptr<StrongholdUnit> unit(int64_t account, uint8_t teams) {
    return make<StrongholdUnit>({.acctID = account, .m_fighterTeam = make<StrongholdFightingUnit>({teams})});
  }
  static Ptr<StrongholdPopulation> region(int32_t id, List<StrongholdUnit> units) {
    return make<StrongholdPopulation>({.regionID = id, .m_population = units});
  }
  static Ptr<StrongholdPlayerInfo> player(int64_t account, const char* name) {
    return make<StrongholdPlayerInfo>({.acctID = account, .name = name});
  }
  // Writes a region's units as account and team count, such as "1x2", so that one comparison
  // covers members, order and strength.
  std::vector<std::string> units(size_t region) {
    std::vector<std::string> all;
    for (const auto& unit : store->strongholdPopulationList()->at(region)->m_population)
      all.push_back(std::to_string(unit->acctID) + "x" + std::to_string(unit->m_fighterTeam->teamCount));
    return all;
  }
};

TEST_F(StrongholdStoreTest, TheMapIsTakenOnceAndOnlyWhileTheOwnSessionRuns) {
  follow(DataManager::StrongholdPopulationListUpdateEvent, "populations");
  follow(DataManager::StrongholdAreaDataListUpdateEvent, "areas");
  follow(DataManager::StrongholdTeamDataListUpdateEvent, "teams");
  follow(DataManager::StrongholdPlayerInfoListUpdateEvent, "players");
  store->UpdateStrongholdPopulationList({region(1, {})});  // before the map: dropped for good
  setSession(2);
  takeMap();
  EXPECT_FALSE(store->StrongholdDataSynced());
  EXPECT_FALSE(store->strongholdPopulationList());
  EXPECT_THAT(raised, IsEmpty());

  setSession(1);
  takeMap();
  // The order is fixed, and areas and teams are told although the map brought no rows for them.
  EXPECT_THAT(raised, ElementsAre("players", "populations", "areas", "teams"));
  EXPECT_EQ(store->strongholdPopulationList().size(), 1u);
  store->SyncStrongholdWarData(true);  // asks the server, whose answer is not taken
  EXPECT_EQ(raised.size(), 4u);
  store->SyncStrongholdWarData(false);
  EXPECT_EQ(raised.size(), 8u);
  // A second map is refused while one is held; taking it would empty the list.
  store->UpdateNationWarFullMapData({}, {}, {});
  EXPECT_EQ(store->strongholdPopulationList().size(), 1u);

  setSession(2);
  // Outside session 1 a player is no longer taken in, though the map is still held.
  store->UpdateStrongholdPlayerInfoList({player(9, "late")});
  EXPECT_EQ(store->strongholdPlayerInfoList().size(), 1u);
}

TEST_F(StrongholdStoreTest, UnitsWithoutTroopsLeaveTheirRegion) {
  takeMap();
  auto held = store->strongholdPopulationList()->at(0);
  Ptr<StrongholdPopulation> told;
  DataManager::StrongholdPopulationListUpdateEvent.add(this,
                                                       [&](Ptr<StrongholdPopulation> row) { told = row; });
  // No fighters, but a team on its way out: enough to keep account 2 in the region.
  auto leaving = make<StrongholdUnit>({.acctID = 2, .m_fighterTeam = make<StrongholdFightingUnit>()});
  leaving->m_leavingTeam = make<StrongholdLeavingUnit>({.teamslotList = {1}});
  // Account 1 is known and goes with its last team, while 3 is new and is added even with none. Of
  // the two rows for 4 the later counts.
  store->UpdateStrongholdPopulationList(
      {region(1, {unit(1, 0), leaving, unit(3, 0), unit(4, 1), unit(4, 5)})});
  EXPECT_THAT(units(0), ElementsAre("2x0", "3x0", "4x5"));
  // The event carries the held row, changed in place, not the pushed one.
  EXPECT_EQ(told, held);
}

TEST_F(StrongholdStoreTest, PlayersAreStillListedWhileTheirRemovalIsTold) {
  takeMap();
  store->UpdateStrongholdPlayerInfoList({player(2, "b"), player(1, "A")});
  EXPECT_THAT(valuesOf(store->strongholdPlayerInfoList(), &StrongholdPlayerInfo::name),
              ElementsAre("A", "b"));
  DataManager::StrongholdPlayerInfoListUpdateEvent.add(
      this, [&](Ptr<StrongholdPlayerInfo> row, bool removed) {
        raised.push_back(row->name + (removed ? " goes of " : " stays of ") +
                         std::to_string(store->strongholdPlayerInfoList().size()));
      });
  // Each event comes before its row is removed, so the list counts 2, then 1. The unknown 5 raises
  // nothing.
  store->DeleteStrongholdPlayerInfo({1, 5, 2});
  EXPECT_THAT(raised, ElementsAre("A goes of 2", "b goes of 1"));
  EXPECT_TRUE(store->strongholdPlayerInfoList().empty());
}

TEST_F(StrongholdStoreTest, AllPlayersGoAsFastAsOne) {
  constexpr int64_t count = 200'000;
  takeMap();
  List<StrongholdPlayerInfo> players;
  std::vector<int64_t> accounts;
  // Deletions run from 199,999 down to 2, so the row sought stands last in the list, the worst
  // case for a search from the front.
  for (int64_t account = 2; account < count; ++account) {
    players.push_back(player(account, "a"));
    accounts.push_back(count + 1 - account);
  }
  store->UpdateStrongholdPlayerInfoList(players);
  store->DeleteStrongholdPlayerInfo(accounts);  // takes minutes when each searches the list
  EXPECT_THAT(valuesOf(store->strongholdPlayerInfoList(), &StrongholdPlayerInfo::acctID), ElementsAre(1));
}

// A listener that ends the session in the middle of a push must not break the rest of it.
TEST_F(StrongholdStoreTest, TheMapMayEndWhileAPushIsTold) {
  takeMap();
  DataManager::StrongholdPlayerInfoListUpdateEvent.add(
      this, [&](Ptr<StrongholdPlayerInfo>, bool) { store->StrongholdFinish(0); });
  // Telling "A" ends the session and empties the list. "B" must then not be put back into it.
  store->UpdateStrongholdPlayerInfoList({player(1, "A"), player(1, "B")});
  EXPECT_TRUE(store->strongholdPlayerInfoList().empty());
}

TEST_F(StrongholdStoreTest, TeamsAreMergedWithoutAMapAndDeletionsComeLast) {
  auto team = [](int32_t slot, int32_t blood) {
    return make<StrongholdTeamData>({.teamslot = slot, .blood = blood});
  };
  store->UpdateStrongholdTeamDataList({team(1, 100), team(2, 100)}, {2}, 0);  // the first push is taken whole
  EXPECT_EQ(store->strongholdTeamDataList().size(), 2u);
  // Team 1 changes in place and 3 and 4 are appended; then 4 and 2 are deleted and the unknown 9
  // is ignored. Deleting first would leave 4 listed.
  store->UpdateStrongholdTeamDataList({team(3, 50), team(1, 40), team(4, 30)}, {4, 2, 9}, 0);
  EXPECT_THAT(valuesOf(store->strongholdTeamDataList(), &StrongholdTeamData::blood), ElementsAre(40, 50));
}

TEST_F(StrongholdStoreTest, AResultWithAWinnerEndsTheMapBeforeItIsTold) {
  takeMap();
  auto players = store->strongholdPlayerInfoList();
  DataManager::StrongholdBattleResultUpdateEvent.add(
      this, [&] { raised.push_back(store->StrongholdDataSynced() ? "synchronised" : "ended"); });
  store->UpdateStrongholdBattleResult(make<StrongholdBattleResult>());
  store->UpdateStrongholdBattleResult(make<StrongholdBattleResult>({.winner = 1}));
  store->UpdateStrongholdBattleResult(make<StrongholdBattleResult>({.winner = 2}));  // refused
  EXPECT_THAT(raised, ElementsAre("synchronised", "ended"));
  EXPECT_EQ(store->strongholdBattleResult()->winner, 1);
  EXPECT_TRUE(players.empty());  // emptied in place

  // A new map brings a new list, so the view of the former one stays empty.
  takeMap();
  EXPECT_EQ(players.size(), 0u);
  EXPECT_EQ(store->strongholdPlayerInfoList().size(), 1u);
}

TEST_F(StrongholdStoreTest, RankingsAndPositionsPairTwoLists) {
  follow(DataManager::UpdateResponeSHTopInfoEvent, "top");
  // Account 5 appears twice and keeps its later score, 30. Account 8 has no score to pair with and
  // is dropped.
  store->UpdateStrongholdRanking(
      make<ResponseSHCB_Ranking>({.acctIDList = {5, 3, 5, 8}, .scoreList = {10, 20, 30}}));
  auto ranking = store->strongholdRanking();
  EXPECT_EQ(ranking.size(), 2u);
  EXPECT_EQ(ranking->at(5), 30);
  setSession(0);
  store->UpdateStrongholdRanking(make<ResponseSHCB_Ranking>());
  EXPECT_EQ(ranking.size(), 2u);
  store->UpdateResponeSHTopInfo(make<ResponeSHTopInfo>({.InPos = {1}}));
  EXPECT_THAT(raised, IsEmpty());
}

}  // namespace
