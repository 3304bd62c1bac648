// The war's map over a store that the server fills: strongholds, routes, ships, badges and the camera.
#include "engine/fields/json.h"
#include "engine/input/Input.h"
#include "engine/system/files.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Camera.h"
#include "engine/view/MeshView.h"
#include "engine/view/Screen.h"
#include "tests/war/battlefield/MapController.h"
#include "tests/war/battlefield/WarStoreTest.h"
#include "war/battlefield/bar/BFControlPanel.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFFightingCorps.h"
#include "war/battlefield/map/BFHUDManager.h"
#include "war/battlefield/map/BFTeamIcon.h"
#include "war/battlefield/map/BFTransportIndicator.h"
#include "war/battlefield/map/BFTransportLine.h"
#include "war/battlefield/map/BFTransportShip.h"
#include "war/battlefield/map/Battlefield.h"
#include "wire/master/DSStuff.h"

using BattlefieldCommon::ServerTeamStatus;
using engine::Vec2;
using engine::Vec3;

namespace {

// A step of the engine in these tests, fifty to the second, so that spans such as 6.5 seconds can
// be run through quickly and with the same result.
constexpr float frame = 1.0f / 50;

// Builds the war's scene around a store that plays the server. A test calls load() or open(),
// tells the store something new through its Update methods, lets steps() pass where time matters,
// and then looks at the scene's objects themselves. The rows of the stronghold table stay in the
// fixture until load() hands them over, so a test can change them first.
class MapTest : public WarStoreTest {
 protected:
  // The screen gets its size here, before any camera exists, because what the camera shows and how
  // far a finger moves the map are checked against 1136 by 640.
  MapTest() {
    engine::fromJson(engine::readFile("devserver/world/warStrongholdList.json").value(), rows);
    engine::module<engine::Screen>().resize(1136, 640);
  }

  // Puts up one layout, 1 for the ridge and anything else for the delta, but starts nothing. The
  // tables must be in the store before prepare() builds the controller's records for that layout.
  void load(int32_t layout = 1) {
    auto tables = make<DSStuff>();
    tables->warStrongholdList = rows;
    store->UpdateStuffData(tables);
    // Loading takes several frames, so the engine is stepped until the scene is there;
    // Battlefield::instance is used by all that follows.
    const auto scene = engine.scenes.load(layout == 1 ? "BattlefieldRidge" : "BattlefieldDelta",
                                          engine::Scenes::Mode::added);
    while (!scene.done()) engine.step(frame);
    const auto camera = engine.templates.instantiate("battlefield/Camera");
    const auto ui = engine.templates.instantiate("ui/Root");
    engine.templates.instantiate("battlefield/Badges", ui.get());
    controller = Object::make("Controller")->add<MapController>();
    controller->mainCam = camera->componentInChildren<engine::Camera>();
    controller->uiCam = ui->componentInChildren<engine::Camera>();
    controller->prepare(layout);
  }
  // Stronghold 5 is nobody's; 4 and 6 are PKU's; 7 is USH's.
  void open(bool preview = false) {
    // Starts the map in the state most tests begin with. Without a preview the server first
    // confirms the owners from the table, with points to match: 100 for PKU, 0 for USH and 50 for
    // nobody, so that no stronghold of either country begins as contested.
    load();
    if (!preview) {
      List<StrongHoldAreaData> areas;
      for (const auto& [id, info] : controller->strongholdInfos())
        areas.push_back(area(id, info.owner, info.owner == PKU ? 100 : info.owner == USH ? 0 : 50));
      // Players 8 and 9 are made known with their countries, which is what later lets their teams
      // be counted for USH and PKU.
      store->UpdateNationWarFullMapData({}, {player(8, USH), player(9, PKU)}, areas);
    }
    // The map is started first, since the camera is given its object, and the badges come last.
    // The half second lets whatever begins with them settle.
    Battlefield::instance->Init(preview);
    BFCameraControl::instance->Init(Battlefield::instance->object(), preview, nullptr);
    BFHUDManager::instance->Init();
    steps(0.5f);
  }
  // Time is compared before each step, so a span is rounded up to whole frames: 0.09 seconds take
  // five of them.
  void steps(float seconds) {
    for (float passed = 0; passed < seconds; passed += frame) engine.step(frame);
  }

