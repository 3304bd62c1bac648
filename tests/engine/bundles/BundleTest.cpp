/*
 * Packs small bundles in memory and checks what becomes of them: opened for the engine's
 * resources, kept in the cache by address and version, read by templates without being opened, or
 * refused. Damage is dealt with in two stages. A wrong index makes Bundle::open throw, while a
 * damaged content shows only when that file's bytes are asked for. Pictures are decoded aside and
 * handed over later.
 */
#include "engine/animation/Animator.h"
#include "engine/bundles/takePicture.h"
#include "engine/core/Background.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

using Bundles = EngineTest;

TEST_F(Bundles, AnOpenBundleServesScenesAndTemplates) {
  const std::string archive =
      Bundle::pack({{"scenes", "Far.json", R"({"objects": [{"template": "far/thing"}]})"},
                    {"templates", "far/thing.json", R"({"name": "thing"})"}});
  ASSERT_TRUE(BundleCache::keep("http://example.test/far", 3, archive));
  // The version must match exactly. One that is older than the kept one is not served from it.
  EXPECT_FALSE(BundleCache::find("http://example.test/far", 2));
  const BundlePtr bundle = BundleCache::find("http://example.test/far", 3);
  ASSERT_TRUE(bundle);
  EXPECT_GT(BundleCache::bytesUsed(), archive.size() - 1);
  engine.resources.open(bundle);
  engine.scenes.load("Far");
  // load only asks for the scene. It is built in this step, so the bundle has to stay open until
  // then.
  engine.step(0);
  EXPECT_TRUE(engine.world.find("thing"));
  engine.resources.close(bundle);
  EXPECT_FALSE(engine.resources.text("scenes", "Far.json"));
  BundleCache::clear();
  EXPECT_EQ(BundleCache::bytesUsed(), 0u);
}

TEST_F(Bundles, ATemplateStaysWholeWithoutItsBundleBeingOpen) {
  // Makes bundles with the same paths that differ only in where the arm is, so that the arm's
  // place tells which bundle an object came from.
  const auto robotWith = [](const std::string& place) {
    return Bundle::open(Bundle::pack(
        {{"templates", "far/robot.json",
          R"({"children": [{"template": "far/arm"}], "components": [{"is": "Animator"}]})"},
         {"templates", "far/arm.json", R"({"name": "arm", "position": )" + place + "}"},
         {"clips", "far/wave.json",
          R"({"tracks": [{"path": "arm", "what": "angles", "keys": [[0, 0, 9, 0]]}], "length": 2})"}}));
  };
  BundlePtr bundle = robotWith("[1, 0, 0]");
  const auto robot = engine.templates.instantiate(bundle, "far/robot");
  const auto newer = engine.templates.instantiate(robotWith("[2, 0, 0]"), "far/robot");
  // Gives up the last handle held here. The clip can still be found below, so the robot and its
  // clone must hold on to the bundle themselves.
  bundle = nullptr;
  const auto copy = robot->clone();
  copy->component<Animator>()->play("far/wave");  // looked for only now
  // The clip has a single key, at time 0, so playing turns the arm without a frame having passed.
  EXPECT_NEAR(copy->find("arm")->localAngles().y, 9, 0.01f);
  EXPECT_EQ(copy->find("arm")->localPosition().x, 1);
  EXPECT_EQ(newer->find("arm")->localPosition().x, 2);
  EXPECT_FALSE(engine.templates.exists("far/robot"));
  EXPECT_TRUE(log.empty());
}

TEST_F(Bundles, TheCacheReadsAHeldBundleOnceAndLooksThroughWhatAPowerCutLeft) {
  const std::string archive = Bundle::pack({{"texts", "deep/down/a.b.txt", "some text"}});
  ASSERT_TRUE(BundleCache::keep("http://example.test/a", 1, archive));
  const BundlePtr held = BundleCache::find("http://example.test/a", 1);
  // While a handle is held, the same bundle is given out again and not read anew.
  EXPECT_EQ(BundleCache::find("http://example.test/a", 1), held);
  // A path is found without its last ending, and no more than that: "a.b" names a.b.txt, "a" does
  // not.
  EXPECT_EQ(held->pathOf("texts", "a.b"), "deep/down/a.b");
  EXPECT_EQ(held->pathOf("texts", "a"), "");
  // An empty archive stands in for a file cut short. Version 2 has already taken the place of
  // version 1, so neither is there afterwards.
  ASSERT_TRUE(BundleCache::keep("http://example.test/a", 2, ""));
  EXPECT_FALSE(BundleCache::has("http://example.test/a", 1));
  EXPECT_FALSE(BundleCache::has("http://example.test/a", 2));
  BundleCache::clear();
}

TEST_F(Bundles, ACachedBundleWithADamagedFileIsFetchedAgain) {
  const std::string address = "http://example.test/a";
  std::string archive = Bundle::pack({{"texts", "a.txt", "some text"}});
  // The last byte belongs to the content, not to the index, so the bundle still opens.
  archive.back() ^= 1;
  ASSERT_TRUE(BundleCache::keep(address, 1, archive));
  // Reading is what uncovers the damage and makes the cache drop the bundle. That is why the same
  // find fails one line later.
  EXPECT_FALSE(BundleCache::find(address, 1)->bytes("texts", "a.txt"));
  EXPECT_FALSE(BundleCache::find(address, 1));
}

TEST_F(Bundles, PicturesAreDecodedInTheBackground) {
  // b is no picture and c is not in the bundle. Both callbacks get null, so whoever waits for a
  // picture hears of it in any case.
  const BundlePtr bundle = Bundle::open(Bundle::pack(
      {{"pictures", "a.png", encodePng(Image(3, 2, {1, 0, 0, 1}))}, {"pictures", "b.jpg", "?"}}));
  std::string heard;
  for (const char* path : {"a", "b", "c"})
    takePicture(bundle, path, [&heard, path](TexturePtr picture) {
      heard += path + (picture ? std::to_string(picture->width()) : "") + " ";
    });
  // No callback runs within takePicture, not even for c, where there is nothing to decode.
  EXPECT_EQ(heard, "");
  module<Background>().settle();
  EXPECT_EQ(heard, "a3 b c ");
}

TEST_F(Bundles, ABrokenArchiveIsRefused) {
  const std::string good = Bundle::pack({{"texts", "a", "some text"}});
  // Replaces the first place where the text occurs, which lies in the index. The cases below thus
  // spoil one entry and leave the rest whole.
  auto with = [&](std::string_view what, std::string_view by) {
    std::string changed = good;
    return changed.replace(changed.find(what), what.size(), by);
  };
  // The text is 9 bytes long. With "begin" at 9 it would reach from 9 to 18, although the contents
  // end at 9.
  const std::pair<const char*, std::string> cases[] = {
      {"no bundle", "PK\3\4"},
      {"cut in its index", good.substr(0, 60)},
      {"an index longer than all", with("bundle 1\n0", "bundle 1\n9")},
      {"a path that leaves the folder", Bundle::pack({{"texts", "../a", ""}})},
      {"a place beyond the end", with("\"begin\":0", "\"begin\":9")},
      {"a size without bound", with("\"size\":9", "\"size\":9999999999")},
  };
  for (const auto& [what, archive] : cases) EXPECT_THROW(Bundle::open(archive), BundleError) << what;
  std::string damaged = good;
  damaged.back() ^= 1;
  EXPECT_FALSE(Bundle::open(damaged)->bytes("texts", "a"));
}

}  // namespace
}  // namespace engine
