// What a client knows of the war, against what the server does.
#include "devserver/war/War.h"
#include "rules/war/NationWarCommon.h"
#include "tests/play/JourneyTest.h"
#include "wire/battle/war.h"

#include <map>

namespace {

// Holds the client's knowledge of a war against the server's state. Both sides are turned into
// maps from text to text with the same keys and marks, so they can be compared directly and a
// difference can be read. The test lets time pass, sends a team, cuts the connection twice, and
// compares again after each change while the war lasts.
class WarNewsTest : public JourneyTest {
 protected:
  using Wars = devserver::Wars;
  using Picture = std::map<std::string, std::string>;
  static constexpr int32_t front = 4;

  static Ref<DataManager> store() { return DataManager::instance(); }
  const Wars& wars() const { return *server.accounts.commons().wars; }

  // Goes second by second with a frame after each, so what is due in between happens in its turn.
  // A cut connection is instead followed by one jump of the clock.
  void pass(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      clock.advance(engine::TimeSpan(0, 0, 1));
      frame();
    }
  }
  void breakConnection() {
    server.sessionOf(account()->UID)->close();
    // Older events are removed, so the one that ends the wait comes from this break. The client
    // learns of it by sending.
    events.clear();
    EXPECT_TRUE(eventually([&] {
      NetClient::instance()->SendMsg(make<RequestHeartbeat>());
      frame();
      return !events.empty();
    }));
  }
  void order(int32_t action, int32_t team = 0, int32_t country = 0) {
    NetClient::instance()->SendMsg(
        make<RequestWorldWarAction>({.action = action, .teamslot = team, .country = country}));
  }

  static void add(Picture& picture, const StrongHoldAreaData& area) {
    picture["stronghold " + std::to_string(area.regionID)] =
        std::to_string(area.status) + " " + std::to_string(area.PKUPoints);
  }
  static std::string in(int32_t area, int64_t owner) {
    return "in " + std::to_string(area) + " of " + std::to_string(owner);
  }
  Picture onServer() const {
    Picture picture;
    for (const auto& stronghold : wars().strongholds) add(picture, *stronghold->data);
    // Teams of one owner in one area share an entry: a standing one adds a plus, a marching one
    // its goal. Two that stand and one on its way to 4 give " + + to 4".
    for (const auto& warrior : wars().warriors)
      for (const auto& team : warrior->teams)
        picture[in(team->areaID, team->acctID)] +=
            devserver::War::isMarching(*team) ? " to " + std::to_string(team->destAreaID) : " +";
    // Sorts the characters of the text, so the order in which the teams were met does not matter:
    // " + to 4" and " to 4 +" become the same.
    for (auto& [where, what] : picture) std::ranges::sort(what);
    return picture;
  }
  static Picture onClient() {
    Picture picture;
    for (const auto& area : store()->strongholdAreaDataList()) add(picture, *area);
    for (const auto& region : store()->strongholdPopulationList())
      for (const auto& unit : region->m_population) {
        std::string teams;
        // The client has a number for the standing teams and a list of goals for the others; both
        // are written with the server's marks.
        for (int i = 0; i < unit->m_fighterTeam->teamCount; ++i) teams += " +";
        if (unit->m_leavingTeam)
          for (const int32_t goal : unit->m_leavingTeam->countryDestinationList)
            teams += " to " + std::to_string(goal);
        // The server's picture has no entry where there is no team, so an empty one here would be
        // a false difference.
        if (!teams.empty()) picture[in(region->regionID, unit->acctID)] = teams;
      }
    for (auto& [where, what] : picture) std::ranges::sort(what);
    return picture;
  }
  void expectSameWar() {
    pass(1);  // by then all changes have left
    Picture seen, real;
    // The outcome of the wait is not looked at: if the pictures stay different, the comparison
    // below fails and shows them.
    eventually([&] {
      frame();
      seen = onClient(), real = onServer();
      return seen == real;
    });
    // Removes what agrees, so a failure prints the differences alone. A place the client does not
    // know enters seen as an empty text and stays visible.
    for (const auto& [where, what] : onServer())
      if (seen[where] == what) seen.erase(where), real.erase(where);
    EXPECT_EQ(seen, real);
    EXPECT_EQ(store()->strongholdPlayerInfoList().size(), wars().warriors.size());
  }
};

// Also after a cut, when it still has the old map and takes no other one.
TEST_F(WarNewsTest, AClientThatIsToldOnlyOfChangesSeesTheSameWar) {
  logIn();
  server.war.campaign.book(account()->UID);
  EXPECT_TRUE(eventually([&] {
    frame();
    return NationWarCommon::isYourStrongHoldWarHappening();
  }));
  EXPECT_EQ(store()->warWorldInfo()->warRegionList,
            (std::vector{server.war.campaign.front(), server.war.campaign.back()}));
  store()->SyncStrongholdWarData(false);
  expectSameWar();
  pass(100);
  expectSameWar();
  // The same order twice has to result in one team, not two.
  order(5, 1, front);
  order(5, 1, front);
  EXPECT_TRUE(eventually([&] {
    frame();
    return store()->strongholdTeamDataList().size() == 1;
  }));
  expectSameWar();

  breakConnection();
  // The war goes on for four minutes without this client, which has to catch up after its login.
  clock.advance(engine::TimeSpan(0, 4, 0));
  logIn();
  expectSameWar();
  pass(30);
  expectSameWar();

  breakConnection();
  clock.advance(engine::TimeSpan(0, 16, 0));
  logIn();
  EXPECT_FALSE(store()->StrongholdDataSynced());
  EXPECT_FALSE(NationWarCommon::isYourStrongHoldWarHappening());
  EXPECT_TRUE(store()->strongholdTeamDataList().empty()) << "his team is free for other things";
}

}  // namespace