  Ref<BFStronghold> at(int32_t id) const { return Battlefield::instance->stronghold(id); }
  // Keeps the order of the list, so tests that use ElementsAre check the order of the neighbours
  // too.
  static std::vector<int32_t> idsOf(const std::vector<Ref<BFStronghold>>& all) {
    std::vector<int32_t> ids;
    for (const auto& sh : all) ids.push_back(sh->GetID());
    return ids;
  }
  // A stronghold can be tapped while its collider is enabled, so this reads the very switch that a
  // touch depends on, in the order of the map's list.
  std::vector<int32_t> targets() const {  // that can be tapped
    std::vector<int32_t> ids;
    for (const auto& sh : Battlefield::instance->strongholds)
      if (sh->component<engine::BoxCollider>()->isEnabled()) ids.push_back(sh->GetID());
    return ids;
  }
  // Finds active objects alone: a ship that has arrived is kept for later and drops out of this
  // count. To see those at rest as well, tests pass true to componentsInChildren themselves.
  template <class T>
  std::vector<Ref<T>> shown() const {
    return Battlefield::instance->object().componentsInChildren<T>();
  }
  Ref<Object> effect(int32_t id, const char* name) const { return at(id)->object().findNearest(name); }

  // So many teams of that player leave for the goal.
  void setOut(int64_t account, int32_t from, int32_t goal, size_t teams) {
    // One unit that keeps no team in the stronghold and has all of them leaving. The three lists
    // run side by side, one entry a team, so they must be of the same length; every team has 15
    // seconds to go.
    const auto leaving = unit(account, 0, static_cast<uint8_t>(goal));
    auto& leaves = *leaving->m_leavingTeam;
    leaves.teamslotList.resize(teams, 1);
    leaves.countryDestinationList.resize(teams, static_cast<uint8_t>(goal));
    leaves.expiryTimeList.resize(teams, now + 15);
    // With no teams the unit is still reported, but without anything leaving, which is how the map
    // learns that this player's traffic has ended.
    if (teams == 0) leaving->m_leavingTeam = nullptr;
    store->UpdateStrongholdPopulationList({region(from, {leaving})});
  }

