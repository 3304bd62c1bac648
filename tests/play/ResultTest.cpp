// What follows a victory: the pages of its result, and the way home.
#include "battle/flow/BattleBase.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/sync/result/ResultPanel.h"
#include "battle/units/Unit.h"
#include "battle/view/banners/EndGameEffect.h"
#include "data/store/BattleResultInfo.h"
#include "quests/MissionPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/widgets/LevelBar.h"
#include "winQuest.h"
#include "wire/codec/ProtoLoader.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"

// Wins quests and goes through the pages that follow, up to the quests' page at home. Most tests
// call fight(), then win(), then close the pages in the order in which they open, and leave().
// Where the victory must not reach the server in the usual way, defeatEnemies() ends the battle
// inside the client instead, and the test then restarts it or has the answer fail. The tables are
// changed before the player comes home, so each test starts from the same rewards.
class Results : public GameJourney {
 protected:
  const std::string scene = "UI Root (2D)/Camera/Result Scene/";

  Results() {
    // Each quest is open, each enemy drops something, and only the first victory brings a level.
    server.world.change([](DSStuff& tables) {
      for (const auto& quest : tables.QuestDSList) quest->PlayerEXP = 60, quest->KeyQuest = 0;
      for (const auto& levels : tables.RewardLvDSList)
        levels->groupReward01 = 101, levels->groupRewardChance01 = 100;
    });
    comeHome();
  }
  // Returns when the battle is uncovered, which is before its first turn need have begun. A helper
  // of 0 stands for none.
  void fight(int32_t quest, int64_t helper = 0) {
    GameMain::instance()->StartQuest(quest, 1, helper);
    reach(Scenes::Battle);
    until([] { return !isCovered(); }, "the battle's preparation");
  }
  void win(int32_t goals) {
    winQuest(goals);
    reach(Scenes::Result);
    until([] { return !isCovered(); }, "the pages' preparation");
  }
  // The battle goes on by itself to its end, as if the last enemy had fallen.
  static void defeatEnemies() {
    // Takes one from the count of each enemy unit, then expects EndGame() to find the battle over.
    // The end still takes its course on the screen after this returns.
    const auto battle = BattleBase::instance;
    for (const auto& unit : battle->units())
      if (unit->side == Common::Side::Enemy) battle->addUnitCount(*unit, -1);
    EXPECT_TRUE(battle->EndGame());
  }
  // A page that does not exist and one that is hidden both count as closed.
  bool isOpen(const std::string& page) const {
    const Ref<Object> object = engine->world.find(scene + page);
    return object && object->isActive();
  }
  // As often as it takes: a page lets itself be closed when it has been seen.
  void close(const std::string& page, const std::string& button) {
    // Both must hold in the same try: the button was pressed and the page is no longer open. So a
    // page that has not come yet is not taken for a closed one.
    until([&] { return KilnInternalAuto::ClickIfExist(scene + page + "/" + button) && !isOpen(page); }, page);
  }
  void leave() {
    until(
        [&] {
          KilnInternalAuto::ClickIfExist(scene + "panelMain/Side/Page/buttonEnd");
          return isAt(Scenes::Home);
        },
        "the way home");
    until([] { return !isCovered(); }, "the cover");
    // Guards the next line. It ends only this helper, not the test that called it.
    ASSERT_TRUE(MissionPanel::instance);
    EXPECT_EQ(MissionPanel::instance->getNowPage(), MissionPanel::Pages::Mission);
  }
};

TEST_F(Results, EveryPageLeadsOnAndTheLastOneHome) {
  const int64_t helper = 510;  // one of the people
  fight(1002, helper);
  // The battle was started with the helper's number only. This record, with the same number, gives
  // the pages somebody to offer as a friend.
  Common::helper = make<BattleHelperRecord>({.helperID = helper, .helperName = "Mara", .pilotID = 1002});
  win(1);
  // The main page counts up to what the server has sent meanwhile.
  until([] { return ResultPanel::instance->getState() == ResultPanel::ResultState::Waiting; }, "the count");
  EXPECT_EQ(ResultPanel::instance->sliderPlayerExp->level(), account()->LV);
  EXPECT_EQ(ResultPanel::instance->sliderPlayerExp->exp(), account()->EXP);
  close("Level Up Effect", "Button close");
  close("panelReward", "band/buttonConfirm");
  // The two pages come one after the other: the friend is offered only once the first victory has
  // been closed.
  EXPECT_TRUE(isOpen("panelClear"));
  EXPECT_FALSE(isOpen("panelAddFriend"));
  close("panelClear", "buttonClose");
  until(
      [&] {
        KilnInternalAuto::ClickIfExist(scene + "panelAddFriend/buttonRequest");
        return !isOpen("panelAddFriend");
      },
      "the answer");
  EXPECT_TRUE(DataManager::instance()->GetFriendList().first(&FriendRecord::target_id, helper));
  leave();
}

TEST_F(Results, TheBackKeyLeadsThroughThePages) {
  fight(1002);
  win(1);
  until(
      [&] {
        // The key is raised in each try, whichever page is open, so the test needs no knowledge of
        // their order.
        engine::module<engine::Input>().backPressed.raise();
        return isAt(Scenes::Home);
      },
      "the way home");
}

