/*
 * Loads models, map scenes, motions and icons from bundles that the tests offer, and checks what
 * each loader leaves behind: its return code, its cache entry and the number of uses of its
 * bundle. Much of this loading takes frames, so the tests step the engine, and for maps and
 * offered pictures also settle the background work, before they look at a result. Failures are
 * tested as closely as successes, since a loader that never ends would hold up whatever waits for
 * it.
 */
#include "assets/ImageManager.h"
#include "battle/preparation/MapCreator.h"
#include "battle/preparation/RobotAnimPreparation.h"
#include "battle/preparation/iconPreparations.h"
#include "core/Common.h"
#include "engine/core/Background.h"
#include "engine/system/files.h"
#include "engine/ui/Atlas.h"
#include "robots/models/ModelCreator.h"
#include "robots/models/RobotAnimManager.h"
#include "tests/assets/offerBundles.h"
#include "tests/core/DebugLines.h"
#include "tests/engine/core/fixture.h"

#include <gmock/gmock.h>

using Bundles = AssetBundleManager;
using testing::ElementsAre;

namespace {

class ModelLoadingTest : public engine::EngineTest {
 protected:
  // Packs a single asset; kind and path together decide whether a loader finds it. A wrong path
  // makes a bundle that arrives but lacks what was asked for.
  static std::string bundle(const std::string& kind, const std::string& path, const std::string& content) {
    return engine::Bundle::pack({{kind, path, content}});
  }
  // Bundles count under the lower-case name, although the test asks for the model as "Strange_hp".
  static int32_t uses() { return Bundles::Instance()->uses("robotpart", "strange_hp"); }
};

TEST_F(ModelLoadingTest, ABundleIsGivenBackOnlyByWhoeverTookIt) {
  offerBundles({{"robotpart", "strange_hp",
                 bundle("templates", "FBX/RobotPart/Strange_hp.json", R"({"name": "Strange"})")}});
  const Ref<Object> host = Object::make("Host");
  const auto first = ModelCreator::Create(*host, "robotpart", "Strange_hp");
  frames(2);
  ASSERT_TRUE(first->IsDone());
  EXPECT_EQ(first->model()->name(), "Strange");
  const auto second = ModelCreator::Create(*host, "robotpart", "Strange_hp");
  // No frame has passed since the call: with the bundle there already, the second creator has its
  // model at once, and a separate copy of it.
  EXPECT_EQ(second->model()->name(), "Strange");
  EXPECT_NE(second->model(), first->model());
  EXPECT_EQ(uses(), 1);
  // The second creator did not raise the count, so ending it must not lower it while the first
  // still holds the bundle.
  second->Terminate();
  EXPECT_EQ(uses(), 1);
  // Refs turn false when their object is gone. This one shows that the model outlives the creator
  // that made it.
  const Ref<Object> kept = first->model();
  first->Terminate();
  EXPECT_EQ(uses(), 0);
  frames(1);
  EXPECT_FALSE(first);
  EXPECT_TRUE(kept);
}

TEST_F(ModelLoadingTest, AModelThatIsNowhereEndsWithACode) {
  const Ref<Object> host = Object::make("Host");
  // Without any bundle of that name the code is there at once, without a frame.
  EXPECT_EQ(ModelCreator::Create(*host, "weapon", "nothing")->returnCode(), Common::ERROR_ASSET_IS_EMPTY);
  // This bundle does arrive, but holds no model under the expected path, which gives a different
  // code from a missing bundle.
  offerBundles({{"weapon", "empty", bundle("templates", "other.json", "{}")}});
  const auto wrong = ModelCreator::Create(*host, "weapon", "empty");
  frames(2);
  EXPECT_EQ(wrong->returnCode(), Common::ERROR_ASSET_TYPE_INVALID);
}

TEST_F(ModelLoadingTest, AMapsSceneIsFoundByItsRootOrBroken) {
  // The scene of Meadow has a root named "Map"; that of Marsh has only "Mud" and counts as broken.
  offerBundles({{"map", "meadow", bundle("scenes", "Meadow.json", R"({"objects": [{"name": "Map"}]})")},
                {"map", "marsh", bundle("scenes", "Marsh.json", R"({"objects": [{"name": "Mud"}]})")}});
  const Ref<Object> host = Object::make("Host");
  // The broken map comes first, so that the good one also proves that nothing of it stays in the
  // way.
  const std::pair<const char*, int32_t> maps[]{{"Marsh", Common::ERROR_ASSET_FORMAT_INVALID},
                                               {"Meadow", 0},
                                               {"Nowhere", Common::ERROR_ASSET_IS_EMPTY}};
  for (const auto& [name, code] : maps) {
    const auto creator = MapCreator::Create(*host, "map", name);
    // Waits for as long as the loader needs, but at most 50 frames, so that one that never ends
    // fails the test instead of hanging it.
    for (int i = 0; i < 50 && !creator->IsDone(); ++i) {
      frames(1);
      engine::module<engine::Background>().settle();
    }
    EXPECT_TRUE(creator->IsDone()) << name;
    EXPECT_EQ(creator->returnCode(), code) << name;
    // A model exists exactly when the code is 0.
    EXPECT_EQ(creator->model() != nullptr, code == 0) << name;
  }
}

TEST_F(ModelLoadingTest, AMotionThatFailsToLoadEndsItsStep) {
  offerBundles({{"robotanim", "broken", bundle("clips", "other.json", "{}")}});
  DebugLines log;
  std::vector<bool> ends;
  // Keeps the steps alive while they wait for their motions.
  std::vector<std::shared_ptr<RobotAnimPreparation>> steps;
  for (const char* id : {"motion0003_L", "broken", "nowhere"}) {
    steps.push_back(std::make_shared<RobotAnimPreparation>(id));
    steps.back()->Process([&](bool isSuccess, int32_t) { ends.push_back(isSuccess); });
  }
  frames(2);
  // In any order, as each step ends when its own load does.
  EXPECT_THAT(ends, testing::UnorderedElementsAre(true, false, false));
  EXPECT_THAT(log.errors, testing::Contains("Load Robot Animation Error: = 9 broken"));
  // The event is static, so a listener left by a finished step would still be called for later
  // motions.
  EXPECT_TRUE(RobotAnimManager::animReadyEvent.empty());
  EXPECT_EQ(Bundles::Instance()->uses("robotanim", "broken"), 0);
  EXPECT_FALSE(RobotAnimManager::Instance()->HasAnim("nowhere"));
}

TEST_F(ModelLoadingTest, APictureIsKeptUnderItsKeyAndAMissingOneHasAPlaceholder) {
  const std::string folder = testing::TempDir() + "icons-of-a-test";
  // The result converts to true on failure, hence ASSERT_FALSE. The asset's path follows the
  // folder of its kind, "pictures".
  ASSERT_FALSE(engine::writeFile(folder + "/pictures/Textures/piloticon/ada_icon.png",
                                 engine::encodePng(engine::Image(4, 4))));
  engine.resources.addFolder(folder);
  ImagePreparation::Cache icons;
  std::vector<bool> ends;
  const auto report = [&](bool isSuccess, int32_t) { ends.push_back(isSuccess); };
  std::make_shared<PilotIconPreparation>("ada", 1001, icons)->Process(report);
  std::make_shared<RobotIconPreparation>("kestrel", icons)->Process(report);
  std::make_shared<RobotIconPreparation>("nobody", icons)->Process(report);
  // No frames are run, so all three steps have reported within Process. The missing picture counts
  // as a success as well.
  EXPECT_THAT(ends, ElementsAre(true, true, true));
  // A pilot's picture is filed under the ID, not under "ada"; a robot's under its name.
  EXPECT_TRUE(icons.contains("1001"));
  EXPECT_EQ(icons.at("nobody"), engine::loadPicture("Textures/UnknownIcon/r0000"));
}

TEST_F(ModelLoadingTest, ABattleTakesThePicturesThatScreensHold) {
  const std::string file = engine::encodePng(engine::Image(4, 4));
  offerBundles({{"roboticon", "far", bundle("pictures", "Textures/roboticon/far.png", file)}});
  engine::TexturePtr held;
  ImageManager::Instance()->PerpareRobotIcon("far", [&](engine::TexturePtr icon) { held = std::move(icon); });
  frames(2);
  engine::module<engine::Background>().settle();
  ASSERT_TRUE(held);
  ImagePreparation::Cache icons;
  // No frames follow, so the picture can only come from what is already held. The comparison below
  // is of the texture itself, not of equal pixels.
  std::make_shared<RobotIconPreparation>("far", icons)->Process([](bool, int32_t) {});
  ASSERT_TRUE(icons.contains("far"));
  EXPECT_EQ(icons.at("far"), held);
}

}  // namespace
