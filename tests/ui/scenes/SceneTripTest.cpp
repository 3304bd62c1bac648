/*
 * Lets scenes arrive one after another and checks which callbacks of a SceneTrip are called: one
 * at EMPTY, one at Home, and none once the trip is over.
 */
#include "ui/scenes/SceneTrip.h"

#include <gtest/gtest.h>

namespace {

using Scenes = GameManager::Scenes;

struct SceneTrips : testing::Test {
  std::string done;
  void begin(const std::string& name) {
    SceneTrip::begin({.through = {Scenes::Novel, Scenes::EMPTY},
                      .empty = [this, name] { done += name + " passes "; },
                      .home = [this, name] { done += name + " is home "; }});
  }
  std::string go(std::initializer_list<Scenes> scenes) {
    for (const Scenes scene : scenes) SceneTrip::arrive(scene);
    return std::exchange(done, "");
  }
  // The trip is static and its callbacks hold this, so it must not outlive the fixture.
  ~SceneTrips() override { SceneTrip::end(); }
};

TEST_F(SceneTrips, LeadHomeOnce) {
  begin("a");
  EXPECT_EQ(go({Scenes::Novel, Scenes::EMPTY, Scenes::Novel, Scenes::Home}), "a passes a is home ");
  EXPECT_EQ(go({Scenes::Novel, Scenes::Home}), "");
}

TEST_F(SceneTrips, ANewOneTakesThePlaceOfTheLast) {
  begin("a"), begin("b");
  EXPECT_EQ(go({Scenes::Novel, Scenes::Home}), "b is home ");
}

TEST_F(SceneTrips, EndWhereTheyDoNotLead) {
  begin("a");
  // Title is not among the scenes in through, so the trip ends there and Home comes too late.
  EXPECT_EQ(go({Scenes::Title, Scenes::Home}), "");
}

}  // namespace