TEST_F(Results, AVictoryThatWasNeverSentIsDeliveredAtTheNextStart) {
  fight(1002);
  defeatEnemies();
  restart();
  press(title + "buttonTouch");
  answerBox();
  reach(Scenes::Home);
  // The first client was replaced before it sent anything, so the only request is the one made
  // after the new login.
  EXPECT_EQ(asked("RequestEndQuest"), 1u);
  EXPECT_TRUE(DataManager::instance()->GetQuestHistoryList().first(&QuestHistory::questID, 1002));
  // A record that stayed would be offered again at the next start.
  EXPECT_FALSE(BattleRecordManager::Instance()->HasRecord());
}

TEST_F(Results, ABattleGoesOnAfterItsClientWasKilled) {
  fight(1002);
  // Before the first turn is recorded, a new client would have no battle to return to.
  until([] { return !BattleRecordManager::Instance()->saveData->units.empty(); }, "the first turn");
  restart();
  press(title + "buttonTouch");
  answerBox();
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  // The enemies may fall only once the battle runs again; being uncovered is not enough.
  until([] { return BattleBase::instance->mainState == BattleBase::MainState::Running; }, "the turn");
  defeatEnemies();
  until(
      [] {
        if (EndGameEffect::instance)
          KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
        return GameManager::CurrentScene() == Scenes::Result;
      },
      "the result");
  until([] { return ResultPanel::instance->getState() == ResultPanel::ResultState::Waiting; }, "the count");
}

// The battle is over on the server, but its answer goes down with the connection.
TEST_F(Results, TheEndOfABattleWhoseAnswerWasLostIsAskedForAgain) {
  // Each end is paired with the scene to which it leads, even when its first answer is lost.
  const std::pair<void (*)(), Scenes> ends[] = {{[] { GameMain::instance()->GiveUpQuest(); }, Scenes::Home},
                                                {[] { winQuest(1); }, Scenes::Result}};
  size_t sent = 0;
  // Taken once before both battles. Giving up the first must change neither number, or the
  // comparison after the second fails.
  const std::pair before(account()->LV, account()->EXP);
  for (const auto& [end, then] : ends) {
    fight(1002);
    server.faults.push_back({.request = "RequestEndQuest", .kind = devserver::Fault::lose});
    end();
    until(
        [] {
          NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
          return GameMain::logining == GameMain::loginStatus::None;
        },
        "the failure");
    answerBox();
    reach(then);
    // Each battle's end is asked for twice, once in vain and once after the new login: 2 in all
    // after the first round, 4 after the second.
    EXPECT_EQ(asked("RequestEndQuest"), sent += 2);
    until([] { return !isCovered(); }, "the cover");
    if (then != Scenes::Result) continue;
    // The new login has brought the victory before its answer, which may come twice.
    const auto counted = DataManager::instance()->resultData();
    EXPECT_TRUE(counted->isFirstClear);
    EXPECT_EQ(std::pair(counted->origAccountLv, counted->origAccountExp), before);
    // Pairs compare the level first and the experience only when levels are equal, so (1, 50) is
    // less than (2, 10) and a new level counts as a gain.
    EXPECT_LT(before, std::pair(account()->LV, account()->EXP));
    NetworkManager::instance()->OnRecMsg(
        ProtoLoader::serializeProtoObject(ResponseEndQuest{.questHistroy = counted->newHistory}),
        "ResponseEndQuest");
    // The same object, not just an equal one: the repeated answer must not build a new result,
    // whose starting level would already include the victory.
    EXPECT_EQ(DataManager::instance()->resultData().get(), counted.get());
  }
}

TEST_F(Results, GoalsAreShownInPlaceOfTheFirstVictory) {
  fight(1002);
  win(15);
  close("Level Up Effect", "Button close");
  // Skips the show of the rewards first; the page itself is closed by the next line.
  press(scene + "panelReward/band/buttonSkip");
  close("panelReward", "band/buttonConfirm");
  close("panelBonus", "buttonClose");
  leave();
  fight(1002);
  win(1);  // nothing new, and no level: only what was dropped
  close("panelReward", "band/buttonConfirm");
  leave();
}

// Nothing else leads out of the battle then.
TEST_F(Results, AVictoryThatTheServerRefusesIsOfferedAgainAfterTheNextLogin) {
  fight(1002);
  server.faults.push_back(
      {.request = "RequestEndQuest", .kind = devserver::Fault::refuse, .refusal = {12, "Later."}});
  defeatEnemies();
  // win() would not do here, as it waits for the result's scene, which a refused victory does not
  // reach. The banner's button is pressed until the refusal is shown.
  until(
      [] {
        if (EndGameEffect::instance)
          KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
        return bool(MessageBoxPanel::instance);
      },
      "the refusal");
  answerBox();
  reach(Scenes::Title);
  press(title + "buttonTouch");
  // The fault was used up by the first request, so the victory offered again here is accepted.
  answerBox();
  reach(Scenes::Home);
  EXPECT_TRUE(DataManager::instance()->GetQuestHistoryList().first(&QuestHistory::questID, 1002));
}
