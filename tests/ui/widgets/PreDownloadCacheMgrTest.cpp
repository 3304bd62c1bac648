/*
 * Requests icons, pilot pictures and sounds from PreDownloadCacheMgr and checks that the waiting
 * latch is told, even when there is nothing to fetch. The picture tests offer small bundles, drive
 * the loading with load() and then look into ImageManager's cache.
 */
#include "assets/ImageManager.h"
#include "core/async/waitGroupObj.h"
#include "engine/core/Background.h"
#include "engine/system/Preferences.h"
#include "tests/assets/offerBundles.h"
#include "tests/ui/fixture.h"
#include "ui/widgets/PreDownloadCacheMgr.h"

namespace {

using Manager = PreDownloadCacheMgr;
using Latch = Manager::Latch;

class PreCaching : public UiTest {
 protected:
  static OfferedBundle picture(const std::string& category, const std::string& name) {
    return {category, name,
            engine::Bundle::pack({{"pictures", name + ".png", engine::encodePng(engine::Image(1, 1))}})};
  }
  // Frames and background work take turns, so that a step finished in the background can be picked
  // up in a frame and lead to the next one.
  void load() {
    for (int i = 0; i < 3; ++i) {
      frames(1);
      engine::module<engine::Background>().settle();
    }
    frames(2);
  }
};

TEST_F(PreCaching, EachThingIsReportedOnceItLiesInItsCache) {
  using Images = ImageManager;
  offerBundles({picture("robotparticon", "a"), picture("weaponicon", "b"), picture("roboticon", "c"),
                picture("itemicon", "d")});
  // Pairs each getter with the lookup of the cache it must fill, so one loop can test four kinds
  // of icon.
  const struct {
    void (*get)(const std::string& pinName, const Latch& wobj);
    engine::TexturePtr (Images::*held)(const std::string& id) const;
    const char* name;
  } icons[]{{Manager::getRobotPartIcon, &Images::GetRobotPartIcon, "a"},
            {Manager::getWeaponIcon, &Images::GetWeaponIcon, "b"},
            {Manager::getRobotIcon, &Images::GetRobotIcon, "c"},
            {Manager::getItemIcon, &Images::GetItemIcon, "d"}};
  for (const auto& icon : icons) {
    // The latch waits for two. The name " 0 " settles one at once, the real icon the other after
    // load(), so the callback is heard a single time, at the end.
    const auto latch = std::make_shared<waitGroupObj>(2, hear(icon.name));
    icon.get(" 0 ", latch);
    EXPECT_EQ(latch->finishWait, 1) << "nothing to fetch";
    icon.get(icon.name, latch);
    EXPECT_EQ(taken(), "");
    load();
    EXPECT_EQ(taken(), std::string(icon.name) + " ");
    EXPECT_TRUE(((*Images::Instance()).*icon.held)(icon.name)) << icon.name;
  }
}

TEST_F(PreCaching, APilotIsThereWithPictureAndIcon) {
  // Cleared before and after, so that no stored preference passes from one test to another.
  engine::preferences().removeAll();
  offerBundles({picture("pilotimage", "ada_cg_1024"), picture("piloticon", "ada_icon")});
  // With true, SetCB also calls back for a latch that has already finished: no frame has run when
  // "nobody" is heard.
  Manager::getPilotImage(7, "")->SetCB(hear("nobody"), true);
  EXPECT_EQ(taken(), "nobody ");
  Manager::getPilotImage(7, "ada")->SetCB(hear("ada"), true);
  EXPECT_EQ(taken(), "");
  load();
  EXPECT_EQ(taken(), "ada ");
  // One request for "ada" has filled two caches, and both are looked up by the pilot's number, 7.
  EXPECT_TRUE(ImageManager::Instance()->GetPilotImage(7) && ImageManager::Instance()->GetPilotIcon(7));
  engine::preferences().removeAll();
}

TEST_F(PreCaching, SoundsAreReportedToo) {
  for (const auto get : {Manager::getBGM, Manager::getSE, Manager::getVoice}) {
    const auto latch = std::make_shared<waitGroupObj>(1, hear("done"));
    // Unlike the icon getters, which return nothing, these return work that the manager has to
    // run.
    Manager::Instance()->run(get("0", latch));
    EXPECT_EQ(taken(), "done ");
  }
  // A name without an effect must count as done too, or the one callback for the whole list would
  // never come.
  Manager::PreCacheSE({"S03", "", "no such effect"}, hear("effects"));
  frames(5);
  EXPECT_EQ(taken(), "effects ");
}

}  // namespace
