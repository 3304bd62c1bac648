/*
 * Feeds a war into the store and checks what BattlefieldRecords makes of it: owners, head counts,
 * routes, teams and the start of the battle. The fixture fills tables and teams first; open() then
 * prepares the records and only afterwards gives the store its map, so the map reaches them as
 * news. After that a test either changes the store or moves the clock and calls step(). Events are
 * written into raised, where their order can be compared.
 */
#include "tests/war/battlefield/WarStoreTest.h"
#include "war/battlefield/BattlefieldRecords.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/DSStuff.h"
#include "wire/master/war.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

using BattlefieldCommon::ClientTeamStatus;
using BattlefieldCommon::ServerTeamStatus;

namespace {

struct Records : BattlefieldRecords {
  // The strongholds are built before followStore, so that the store's news finds records to fall
  // upon.
  void prepare() {
    dsData = make<WarLocalDS>({.StrongholdDistriType = 1});
    PrepareTeamInfoList();
    PrepareStrongholdInfoList();
    followStore();
  }
  void strongholdOwnerChanged() override { told("targets"); }
  // Runs the checks that depend on time, so a test decides when they happen, after moving the
  // clock.
  void step() {
    UpdateTeamInfoTimer();
    updateStart();
  }
  // Does nothing until a test replaces it, so the override can be called at any time, even during
  // preparation.
  std::function<void(std::string)> told = [](std::string) {};
};

// Three strongholds: PKU's base, one whose owner the last war has decided, and USH's. Teams 1 and 2 have
// leaders.
class BattlefieldRecordsTest : public WarStoreTest {
 protected:
  BattlefieldRecordsTest() {
    const auto area = [](int32_t id, int32_t owner, int32_t layout = 1) {
      return make<WarStrongholdDS>({.localID = layout, .areaID = id, .areaDistriType = owner});
    };
    auto tables = make<DSStuff>();
    // The last row gives area 1 to USH, but under localID 2. The war is prepared with type 1, so
    // this row must not replace PKU's base.
    tables->warStrongholdList = {area(1, PKU), area(2, 0), area(3, USH), area(1, USH, 2)};
    store->UpdateStuffData(tables);
    store->UpdatePilotInsList(ownUID, {make<PilotInstance>({.UID = 70, .pilotID = 7})});
    store->UpdateTeamSlotList(ownUID, {make<TeamSlot>({.UID = 1, .teamNumber = 1, .pilotUID = 70}),
                                       make<TeamSlot>({.UID = 2, .teamNumber = 2, .pilotUID = 70})});
  }
  void open() {
    records = Object::make("war")->add<Records>();
    records->prepare();
    store->UpdateNationWarFullMapData({region(1, {unit(ownUID, 1), unit(8, 2)})},
                                      {player(ownUID, PKU), player(8, USH), player(9, USH)},
                                      {area(1, PKU, 90), area(2, 0, 50), area(3, USH, 0)});
  }

  ClientTeamStatus status(int32_t slot) const { return records->GetTeamInfo(slot).clientStatus; }
  const BFStrongholdInfo& stronghold(int32_t id) const { return records->strongholdInfos().at(id); }

