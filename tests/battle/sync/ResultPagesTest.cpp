// The pages of a quest's result, each by itself.
#include "battle/sync/result/LevelUpEffect.h"
#include "battle/sync/result/ResultBonusCondition.h"
#include "battle/sync/result/ResultBonusPanel.h"
#include "battle/sync/result/ResultBonusRewardIcon.h"
#include "battle/sync/result/ResultBonusRewardPanel.h"
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "tests/devserver/fixture.h"
#include "wire/master/quests.h"
#include "wire/player/account.h"
#include "wire/player/quests.h"

namespace {

// Most tests build a page under root, let time pass with run() and then read its labels, sprites
// and buttons. The texts are global, so the constructor clears them before it loads its own, and
// the destructor clears them again for whatever test comes next.
struct ResultPages : testing::Test {
  engine::Engine engine{CONTENT_DIR};
  Ref<Object> root = engine.templates.instantiate("ui/Root");
  Ref<Object> stage = Object::make("Stage");  // runs what hidden pages prepare

  ResultPages() {
    Object::make("Texts")->add<Localize>();
    Localization::Clear();
    Localization::LoadCSV("KEY,zhTW\n[00110],{0}\n[00111],{0} +{1}\n");
  }
  ~ResultPages() override { Localization::Clear(); }
  // Goes in frames of 0.05 seconds, so that run(2) makes about forty of them and whatever waits
  // for a frame gets its turn.
  void run(float seconds) {
    for (float passed = 0; passed < seconds; passed += 0.05f) engine.step(0.05f);
  }
};

TEST_F(ResultPages, ANewLevelTellsWhatItBringsAndIsClosedOnceItWasSeen) {
  const auto effect = LevelUpEffect::Create(*root);
  int closed = 0;
  // The first number is the new value and the second the gain: from level 9 to 10 gives "10 +1".
  effect->Show(9, 10, [&] { ++closed; });
  EXPECT_EQ(*effect->labelLevel->text, "10 +1");
  EXPECT_EQ(*effect->labelAPLimit->text, "30 +2");
  EXPECT_EQ(*effect->labelFriendLimit->text, "14 +2");
  effect->button->click();
  EXPECT_EQ(closed, 0);
  run(2);
  effect->button->click();
  effect->button->click();
  EXPECT_EQ(closed, 1);
  // The limit stays at 30 from level 10 to 11, so its label takes the text without a gain.
  effect->Show(10, 11, nullptr);
  EXPECT_EQ(*effect->labelAPLimit->text, "30");
}

TEST_F(ResultPages, StarsFallOntoGoalsThatAreNewAndAllOnceMoreForTheSpecialReward) {
  const auto store = DataManager::instance();
  store->UpdateStuffData(make(devserver::testWorld().tables()));
  store->UpdateAccountData(make<AccountData>({.UID = 1, .LV = 1}));
  constexpr int32_t quest = 1005;  // has rewards of all kinds
  struct Case {
    int32_t last, cur;
    std::string atOnce, later;  // lit goals
    std::string won;            // special, bonus and clear reward
  };
  // The flags are bits. Of these, 2 lights the first goal, 4 and 8 the other two, and 16 brings
  // the special reward: 3 is 1 + 2 and shows "*--", 15 shows "***", and 31 adds the special reward
  // to that.
  for (const Case& c : {Case{1, 3, "---", "*--", "--+"},
                        {3, 15, "*--", "***", "-++"},
                        {15, 31, "***", "***", "+++"},
                        {0, 15, "---", "***", "-++"}}) {
    const auto row = [](int32_t flag) { return make<QuestHistory>({.questID = quest, .rewardFlag = flag}); };
    // The store has to know the former flags before the page is set up, for the goals that are lit
    // at once come from them, and those that a star lights from the result.
    store->UpdateQuestHistory(row(c.last));
    store->UpdateResultData(make<ResponseEndQuest>({.questHistroy = row(c.cur)}));
    const auto page =
        engine.templates.instantiate("result/GoalsPage", root.get())->component<ResultBonusPanel>();
    stage->run(page->Setup(store->resultData()));
    run(2);
    bool isClosed = false;
    page->Show([&] { isClosed = true; });
    const auto lit = [&] {
      std::string goals;
      for (const auto& goal : page->bonusConditions)
        goals += *goal->spriteBG->sprite == "result_button_on" ? '*' : '-';
      return goals;
    };
    EXPECT_EQ(lit(), c.atOnce) << c.cur;
    // After 1.1 seconds a click does not close the page yet. Half a second later the new goals are
    // lit, and the next click closes it.
    run(1.1f);
    page->buttonClose->click();
    EXPECT_FALSE(isClosed);
    run(0.5f);
    EXPECT_EQ(lit(), c.later) << c.cur;
    std::string won;
    for (const auto& icon : {page->specialRewardIcon, page->bonusRewardIcon, page->clearRewardIcon})
      won += icon->getSpriteGO->isActiveSelf() ? '+' : '-';
    EXPECT_EQ(won, c.won) << c.cur;
    EXPECT_EQ(*page->bonusConditions[0]->spriteStar->sprite == "result_star_gold_on", c.cur == 31);
    page->buttonClose->click();
    EXPECT_TRUE(isClosed);
    // The cases share one root, so this page goes before the next is made.
    page->object().destroyNow();
  }
}

TEST_F(ResultPages, TheRewardsBoxIsClosedOnceItHasOpened) {
  const auto box =
      engine.templates.instantiate("result/undrawn", root.get())->component<ResultBonusRewardPanel>();
  EXPECT_FALSE(box->object().isActive());
  box->Play();
  EXPECT_TRUE(box->object().isActive());
  EXPECT_FALSE(box->buttonClose->isEnabled());
  run(2);
  ASSERT_TRUE(box->buttonClose->isEnabled());
  box->buttonClose->click();
  EXPECT_FALSE(box->object().isActive());
}

}  // namespace
