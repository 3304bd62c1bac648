/*
 * Drives the viewer that shows a robot on a turntable: parts take each other's slots, a weapon
 * goes to the hand of the body, and a focused part stays bright while the rest darkens. The
 * turntable also carries a wheel base that is not the viewer's and has to survive every clearing.
 * A second fixture offers models that arrive some frames after the request, and hides, empties or
 * destroys the viewer in the meantime. Nothing unwanted may then remain in the world, nor any use
 * of a bundle.
 */
#include "assets/AssetBundleManager.h"
#include "engine/animation/Animator.h"
#include "engine/view/SkinView.h"
#include "robots/models/ModelCreator.h"
#include "robots/models/ShowingUnit.h"
#include "tests/assets/offerBundles.h"
#include "tests/engine/core/fixture.h"

#include <gmock/gmock.h>

namespace {

class ShowingUnitTest : public engine::EngineTest {
 protected:
  // The order counts: the stand has to exist before the turntable is made below it.
  Ref<Object> stand = Object::make("Stand"), turntable = Object::make("Turntable", stand.get());
  Ref<ShowingUnit> viewer;

  ShowingUnitTest() {
    Object::make("garage_WheelBase", turntable.get());
    viewer = Object::make("Viewer")->add<ShowingUnit>();
    viewer->UnitParent = turntable;
  }
  // Names of the direct children only, so bones and weapons deeper down do not appear.
  std::vector<std::string> shown() const {
    std::vector<std::string> names;
    for (const auto& child : turntable->children()) names.push_back(child->name());
    return names;
  }
  // The part has to be on the turntable already, as the result of the search is used at once.
  Object& part(const char* name) const { return *turntable->find(name); }
  static engine::Color tint(const Object& part) {
    return part.componentInChildren<engine::SkinView>()->materials[0]->color;
  }
};

TEST_F(ShowingUnitTest, PartsReplaceEachOtherAndMoveAlike) {
  viewer->showBasicModel();
  EXPECT_THAT(shown(), testing::UnorderedElementsAre("garage_WheelBase", "r0000_upperbody", "r0000_lowerbody",
                                                     "r0000_arms", "r0000_back"));
  viewer->generateModel("", "kestrel_body", 1, true, true);
  // Asking for a model that does not exist still removes the old arms, so slot 3 ends up empty.
  viewer->generateModel("", "no such model", 3, true, true);  // empties its slot
  frames(2);
  EXPECT_THAT(shown(), testing::UnorderedElementsAre("garage_WheelBase", "r0000_lowerbody", "r0000_back",
                                                     "kestrel_body"));
  viewer->generateWeapon("", "line_saber", 2, false, false);
  frames(3);
  Object* weapon = part("kestrel_body").findNearest("Weapon Model");
  ASSERT_TRUE(weapon);
  EXPECT_EQ(weapon->parent()->name(), "Bip01 R Hand");
  // The new body and the old backpack have to be in the same state, or the parts of one robot
  // would move apart.
  for (const char* name : {"kestrel_body", "r0000_back"})
    EXPECT_EQ(part(name).component<engine::Animator>()->state(), "garage0002_L") << name;
  viewer->DistroyChildren();
  EXPECT_THAT(shown(), testing::ElementsAre("garage_WheelBase"));
}

TEST_F(ShowingUnitTest, APartIsTintedWithoutItsTwinElsewhere) {
  viewer->generateModel("", "kestrel_body", 1, true, true);
  viewer->generateModel("", "kestrel_backpack", 4, true, true);
  viewer->focusModelPart(Common::RobotPart::Backpack);
  // The focus on the backpack darkens the body, leaves the backpack at full colour and turns the
  // stand by 180 degrees.
  EXPECT_LT(tint(part("kestrel_body")).r, 0.3f);
  EXPECT_EQ(tint(part("kestrel_backpack")).r, 1);
  EXPECT_NEAR(stand->localAngles().y, 180, 0.01f);
  // Made from the same template after the tint. If the viewer coloured the shared material, this
  // one would come out dark too.
  const auto twin = engine.templates.instantiate("FBX/RobotPart/kestrel_body_hp");
  EXPECT_EQ(tint(*twin).r, 1);
}

// Models that come from the server, some frames after they were asked for.
class LateModels : public ShowingUnitTest {
 protected:
  // The root of each offered model is named "strange". A viewer that takes one over renames it, so
  // the old name marks a model that nobody took.
  LateModels() {
    const auto model = [](const std::string& category, const std::string& name, const std::string& path) {
      return OfferedBundle{category, name,
                           engine::Bundle::pack({{"templates", path + ".json", R"({"name": "strange"})"}})};
    };
    offerBundles({model("robotpart", "late_hp", "FBX/RobotPart/late_hp"),
                  model("robotpart", "later_hp", "FBX/RobotPart/later_hp"),
                  model("weapon", "club", "FBX/Weapon/club")});
  }
  // Searches the whole world, not just the turntable, because an unclaimed model may lie anywhere.
  bool isLeftOver() const { return engine.world.find("strange") || engine.world.find("Weapon Model"); }
};

TEST_F(LateModels, AScreenThatIsHiddenMeanwhileIsWholeWhenItComesBack) {
  viewer->generateModel("", "late", 1, true, true);
  viewer->object().setActive(false);
  // Both models and their frames pass while the viewer is inactive, so the part has to be there as
  // soon as the viewer is shown, without another frame.
  frames(5);
  viewer->object().setActive(true);
  EXPECT_THAT(shown(), testing::ElementsAre("garage_WheelBase", "late"));
}

TEST_F(LateModels, WhatNobodyWantsAnyMoreGoes) {
  viewer->generateModel("", "late", 1, true, true);
  // Takes slot 1 while the first model is still on its way; that one must not push it out when it
  // arrives.
  viewer->generateModel("", "kestrel_body", 1, true, true);
  viewer->generateWeapon("", "club", 2, false, false);
  viewer->DestroyWeapon();
  frames(5);
  EXPECT_THAT(shown(), testing::ElementsAre("garage_WheelBase", "kestrel_body"));
  EXPECT_FALSE(part("kestrel_body").findNearest("Weapon Model"));
  viewer->generateModel("", "later", 4, true, true);
  // The request for "later" is dropped before the model arrives. The frames after it give it the
  // time to turn up wrongly.
  viewer->DistroyChildren();
  frames(5);
  EXPECT_THAT(shown(), testing::ElementsAre("garage_WheelBase"));
  EXPECT_FALSE(isLeftOver());
}

TEST_F(LateModels, AViewerThatGoesAtAnyTimeLeavesNothingBehind) {
  // Destroys the viewer after 0 to 4 frames, to meet the loading at different stages.
  for (int wait = 0; wait < 5; ++wait) {
    // Otherwise a later round could find the model of an earlier one ready and never wait for it.
    ModelCreator::ClearCache();
    const auto passing = Object::make("Viewer")->add<ShowingUnit>();
    passing->UnitParent = turntable;
    passing->generateModel("", "late", 1, true, true);
    passing->generateWeapon("", "club", 2, false, false);
    frames(wait);
    passing->object().destroyNow();
    // Gives loads that were under way the time to arrive before the leftovers are counted.
    frames(5);
    EXPECT_FALSE(isLeftOver()) << wait;
    EXPECT_EQ(AssetBundleManager::Instance()->uses("robotpart", "late_hp"), 0) << wait;
    EXPECT_EQ(AssetBundleManager::Instance()->uses("weapon", "club"), 0) << wait;
  }
}

}  // namespace