  List<WarStrongholdDS> rows;
  Ref<MapController> controller;
};

// --- strongholds and routes ---

TEST_F(MapTest, BothMapsHaveTheirStrongholdsWhereTheTableSays) {
  for (const int32_t layout : {1, 2}) {
    load(layout);
    size_t count = 0;
    for (const auto& row : rows) {
      if (row->localID != layout) continue;
      ++count;
      const auto sh = at(row->areaID);
      ASSERT_TRUE(sh);
      EXPECT_EQ(sh->GetID(), row->areaID);
      // The table counts in hundredths of the scene's unit, and its Y is the scene's z: a row with
      // 250 and -100 stands at (2.5, 0, -1).
      const Vec3 place = sh->object().position() * 100.0f;
      EXPECT_NEAR(distance(place, Vec3(row->XaxisSet, 0, row->YaxisSet)), 0, 0.01f);
    }
    EXPECT_EQ(Battlefield::instance->strongholds.size(), count);
    // The old map goes, and a frame passes, before the next is loaded, so that at() asks the
    // layout under test.
    engine.scenes.unload(layout == 1 ? "BattlefieldRidge" : "BattlefieldDelta");
    engine.step(frame);
  }
}

TEST_F(MapTest, OneLineOfDotsJoinsTwoNeighboursWhoeverListsTheOther) {
  // The entries x, 99 and 0 name no stronghold and have to be passed over without losing the 7
  // behind them. 4 and 7 list each other, while 6 does not list 4 back. The rows are changed
  // before open(), which hands them to the store.
  for (const auto& row : rows)
    if (row->localID == 1) row->areaRoute = row->areaID == 4 ? "6|x|99|0|7" : row->areaID == 7 ? "4" : "";
  open();
  EXPECT_THAT(idsOf(at(4)->GetNeightbours()), ElementsAre(6, 7));
  // Neighbours come from a stronghold's own row, so 6 has none although 4 names it. The line
  // between them is drawn all the same, and the pair 4 and 7 gets one line, not two.
  EXPECT_THAT(idsOf(at(6)->GetNeightbours()), IsEmpty());
  std::vector<std::string> lines;
  for (const auto& line : shown<BFTransportLine>())
    lines.push_back(line->name() + ": " + std::to_string(line->object().childCount()));
  EXPECT_THAT(lines, ElementsAre("Line 4-6: 9", "Line 4-7: 9"));  // 3.39 and 3.41 long
}

TEST_F(MapTest, OnlyTargetsOfAMarchCanBeTapped) {
  open();
  const auto all = targets();
  EXPECT_EQ(all.size(), 12u);
  // A team that is not on the map yet may land at its own country's strongholds, which are these
  // five; nobody's stronghold 5 is left out.
  Battlefield::instance->ShowValidDeploy(PKU);
  EXPECT_THAT(targets(), ElementsAre(1, 2, 3, 4, 6));
  EXPECT_TRUE(effect(1, "red_hexagon")->isActive());
  // The rows build on each other: the last one asks for a start that does not exist and must leave
  // the targets that the row before it has set.
  const std::pair<int32_t, std::vector<int32_t>> moves[] = {
      {5, {2, 7, 9}},     // from nobody's stronghold to all
      {4, {2, 3, 6, 7}},  // from an own one, too
      {7, {4, 5}},        // never from one of the enemy's to the next
      {0, {4, 5}},        // no place: nothing changes
  };
  for (const auto& [from, to] : moves) {
    Battlefield::instance->ShowValidMove(PKU, from);
    EXPECT_EQ(targets(), to) << from;
  }
  Battlefield::instance->BackToNormal();
  EXPECT_EQ(targets(), all);
  EXPECT_FALSE(effect(1, "red_hexagon")->isActive());
}

TEST_F(MapTest, AStrongholdThatChangesHandsBurstsOnceAndFightsShowForAWhile) {
  open();
  // Read anew at each call, because the texture is exchanged when the owner changes.
  const auto skin = [&] { return at(6)->component<engine::MeshView>()->materials.front()->texture->name; };
  EXPECT_EQ(skin(), "battlefield/skin_pku");
  EXPECT_FALSE(effect(6, "Nwar_ChangeBlue_effect")->isActive());
  store->UpdateStrongholdAreaDataList({area(6, USH, 30)});
  EXPECT_EQ(skin(), "battlefield/skin_ush");
  EXPECT_TRUE(effect(6, "Nwar_ChangeBlue_effect")->isActive());
  EXPECT_TRUE(effect(6, "battle_effect")->isActive());
  // The two effects have different lengths: after 14 seconds the burst of the new owner is over
  // while the fight still shows, and after 15.2 the fight is gone as well.
  steps(14);
  EXPECT_FALSE(effect(6, "Nwar_ChangeBlue_effect")->isActive());
  EXPECT_TRUE(effect(6, "battle_effect")->isActive());
  steps(1.2f);
  EXPECT_FALSE(effect(6, "battle_effect")->isActive());
}

// A lost connection hides some changes: the server tells everything again.
TEST_F(MapTest, WhatWasMissedIsShownWithoutABurst) {
  open();
  // Any report of a changed owner fails the test, since other listeners would take it for
  // something that has just happened.
  BattlefieldMain::StrongholdOwnerChangedEvent.add(this, [](int32_t, int32_t) { ADD_FAILURE(); });
  // After StrongholdFinish the next full map counts as a new beginning. Stronghold 6 passes from
  // PKU to USH here just as in the test before, but quietly.
  store->StrongholdFinish(0);
  store->UpdateNationWarFullMapData({}, {}, {area(6, USH, 0)});
  EXPECT_EQ(at(6)->GetOwner(), USH);
  EXPECT_FALSE(effect(6, "Nwar_ChangeBlue_effect")->isActive());
}

// --- traffic ---

TEST_F(MapTest, TheMoreARouteIsUsedTheMoreOftenAShipSetsOut) {
  open();
  // Pairs of teams on the route and ships under way. They sit on both sides of each limit: 15
  // teams still give two ships and 16 give three, 45 still give three and 46 give seven.
  const std::pair<size_t, size_t> ships[] = {{1, 2}, {15, 2}, {16, 3}, {45, 3}, {46, 7}};  // in 6.5 seconds
  for (const auto& [teams, expected] : ships) {
    setOut(8, 8, 7, teams);
    steps(6.5f);
    EXPECT_EQ(shown<BFTransportShip>().size(), expected) << teams;
    // The traffic ends and eight seconds let the last ships arrive, so that each round counts from
    // zero.
    setOut(8, 8, 7, 0);
    steps(8);
    EXPECT_EQ(shown<BFTransportShip>().size(), 0u);
  }
}

TEST_F(MapTest, ArrowsOfBothCountriesTakeTurnsUntilTheirTrafficEnds) {
  open();
  // Both players have a team leaving 4 for 7, so two countries want to show their arrow on the
  // same line.
  store->UpdateStrongholdPopulationList({region(4, {unit(8, 0, 7), unit(9, 0, 7)})});
  // Looks ten times a second and notes a side when it differs from the last, with 0 for no arrow.
  // An arrow that follows another of its own side therefore adds nothing to the list.
  const auto passes = [&](float seconds) {
    std::vector<int32_t> sides;
    for (int i = 0; i < seconds * 10; ++i) {
      const auto arrows = shown<BFTransportIndicator>();
      EXPECT_LE(arrows.size(), 1u);
      const int32_t side = arrows.empty() ? 0 : arrows.front()->side;
      if (sides.empty() || sides.back() != side) sides.push_back(side);
      // Five times 0.02 added up as floats stays just below 0.1, so asking for 0.1 would run a
      // sixth frame and stretch the measured span.
      steps(0.09f);  // five frames
    }
    return sides;
  };
  EXPECT_THAT(passes(9), ElementsAre(USH, PKU, USH));  // 3.4 seconds each
  // At nine seconds the third arrow, USH's, has been out since about 6.8 and runs until 10.2. It
  // is allowed to finish, and from then on PKU's follow one another. PKU's last arrow ends in the
  // same way before the line falls empty.
  setOut(8, 4, 7, 0);                                  // its arrow is on its way
  EXPECT_THAT(passes(9), ElementsAre(USH, PKU));
  setOut(9, 4, 7, 0);
  EXPECT_THAT(passes(6), ElementsAre(PKU, 0));
  store->UpdateStrongholdPopulationList({region(4, {unit(8, 0, 6)})});  // another route
  for (const auto& arrow : shown<BFTransportIndicator>()) EXPECT_EQ(arrow->side, USH);
}

TEST_F(MapTest, AnOwnTeamThatIsOnItsWayWhenTheMapOpensIsThere) {
  // Uses load() and not open(), because the march has to be in the store before the map is
  // started.
  load();
  const auto march = make<StrongholdTeamData>({.teamslot = 1,
                                               .status = static_cast<int32_t>(ServerTeamStatus::Moving),
                                               .areaID = 4,
                                               .destAreaID = 6,
                                               .actionCDExpiredTime = now + 10,
                                               .blood = 80});
  store->UpdateStrongholdTeamDataList({march}, {}, 0);
  store->UpdateNationWarFullMapData({}, {}, {area(4, PKU, 100)});
  // This request comes too early to be carried out, and Init must make up for it with one ship,
  // neither none nor two.
  Battlefield::instance->SetupTeamShipping(1);  // as the records do, before there are routes
  Battlefield::instance->Init(false);
  const auto ships = shown<BFTransportShip>();
  ASSERT_EQ(ships.size(), 1u);
  const Vec3 from = at(4)->object().position(), to = at(6)->object().position();
  const Vec3 gone = ships.front()->object().position() - from;
  // A third of the way is done because the whole trip takes 15 seconds and 10 are left. The dot
  // product measures progress along the route and ignores any offset to the side or in height.
  EXPECT_NEAR(dot(gone, normalize(to - from)), distance(from, to) / 3, 0.01f);
  steps(15.1f);
  EXPECT_THAT(shown<BFTransportShip>(), IsEmpty());
}

TEST_F(MapTest, ShipsAreUsedAgainAndMoreAreMadeOnlyWhenAllAreOut) {
  open();
  std::vector<Ref<BFTransportShip>> out;
  // Takes a ship and sends it off for so many seconds. The list remembers which object each call
  // received.
  const auto sail = [&](int64_t seconds) {
    out.push_back(Battlefield::instance->SpwanShip());
    out.back()->Setup(PKU, false, {}, {1, 0, 0}, now, now + seconds);
  };
  // All sixty stay out for 900 seconds but the one at index 20, which is back after one second.
  // The next call must receive that very ship, and the call after it finds none free: 62 calls end
  // with 61 objects.
  for (int i = 0; i < 60; ++i) sail(i == 20 ? 1 : 900);
  steps(1.1f);
  sail(900);
  EXPECT_EQ(out.back(), out[20]);
  sail(900);
  EXPECT_EQ(Battlefield::instance->object().componentsInChildren<BFTransportShip>(true).size(), 61u);
}

TEST_F(MapTest, UpToFiveRobotsStandForTheTeamsOfACountry) {
  // One robot stands for each ten teams begun, and five are the most: 10 teams give one, 11 give
  // two, 41 give five, and 999 stay at five. Zero and below give none.
  const std::pair<int32_t, int32_t> units[] = {{-1, 0}, {0, 0}, {1, 1}, {10, 1}, {11, 2}, {41, 5}, {999, 5}};
  for (const auto& [teams, expected] : units) EXPECT_EQ(BFFightingCorps::GetUnitNum(teams), expected);
  open();
  // Player 77 was never told to the store, so his 50 teams belong to no country and must not
  // appear in either row.
  store->UpdateStrongholdPopulationList({region(4, {unit(8, 11), unit(9, 3), unit(77, 50)})});
  const auto count = [&](const char* row) {
    size_t active = 0;
    for (const auto& each : at(4)->object().findNearest(row)->children()) active += each->isActive();
    return active;
  };
  EXPECT_EQ(count("pku"), 1u);
  EXPECT_EQ(count("ush"), 2u);
  store->UpdateStrongholdPopulationList({region(4, {unit(8, 0), unit(9, 3)})});
  EXPECT_EQ(count("pku"), 1u);
  EXPECT_EQ(count("ush"), 0u);
}

// --- badges ---

class BadgeTest : public MapTest {
 protected:
  // The badges are found by their place among the manager's children, which has to follow the
  // strongholds' numbers: number 1 is child 0.
  Ref<BFStrongholdIcon> badge(int32_t id) const {
    return BFHUDManager::instance->object().child(static_cast<size_t>(id - 1)).component<BFStrongholdIcon>();
  }
};

TEST_F(BadgeTest, ABadgeTellsWhoseAndOfWhichKind) {
  open();
  EXPECT_EQ(*badge(1)->spriteIcon->sprite, "Team_Red_Base01");
  EXPECT_EQ(*badge(5)->spriteIcon->sprite, "Team_Grey_Base03");
  EXPECT_EQ(*badge(8)->spriteIcon->sprite, "Team_Blue_Base02");
  // The owner sets the colour and the stronghold's kind the number, so 8 turns from blue to grey
  // and keeps Base02.
  store->UpdateStrongholdAreaDataList({area(8, 0, 50)});
  EXPECT_EQ(*badge(8)->spriteIcon->sprite, "Team_Grey_Base02");
}

TEST_F(BadgeTest, TheBarShowsWhileAStrongholdIsContested) {
  open();
  EXPECT_FALSE(badge(1)->setSliderGO->isActive());
  EXPECT_TRUE(badge(5)->setSliderGO->isActive());  // nobody's
  EXPECT_FALSE(badge(7)->setSliderGO->isActive());

  store->UpdateStrongholdAreaDataList({area(1, PKU, 60)});
  EXPECT_TRUE(badge(1)->setSliderGO->isActive());
  EXPECT_FLOAT_EQ(*badge(1)->sliderRed->value, 0.6f);
  // Points fell from 100 to 60, which is USH's gain, so the glow is blue although PKU still owns
  // the place.
  EXPECT_TRUE(badge(1)->setGlow->isActive());
  EXPECT_EQ(*badge(1)->spriteGlow->sprite, "small_bar_glow_blue");
  steps(9);
  // The second loss starts the glow's ten seconds anew: 18 seconds after the first loss it still
  // glows, and it goes out about ten after the second.
  store->UpdateStrongholdAreaDataList({area(1, PKU, 50)});  // it glows for longer
  steps(9);
  EXPECT_TRUE(badge(1)->setGlow->isActive());
  steps(1.1f);
  EXPECT_FALSE(badge(1)->setGlow->isActive());
}

// The owner changes before the points: the bar goes by what both are in the end.
TEST_F(BadgeTest, ALostStrongholdHasNoBar) {
  open();
  store->UpdateStrongholdAreaDataList({area(1, PKU, 10)});
  // When the new owner arrives the points are still 10, which would call for a bar. The 0 that
  // follows makes the place wholly USH's, and the bar has to go.
  store->UpdateStrongholdAreaDataList({area(1, USH, 0)});
  EXPECT_FALSE(badge(1)->setSliderGO->isActive());
}

TEST_F(BadgeTest, AnAttackIsOverWhenItsBurstIs) {
  open();
  int over = 0;
  // There is no badge 99: the answer is false and the callback stays uncalled, as the count in the
  // first round shows.
  EXPECT_FALSE(BFHUDManager::instance->ShowAttackEffect(99, [&] { ++over; }));
  // The second round proves that a burst can be started again and that an old callback is not
  // called along with the new one.
  for (int round = 1; round <= 2; ++round) {
    EXPECT_TRUE(BFHUDManager::instance->ShowAttackEffect(4, [&] { ++over; }));
    EXPECT_TRUE(badge(4)->setEffectAttack->isActive());
    steps(0.6f);
    EXPECT_EQ(over, round - 1);
    steps(0.6f);
    EXPECT_EQ(over, round);
    EXPECT_FALSE(badge(4)->setEffectAttack->isActive());
  }
}

TEST_F(BadgeTest, AMarchingTeamIsMarkedWhereItIsExpected) {
  open();
  // The icon of slot 2 at index 1, as its sprite's name, or nothing while it is hidden.
  const auto mark = [&](int32_t id) -> std::string {
    const auto& icon = badge(id)->teamIcons[1];
    return icon->object().isActive() ? *icon->spriteBG->sprite : "";
  };
  const auto push = [&](ServerTeamStatus status, int64_t seconds) {
    store->UpdateStrongholdTeamDataList({make<StrongholdTeamData>({.teamslot = 2,
                                                                   .status = static_cast<int32_t>(status),
                                                                   .areaID = 4,
                                                                   .destAreaID = 6,
                                                                   .actionCDExpiredTime = now + seconds,
                                                                   .blood = 80})},
                                        {}, 0);
    return mark(4) + "|" + mark(6);
  };
  // A moving team is marked at its goal, a fighting one where it stands, and one under repair
  // nowhere. Once the time of a fight has run out, the team there is marked as ready.
  EXPECT_EQ(push(ServerTeamStatus::Moving, 9), "|team_move");
  EXPECT_EQ(push(ServerTeamStatus::Fighting, 9), "team_attack|");
  EXPECT_EQ(push(ServerTeamStatus::Repairing, 9), "|");
  EXPECT_EQ(push(ServerTeamStatus::Fighting, -1), "team_ready|");
  const auto flashes = [&] { return badge(4)->teamIcons[1]->setFlash->isActive(); };
  // The event carries the number of the slot, and -1 when no team is selected any more.
  BFControlPanel::teamSelectedEvent(2);
  EXPECT_TRUE(flashes());
  BFControlPanel::teamSelectedEvent(-1);
  EXPECT_FALSE(flashes());
}

TEST_F(BadgeTest, APreviewShowsOwnersAndHearsNothing) {
  open(true);
  EXPECT_FALSE(badge(5)->setSliderGO->isActive());
  EXPECT_EQ(*badge(1)->spriteIcon->sprite, "Team_Red_Base01");
  // Raised by hand, since a preview gets no such news from open(). The missing effect shows that
  // the map does not listen.
  BattlefieldMain::StrongholdPointChangedEvent(5, 20);
  EXPECT_FALSE(effect(5, "battle_effect")->isActive());
  EXPECT_THAT(shown<BFTransportLine>(), testing::SizeIs(18));
  // Inactive objects are counted too, so a preview has not even a stock of ships.
  EXPECT_THAT(Battlefield::instance->object().componentsInChildren<BFTransportShip>(true), IsEmpty());
}

// --- the camera ---

class FieldCameraTest : public MapTest {
 protected:
  engine::Input& input = engine::module<engine::Input>();