  Ref<Records> records;
};

TEST_F(BattlefieldRecordsTest, WhoeverHeldTheZoneBeforeHasWhatTheTableGivesNobody) {
  const std::pair<int64_t, int64_t> results[] = {{0, 0}, {1, 0}, {0, 1}, {20, 1}, {1, 20}, {20, 20}};
  std::vector<int32_t> holders;
  open();
  for (const auto& [ofPKU, ofUSH] : results) {
    // The result is stored before the next records are prepared, because the owner of area 2 is
    // settled during preparation. Equal points leave it to nobody, 0.
    store->UpdateStrongholdBattleResult(
        make<StrongholdBattleResult>({.PKUAccumPoints = ofPKU, .USHAccumPoints = ofUSH}));
    records = Object::make("next war")->add<Records>();
    records->prepare();
    holders.push_back(stronghold(2).owner);
  }
  EXPECT_THAT(holders, ElementsAre(0, PKU, USH, USH, PKU, 0));
  EXPECT_EQ(records->strongholdInfos().size(), 3u);
}

TEST_F(BattlefieldRecordsTest, ANewOwnerIsToldBeforeTheRecordHasHimAndTargetsAreMarkedLast) {
  open();
  BattlefieldRecords::StrongholdOwnerChangedEvent.add(this, [&](int32_t id, int32_t owner) {
    // Reads the record while the event is being raised: "1 1->2" means that area 1 still belongs
    // to PKU there, while USH is announced. A listener can thus compare the old owner with the
    // new.
    raised.push_back(std::to_string(id) + " " + std::to_string(stronghold(id).owner) + "->" +
                     std::to_string(owner));
  });
  follow(BattlefieldRecords::StrongholdPointChangedEvent, "points");
  records->told = [&](std::string what) { raised.push_back(what); };
  // The second entry for area 1 changes nothing and area 9 is not on the map, so neither may raise
  // an event.
  store->UpdateStrongholdAreaDataList({area(1, USH, 10), area(1, USH, 10), area(9, PKU, 1)});
  EXPECT_THAT(raised, ElementsAre("1 1->2", "targets", "points"));
  EXPECT_EQ(stronghold(1).owner, USH);
  EXPECT_EQ(records->bfInfo().PKUStronghold, 1);
  EXPECT_EQ(records->bfInfo().USHStronghold, 2);
}

TEST_F(BattlefieldRecordsTest, PeopleAreCountedHoweverTheyComeAndGo) {
  open();
  const auto people = [&] {
    return std::pair(records->bfInfo().PKUPeopleNum, records->bfInfo().USHPeopleNum);
  };
  EXPECT_EQ(people(), std::pair(1, 2));
  // Player 10 is new and counts once although listed twice; player 8 changes sides. So PKU goes
  // from 1 to 3 and USH from 2 to 1.
  store->UpdateStrongholdPlayerInfoList({player(10, PKU), player(8, PKU), player(10, PKU)});
  EXPECT_EQ(people(), std::pair(3, 1));
  // 9 leaves USH, while 99 was never there and must not lower a count.
  store->DeleteStrongholdPlayerInfo({9, 99});
  EXPECT_EQ(people(), std::pair(3, 0));
  // The same players arrive again. Counting has to start from what is known of each, or the sums
  // would double.
  store->SyncStrongholdWarData(false);  // everything once more
  EXPECT_EQ(people(), std::pair(3, 0));
  EXPECT_EQ(records->playerInfos().size(), 3u);
}

TEST_F(BattlefieldRecordsTest, TheLastTeamToLeaveIsGoneFromTheMapAndItsRouteIsFreeAgain) {
  open();
  EXPECT_EQ(stronghold(1).residents.at(8), 2);
  BattlefieldRecords::TransportLineInfoUpdateEvent.add(this, [&](int32_t from, int32_t to) {
    raised.push_back(std::to_string(from) + "->" + std::to_string(to));
  });
  follow(BattlefieldRecords::StrongholdPopulationUpdateEvent, "people");
  // The player's own team is no traffic.
  store->UpdateStrongholdPopulationList({region(1, {unit(ownUID, 0, 3), unit(8, 0, 2)})});
  EXPECT_THAT(raised, ElementsAre("1->2", "people"));
  EXPECT_TRUE(stronghold(1).residents.empty());
  ASSERT_EQ(records->transportLineInfos().size(), 1u);
  EXPECT_EQ(records->transportLineInfos().front().usage, 1);
  EXPECT_EQ(records->transportLineInfos().front().user, USH);

  store->UpdateStrongholdPopulationList({region(1, {unit(ownUID, 0), unit(8, 0)})});
  EXPECT_THAT(raised, ElementsAre("1->2", "people", "1->2", "people"));
  EXPECT_TRUE(records->transportInfos().empty());
  // The line itself remains in the list; its usage falls to 0 when the last team has gone, and
  // listeners hear of it as they did when it was taken.
  EXPECT_EQ(records->transportLineInfos().front().usage, 0);
}

TEST_F(BattlefieldRecordsTest, FightsAndRepairsEndByThemselvesButMarchesDoNot) {
  open();
  EXPECT_EQ(status(1), ClientTeamStatus::Idle);  // may be sent
  EXPECT_EQ(status(3), ClientTeamStatus::None);  // has no leader
  pushTeam(1, ServerTeamStatus::Fighting, 1, 3);
  pushTeam(2, ServerTeamStatus::Moving, 1, 3);
  pushTeam(3, ServerTeamStatus::Repairing, 1, 3, 0);
  // The end of this repair lies a second in the past, so the team is idle with full hp as soon as
  // the push arrives.
  pushTeam(4, ServerTeamStatus::Repairing, 1, -1, 0);
  const auto all = [&] { return std::vector{status(1), status(2), status(3), status(4)}; };
  EXPECT_THAT(all(), ElementsAre(ClientTeamStatus::Fight, ClientTeamStatus::Move, ClientTeamStatus::Repair,
                                 ClientTeamStatus::Idle));
  EXPECT_EQ(records->GetTeamInfo(4).hp, 100);

  follow(BattlefieldRecords::TeamInfoUpdateEvent, "team");
  // The fight and the repair of team 3 last 3 seconds: after 2 nothing may be raised, after 4 both
  // are over.
  clock.advance(engine::TimeSpan(0, 0, 2));
  records->step();
  EXPECT_THAT(raised, IsEmpty());
  clock.advance(engine::TimeSpan(0, 0, 2));
  records->step();
  // A further step at the same time must not report the two teams again.
  records->step();
  EXPECT_THAT(raised, ElementsAre("team", "team"));
  // Team 2 had the same 3 seconds, but it keeps moving: its march ends by a push and not by the
  // clock.
  EXPECT_THAT(all(), ElementsAre(ClientTeamStatus::Idle, ClientTeamStatus::Move, ClientTeamStatus::Idle,
                                 ClientTeamStatus::Idle));
  EXPECT_EQ(records->GetTeamInfo(3).hp, 100) << "repaired";
}

TEST_F(BattlefieldRecordsTest, ATeamThatHasLeftTheMapMayBeSentAgain) {
  open();
  pushTeam(1, ServerTeamStatus::Repairing, 3, 60, 0);
  follow(BattlefieldRecords::TeamInfoUpdateEvent, "team");
  // The listener was added after the first push, so the one "team" below comes from the removal,
  // and this repeated push stays silent.
  pushTeam(1, ServerTeamStatus::Repairing, 3, 60, 0);  // nothing new
  store->UpdateStrongholdTeamDataList({}, {1}, 0);
  EXPECT_THAT(raised, ElementsAre("team"));
  // What the map knew of the team is reset to its defaults, while the pilot remains, since he
  // comes from the team slot.
  EXPECT_EQ(records->GetTeamInfo(1),
            (BFTeamInfo{.team = 1, .pilotID = 7, .clientStatus = ClientTeamStatus::Idle}));
}

// No push tells of it: the stage holds a time that passes.
TEST_F(BattlefieldRecordsTest, TheBattleBeginsOnceWhenThePreparationIsOver) {
  setStages(now + 2);
  open();
  follow(BattlefieldRecords::BattleStartEvent, "start");
  for (int second = 0; second < 5; ++second) {
    records->step();
    // The clock moves after the check, so the loop sees seconds 0 to 4. The preparation ends at 2;
    // the steps at 3 and 4 show that the start is not raised again.
    EXPECT_EQ(records->isWarStart(), second >= 2);
    clock.advance(engine::TimeSpan(0, 0, 1));
  }
  EXPECT_THAT(raised, ElementsAre("start"));
}

}  // namespace
