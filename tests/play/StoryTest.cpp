// Stories on the way into a quest, out of it, and once more from the collection.
#include "assets/SoundManager.h"
#include "battle/sync/result/ResultPanel.h"
#include "engine/system/files.h"
#include "engine/view/MeshView.h"
#include "quests/MissionPanel.h"
#include "quests/StoryCollectionPanel.h"
#include "story/NovelManager.h"
#include "story/StoryRequests.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/stage/Image.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/screens.h"
#include "winQuest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/quests.h"
#include "wire/master/stories.h"

#include <gmock/gmock.h>

// Fixture for stories told by NovelManager. Its helpers judge progress by the current scene and by
// the text in the message area, so a test names a page by its beginning and taps its way on from
// there.
class Stories : public GameJourney {
 protected:
  // Gives the same empty text for a missing scene, a missing message area and a blank page, so
  // callers cannot tell these apart.
  std::string page() const {
    const auto scene = NovelManager::instance().scene;
    return scene && scene->gameView.messageArea ? *scene->gameView.messageArea->text : "";
  }
  // Does not tap: the page has to come up by itself once the Novel scene is reached and uncovered.
  void meet(const std::string& beginning) {
    reach(Scenes::Novel);
    until([&] { return !isCovered() && page().starts_with(beginning); }, "a story that says " + beginning);
  }
  // Every poll switches between press and release, so one whole tap takes two polls. The condition
  // is asked after the input has changed, which means that at least one press goes out even if the
  // condition held from the start.
  void tapUntil(const std::function<bool()>& condition, const std::string& what) {
    bool isDown = false;
    until(
        [&] {
          auto& input = engine::module<engine::Input>();
          isDown = !isDown;
          isDown ? input.press(1, {568, 400}) : input.release(1);
          return condition();
        },
        what);
    // The condition may come true right after a press; without this release the finger would stay
    // down for whatever the test does next.
    engine::module<engine::Input>().release(1);
  }
  void turnTo(const std::string& beginning) {
    tapUntil([&] { return page().starts_with(beginning); }, "the page " + beginning);
  }
  // Taps through whatever pages are left. Leaving the Novel scene counts as the end, so callers
  // still have to reach() the scene they expect.
  void read() {
    tapUntil([] { return GameManager::CurrentScene() != Scenes::Novel; }, "the end of a story");
  }

  // Scripts of the test's own stand among those that the client ships; their names hold the word "utils".
  void write(const std::string& name, const std::string& script) {
    // Put before every script written here, so that a test can rely on an open stage with Tomas on
    // it.
    const std::string beginning =
        "[call file=utils target=open ground=avg_road pilots=1002][enter who=Tomas pilot=1002 side=right]\n";
    // A result that converts to true would mean here that the script could not be written.
    EXPECT_FALSE(engine::writeFile(own + "/texts/novel/data/scenario/" + name + ".txt", beginning + script));
  }
  // Folder, story and end action are set before ChangeScene, because the scene takes them from
  // there and not from arguments.
  void tell(const std::string& name) {
    engine->resources.addFolder(own);
    NovelManager::nextStory = name;
    NovelManager::endNovleAction.add(GameMain::instance().get(),
                                     [] { GameManager::ChangeScene(Scenes::Home); });
    GameManager::ChangeScene(Scenes::Novel);
  }
  // write() and tell() must agree on this folder, or the scene would not find the script.
  const std::string own = testing::TempDir() + "/own stories";
};

TEST_F(Stories, ANewPlayerReadsTheFirstWinsAndReadsTheNext) {
  comeHome();
  // One call leads through the whole chain: story, battle, result, second story, home. The test
  // merely reads, wins and leaves the result.
  GameMain::instance()->StartQuest(1001, 1, 0);
  meet("Twelve trucks");
  read();
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  winQuest(1);
  reach(Scenes::Result);
  leaveResult();
  meet("Eleven trucks");
  read();
  reach(Scenes::Home);
}