  BFCameraControl& camera() { return *BFCameraControl::instance; }
  Vec3 pivot() { return camera().trPivot->position(); }
  float turn() { return camera().trPivot->localAngles().y; }
  // Each stage of the touch gets its own frame, as the camera would otherwise miss the press or
  // the movement between two looks at the input.
  void drag(Vec2 by) {
    input.press(0, {500, 300});
    follow();
    input.move(0, Vec2(500, 300) + by);
    follow();
    input.release(0);
    follow();
  }
  // The controller hands the camera each fixed step.
  void follow() {
    engine.step(frame);
    camera().HandleInput();
  }
};

TEST_F(FieldCameraTest, ATapFromAboveLeadsToTheStrongholdAndBack) {
  open();
  const Vec3 place = at(7)->object().position();
  camera().MoveTo(place, true);  // a selected team: not from above
  EXPECT_FALSE(camera().isTweening());
  camera().MoveTo(place, false);
  // A second order during the flight is ignored, so the camera still ends at 7 and not at the
  // origin.
  camera().MoveTo({}, false);  // dropped
  steps(0.6f);
  EXPECT_FALSE(camera().topView());
  EXPECT_FALSE(camera().isTweening());
  EXPECT_NEAR(distance(pivot(), place), 0.75f, 0.001f);
  const Vec3 seen = controller->mainCam->worldToViewport(place + Vec3(0, 0.7f, 0));
  EXPECT_NEAR(distance(Vec2(seen), Vec2(0.5f)), 0, 0.1f);  // the tower stands in the middle

  camera().MoveTo(at(4)->object().position(), true);  // to a result
  steps(0.6f);
  // The trip to 4 began from the side and does not replace the view to return to, which is still
  // the one from above with the pivot at the centre.
  camera().BackToLastView();
  steps(0.6f);
  EXPECT_TRUE(camera().topView());
  EXPECT_NEAR(length(pivot()), 0, 0.001f);

  camera().SwitchView();
  steps(0.6f);
  camera().MoveTo(at(4)->object().position(), false);
  steps(0.6f);
  camera().BackToLastView();  // that was the view from the side
  EXPECT_FALSE(camera().isTweening());
}

TEST_F(FieldCameraTest, FourTurnsLeadRound) {
  open();
  camera().RotateView();  // not from above
  EXPECT_FALSE(camera().isTweening());
  camera().SwitchView();
  steps(0.6f);
  // A quarter turn each time, and from 315 the angle wraps round to 45 instead of growing to 405.
  for (const float angle : {45, 135, 225, 315, 45}) {
    EXPECT_NEAR(turn(), angle, 0.01f);
    camera().RotateView();
    steps(0.6f);
  }
}

TEST_F(FieldCameraTest, AFingerMovesTheMapUpToItsEdges) {
  open();
  drag({100, 0});
  EXPECT_EQ(pivot(), Vec3(0));  // from above all is in sight
  camera().SwitchView();
  steps(0.6f);
  drag({100, 0});
  // A hundred pixels are one unit of the map at this screen size. With the view turned by 45
  // degrees that unit is shared between x and z.
  EXPECT_NEAR(length(pivot()), 1, 0.001f);
  EXPECT_LT(pivot().x, 0);  // turned with the view
  EXPECT_GT(pivot().z, 0);
  const Vec3 before = pivot();
  // While the second finger is down the first moves nothing, and letting go leaves no jump behind
  // either.
  input.press(1, {100, 100});  // a second finger
  follow();
  drag({100, 0});
  input.release(1);
  follow();
  EXPECT_EQ(pivot(), before);
  drag({3000, 0});
  // Thirty units along the diagonal would be about 21 on each axis, so both are stopped at the
  // map's limits.
  EXPECT_EQ(pivot(), Vec3(-8.2f, 0, 4.2f));
}

TEST_F(FieldCameraTest, TheWholeMapIsInSightOnEveryScreen) {
  open();
  // Three shapes from 4:3 to 2:1. Strongholds 1 and 12 have to keep two hundredths of the width
  // free at the side, after the camera has had time to adapt.
  for (const auto& [width, height] : {std::pair(1136, 640), {1024, 768}, {1280, 640}}) {
    engine::module<engine::Screen>().resize(width, height);
    steps(0.4f);
    for (const int32_t base : {1, 12}) {
      const Vec3 seen = controller->mainCam->worldToViewport(at(base)->object().position());
      EXPECT_TRUE(seen.x > 0.02f && seen.x < 0.98f) << width << " " << base << " " << seen.x;
    }
  }
  const float whole = controller->mainCam->fieldOfView;
  camera().Zoom();
  steps(0.3f);
  EXPECT_FLOAT_EQ(controller->mainCam->fieldOfView, 22);
  EXPECT_NE(whole, 22);
}

}  // namespace
