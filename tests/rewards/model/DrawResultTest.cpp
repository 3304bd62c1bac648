// The results of a draw, one after the other.
#include "engine/view/Stage.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rewards/model/DrawHanashiiPanel.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"
#include "wire/player/mail.h"
#include "wire/player/teams.h"

#include <algorithm>

namespace {

using Gift = GiftRelatedStaticFunc;

struct DrawResult : StoreTest {
  static constexpr int64_t known = 5, rare = 6, firstPilot = 2, secondPilot = 3;
  Ref<engine::Object> root = engine.templates.instantiate("ui/Root");
  Ref<AniDrawResultPanel> panel = AniDrawResultPanel::Create(*root);
  int finished = 0;

  // Pilots without a portrait have no card, and nobody waits for one.
  DrawResult() {
    const auto data = make<DSStuff>();
    data->itemDSList = {make<ItemDSData>({.ID = known, .Name = "Plate", .Rare = 1}),
                        make<ItemDSData>({.ID = rare, .Name = "Shard", .Rare = 5})};
    data->PilotDSDataList = {make<PilotDSData>({.ID = firstPilot, .Name = "First"}),
                             make<PilotDSData>({.ID = secondPilot, .Name = "Second", .Rare = 9})};
    store->UpdateStuffData(data);
    panel->onAllFinish = [this] { ++finished; };
  }
  // The collection holds only the known item, so the rare item and the pilots count as new. Items
  // always go in before pilots, which fixes the order of the cards.
  void reveal(const std::vector<int64_t>& items, const std::vector<int64_t>& pilots) {
    constexpr int32_t itemsInBook = 6;
    panel->setDatas({make<GiftData>({.giftType = Gift::StackItem, .giftIDList = items}),
                     make<GiftData>({.giftType = Gift::Pilot, .giftIDList = pilots})},
                    {make<Collection>({.ID = known, .Type = itemsInBook})});
    panel->startGettingAni();
    engine.step(0.05f);
  }
  // Runs the engine in steps of 0.05 seconds, up to the given number of simulated seconds. The
  // condition is asked before each step and once more at the end, so it must bear being asked
  // again after it has come true.
  bool until(const std::function<bool()>& condition, float seconds = 12) {
    for (; seconds > 0 && !condition(); seconds -= 0.05f) engine.step(0.05f);
    return condition();
  }
  void tap() {
    panel->fullscreenBtn->click();
    engine.step(0.05f);
  }
  bool isCardOpen() const { return panel->mainShowPilotsAni->object().isActiveSelf(); }

  // The pilot who talks, once he is there. Taps complete his line, and end it.
  std::string hearOut() {
    // It is not enough that the panel exists: its button must be active, or the taps that follow
    // would come too early.
    if (!until([] {
          return DrawHanashiiPanel::instance && DrawHanashiiPanel::instance->fullscreenBtn->isActive();
        }))
      return "nobody";
    const auto talk = DrawHanashiiPanel::instance;
    // Read before the taps, since the label may go with the panel.
    const std::string name = *talk->nameLabel->text;
    // Stops as soon as the panel is gone, and after three taps at the latest, so a panel that
    // won't close can't hang the test.
    for (int taps = 0; talk && taps < 3; ++taps) {
      talk->fullscreenBtn->click();
      engine.step(0.05f);
    }
    return name;
  }
  // What the list in the end marks as new, and of how many things.
  std::pair<int, size_t> news() {
    // When the list never comes, the result is a pair of zeros, which no caller expects.
    if (!until([] { return ItemGotPanel::instance != nullptr; })) return {};
    engine.step(0.05f);
    const auto icons = ItemGotPanel::instance->gridObject->object().children();
    return {std::ranges::count_if(
                icons, [](const auto& icon) { return icon->findNearest("newSprite")->isActiveSelf(); }),
            icons.size()};
  }
};

TEST_F(DrawResult, ComesCardByCardAndEndsWithNewPilots) {
  reveal({known, rare}, {secondPilot});
  EXPECT_FALSE(isCardOpen()) << "its stone has not come yet";
  tap();
  // The limit is this short so that a stone that merely arrives in its own time would not pass.
  EXPECT_TRUE(until([&] { return isCardOpen(); }, 0.2f)) << "a tap hurries the stone";
  EXPECT_EQ(*panel->rankTexture->sprite, "Draw_rank_C");
  EXPECT_FALSE(panel->newSprite->isActiveSelf());
  // Nobody taps here. Rare 1 gave the C before, rare 5 gives the SS, and the item is not in the
  // collection, so it is marked as new.
  EXPECT_TRUE(until([&] { return *panel->rankTexture->sprite == "Draw_rank_SS"; })) << "by itself";
  EXPECT_TRUE(panel->newSprite->isActiveSelf());
  EXPECT_EQ(hearOut(), "Second");
  // The shard and the pilot are new, the plate is not.
  EXPECT_EQ(news(), std::pair(2, size_t{3}));
  EXPECT_EQ(finished, 0);
  // The draw is finished only once the list is confirmed, and the panel goes with it.
  ItemGotPanel::instance->ConfirmButton->click();
  EXPECT_TRUE(until([&] { return finished == 1; }, 1));
  EXPECT_FALSE(panel);
}

// There are more results than stones.
TEST_F(DrawResult, SkipsCardsAndThenTalks) {
  reveal({known, known, known, known, known, known, known, known, known, known, rare, rare},
         {firstPilot, firstPilot, secondPilot});
  panel->skipBtn->click();
  EXPECT_EQ(hearOut(), "First");
  // The first skip covers only the cards, since another talk begins after the first one was heard
  // out. The second skip drops the talk that is open.
  EXPECT_TRUE(until([] { return DrawHanashiiPanel::instance != nullptr; }, 1));
  panel->skipBtn->click();
  EXPECT_FALSE(DrawHanashiiPanel::instance);
  // Two shards and three pilots make five, because repeats within one draw are each marked. All 15
  // results are listed: 12 items and 3 pilots.
  EXPECT_EQ(news(), std::pair(5, size_t{15}));
  EXPECT_FALSE(isCardOpen());
}

TEST_F(DrawResult, AnEmptyOneIsOverAtOnce) {
  // Without the list at the end there is nothing to confirm, so the draw must finish by itself.
  panel->setShowGotItemPanel(false);
  reveal({}, {});
  EXPECT_TRUE(until([&] { return finished == 1; }, 1));
}

}  // namespace