TEST_F(Stories, AreToldAgainFromTheCollection) {
  comeHome();
  Object& home = *screens::home();
  StoryCollectionPanel::Create(home);
  const auto quest = DataManager::instance()->GetQuestDataList().first(&QuestDSData::ID, 1005);
  StoryCollectionPanel::instance->onSelectStory(quest);
  meet("This");
  // Tried again until the button exists and takes the click. Skipping does not end this story but
  // lands on a later page, from which read() goes on.
  until([&] { return KilnInternalAuto::ClickIfExist("Story/UI Root (2D)/Camera/Canvas/_sp_skip"); }, "skip");
  meet("He does not");
  read();
  reach(Scenes::Home);
  // The story was begun from the panel, so coming home has to bring the panel back as well.
  until([] { return StoryCollectionPanel::instance && !isCovered(); }, "the collection");
}

TEST_F(Stories, AllComeToAnEndWithoutAnError) {
  comeHome();
  std::vector<std::string> errors;
  // Collects warnings and anything graver. The sink writes into a local of this test, so the
  // former one has to be put back before the test returns.
  const auto former = engine::setLogSink([&](engine::LogLevel level, std::string_view line) {
    if (level >= engine::LogLevel::warning) errors.emplace_back(line);
  });
  for (const auto& story : server.world.tables().storyList) {
    GameMain::instance()->ShowStory(std::to_string(story->ID),
                                    [] { GameManager::ChangeScene(Scenes::Home); });
    meet("");
    // Text must have been seen before tapping starts; otherwise a story that ends without showing
    // anything would pass unnoticed.
    until([&] { return !page().empty(); }, "the first page of " + std::to_string(story->ID));
    read();
    reach(Scenes::Home);
    // The next round starts from an uncovered home screen.
    until([] { return !isCovered(); }, "the cover");
  }
  engine::setLogSink(former);
  EXPECT_THAT(errors, testing::IsEmpty());
}

// It ends while its scene is still on the way.
TEST_F(Stories, OneThatIsRefusedLeadsOnAllTheSame) {
  // Replaced before comeHome(), so the broken script is in place before the client can ask for it.
  for (const auto& story : server.world.tables().storyList)
    if (story->ID == 9) story->StoryDetail = "[image_new name=nothing]";
  comeHome();
  GameMain::instance()->StartQuest(1001, 1, 0);
  // No story is met on the way: the refused one has to hand over to the battle by itself.
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  winQuest(1);
  reach(Scenes::Result);
  leaveResult();
  reach(Scenes::Home);
  until([] { return MissionPanel::instance && !isCovered(); }, "the quests");
}

// The answer to what was asked for before comes first.
TEST_F(Stories, OneThatComesLatePassesForNoOther) {
  comeHome();
  // Emptied so that initStory() cannot answer from the client's own rows and both stories have to
  // be asked for.
  DataManager::instance()->getStuff()->storyList.clear();
  const auto& all = server.world.tables().storyList;
  std::string heard;
  const auto ask = [&](const StoryDS& story, const char* what) {
    // Both the normal callback and the one for being passed over write into the same text, so any
    // call leaves a trace.
    StoryRequests::initStory(std::to_string(story.ID), [&heard, what] { heard += what; },
                             {GameMain::instance().get(), [&heard] { heard += "passed over "; }});
  };
  ask(*all[0], "first ");
  ask(*all[1], "second ");
  until([&] { return !heard.empty(); }, "the story");
  // The exact text matters: neither the first story's callback nor a "passed over" may have been
  // heard before the second story came.
  EXPECT_EQ(heard, "second ");
}

