/*
 * Tests how pictures from asset bundles are fetched, shared, kept and let go. The bundles are
 * packed in memory and offered under a kind and a name, then requested with a callback. Each
 * picture has a width of its own, so the string of widths tells which picture answered a request
 * and whether one came at all.
 */
#include "assets/AssetBundleCacher.h"
#include "assets/ImageManager.h"
#include "engine/core/Background.h"
#include "engine/system/Preferences.h"
#include "tests/assets/offerBundles.h"
#include "tests/engine/core/fixture.h"

namespace {

using engine::TexturePtr;

class AssetBundleCacherTest : public engine::EngineTest {
 protected:
  std::string heard;  // the widths of the pictures that came, 0 for none

  static std::string picture(const std::string& name, int width) {
    return engine::Bundle::pack({{"pictures", name + ".png", engine::encodePng(engine::Image(width, 1))}});
  }
  std::function<void(TexturePtr)> hear() {
    return [this](const TexturePtr& found) { heard += std::to_string(found ? found->width() : 0) + " "; };
  }
  // Loading takes turns between frames and background work, so three rounds of both are run. The
  // string is emptied on return, so the next call sees only new answers.
  std::string answers() {
    for (int i = 0; i < 3; ++i) {
      frames(1);
      engine::module<engine::Background>().settle();
    }
    return std::exchange(heard, "");
  }
};

TEST_F(AssetBundleCacherTest, OneLoadServesAllWhoAskAndStaysForAsLongAsATagHoldsIt) {
  offerBundles({{"pilotimage", "ada", picture("ada", 3)}});
  const auto& cache = AssetBundleCacher::Instance();
  cache->PrepareResource<TexturePtr>("pilotimage", "ada", hear());
  cache->PrepareResource<TexturePtr>("pilotimage", "ada", hear(), "Tips");
  EXPECT_EQ(answers(), "3 3 ");
  // Once the picture is cached, the bundle it came from is no longer held.
  EXPECT_EQ(AssetBundleManager::Instance()->uses("pilotimage", "ada"), 0);
  // Clears only what is held without a tag; the request tagged "Tips" still keeps the picture.
  cache->Reset("pilotimage", "");
  EXPECT_TRUE(cache->IsResouceCached("pilotimage", "ada", "Tips"));
  cache->Reset("pilotimage", "Tips");
  EXPECT_FALSE(cache->IsResouceCached("pilotimage", "ada"));
  cache->PrepareResource<TexturePtr>("pilotimage", "ada", hear(), "", BundleErrorHandleMethod::NO_RETRY,
                                     true);
  EXPECT_EQ(heard, "3 ");  // the device has it: within the call
}

TEST_F(AssetBundleCacherTest, EveryRequestIsAnsweredAndAFailedOneIsForgotten) {
  offerBundles({{"roboticon", "r0000", picture("r0000", 5)}, {"AVGBG", "town", picture("other", 1)}});
  const auto& cache = AssetBundleCacher::Instance();
  cache->PrepareResource<TexturePtr>("roboticon", "nobody", hear());
  cache->PrepareResource<TexturePtr>("AVGBG", "town", hear());
  cache->PrepareResource<TexturePtr>("AVGBG", "nowhere", hear());
  // Only r0000 is 5 wide, so it is what the unknown robot icon got. "town" exists as a bundle but
  // holds a picture of another name, which counts as none. Answers need not come in the order of
  // the requests.
  EXPECT_EQ(answers(), "0 5 0 ");
  cache->PrepareResource<TexturePtr>("AVGBG", "town", hear());
  // The failed load must not leave the request hanging: asking again brings an answer again.
  EXPECT_EQ(answers(), "0 ");
}

TEST_F(AssetBundleCacherTest, APilotIsShownInTheQualityThatWasChosenLast) {
  offerBundles({{"pilotimage", "ada_cg_1024", picture("ada_cg_1024", 1)}});
  engine::preferences().removeAll();
  const auto& images = ImageManager::Instance();
  images->PerparePilotImage(7, "ada", hear());
  EXPECT_EQ(answers(), "1 ");
  EXPECT_TRUE(images->GetPilotImage(7));
  EXPECT_EQ(engine::preferences().getInt("GLOBAL_PIC_QUA"), 1);
  // Quality 1 asks for the name with _cg_1024, quality 2 for _cg_2048. The same pilot id must then
  // give the new picture, not the one kept from before.
  engine::preferences().setInt("GLOBAL_PIC_QUA", 2);
  offerBundles({{"pilotimage", "ada_cg_2048", picture("ada_cg_2048", 2)}});
  images->PerparePilotImage(7, "ada", hear());
  EXPECT_EQ(answers(), "2 ");
  EXPECT_EQ(images->GetPilotImage(7)->width(), 2);
  engine::preferences().removeAll();
}

}  // namespace