// Whoever gets into a battle meanwhile is not called away from it, nor held in a story without an end.
TEST_F(Stories, OneThatAnotherSceneOvertakesIsNotTold) {
  server.greetNoMore();
  comeHome();
  // There is one fault for two rounds. The first round uses it up and gets its answer two seconds
  // late; the second gets it without that delay.
  server.faults.push_back({.request = "RequestStoryContent",
                           .kind = devserver::Fault::delay,
                           .by = engine::TimeSpan::fromSeconds(2)});
  for (int i = 0; i < 2; ++i) {  // late, and while the battle is on its way
    StoryRequests::ShowStory("9", [] { GameManager::ChangeScene(Scenes::Home); });
    GameMain::instance()->StartQuest(1001, 1, 0);
    reach(Scenes::Battle);
    // Longer than the delay of two seconds, so the late answer has arrived by the time the scene
    // is checked.
    pass(4);
    // NextScene() also shows a change that has merely been asked for, which the current scene
    // would not yet reveal.
    EXPECT_EQ(GameManager::NextScene(), Scenes::Battle);
    GameManager::ChangeScene(Scenes::Home);
    reach(Scenes::Home);
  }
}

// Before a quest the answer is lost with the connection; after it the server refuses to tell.
TEST_F(Stories, WhoseScriptDoesNotComeHoldNobodyUp) {
  comeHome();
  server.faults.push_back({.request = "RequestStoryContent", .kind = devserver::Fault::lose});
  GameMain::instance()->StartQuest(1001, 1, 0);
  until(
      [] {
        // Sent at each poll until the login status falls back to None.
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  meet("Twelve trucks");
  read();
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  // Added after the first story has been read, or it would hit that story's request instead of the
  // second one's.
  server.faults.push_back(
      {.request = "RequestStoryContent", .kind = devserver::Fault::refuse, .refusal = {103, "Not now."}});
  winQuest(1);
  reach(Scenes::Result);
  leaveResult();
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
}

TEST_F(Stories, ASaveOutlivesTheClient) {
  comeHome();
  write("utils_own", "#Tomas\nWe shall see.[savesnap][p]\nWe have seen.[p][evt tag=endnovel]");
  tell("utils_own");
  meet("We shall see.");
  // The save is made while the script runs, so the restart has to wait until it is really there.
  until([] { return NovelManager::instance().saveManager.getSaveData("savesnap").has_value(); }, "the save");

  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
  // Statics can outlive restart() within one process. Clearing them makes sure that the state seen
  // below comes from the save.
  Novel::StatusManager::variable = {};
  Novel::StatusManager::nextLoad = "savesnap";
  tell("");
  meet("We shall see.");
  // No tag after [savesnap] starts music or brings Tomas in, so both have to be restored from the
  // save.
  EXPECT_TRUE(SoundManager::IsBGMPlaying());
  EXPECT_EQ(Novel::StatusManager::currentPlayBgm, "B07");
  const auto tomas = NovelManager::instance().imageManager.getImage("Tomas");
  ASSERT_TRUE(tomas);
  const auto picture = tomas->imageObject->rootObject->find("fore")->component<engine::MeshView>();
  // An image object may exist without a picture or be fully transparent; mesh and opacity rule out
  // both.
  EXPECT_TRUE(picture->mesh);
  EXPECT_EQ(picture->opacity, 1);
  turnTo("We have seen.");
  read();
  reach(Scenes::Home);
}

TEST_F(Stories, LeaveForAnotherScriptAndComeBack) {
  comeHome();
  // [awakegame] returns to the tag after [sleepgame] in the other script, hence "Good morning."
  // follows the dream.
  write("utils_dream", "[evt tag=initBGM file=B07][evt tag=initSE file=S02,hit_blast]A dream.[p][awakegame]");
  write("utils_day",
        "#Tomas\nGood night.[p][sleepgame file=utils_dream][cm]\nGood morning.[p][evt tag=endnovel]");
  tell("utils_day");
  meet("Good night.");
  turnTo("A dream.");
  turnTo("Good morning.");
  // The dream opens a stage and enters a Tomas of its own; the day's Tomas must still be seen
  // afterwards.
  EXPECT_TRUE(NovelManager::instance().imageManager.getImage("Tomas")->imageObject->isSeen());
  read();
  reach(Scenes::Home);
}
