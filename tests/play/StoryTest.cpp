// Stories on the way into a quest, out of it, and once more from the collection.
#include "battle/sync/result/ResultPanel.h"
#include "quests/StoryCollectionPanel.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/screens.h"
#include "winQuest.h"
#include "wire/master/quests.h"

class Stories : public GameJourney {
 protected:
  std::string page() const {
    const auto scene = NovelManager::instance().scene;
    return scene && scene->gameView.messageArea ? *scene->gameView.messageArea->text : "";
  }
  void meet(const std::string& beginning) {
    reach(Scenes::Novel);
    until([&] { return !isCovered() && page().starts_with(beginning); }, "a story that says " + beginning);
  }
  // Taps until the story is over.
  void read() {
    bool isDown = false;
    until(
        [&] {
          auto& input = engine::module<engine::Input>();
          isDown = !isDown;
          isDown ? input.press(1, {568, 400}) : input.release(1);
          return GameManager::CurrentScene() != Scenes::Novel;
        },
        "the end of a story");
    engine::module<engine::Input>().release(1);
  }
};

TEST_F(Stories, ANewPlayerReadsTheFirstWinsAndReadsTheNext) {
  comeHome();
  GameMain::instance()->StartQuest(1001, 1, 0);
  meet("Twelve trucks");
  read();
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  winQuest(1);
  reach(Scenes::Result);
  leaveResult();
  meet("The last truck");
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
  until([&] { return KilnInternalAuto::ClickIfExist("Story/UI Root (2D)/Camera/Canvas/_sp_skip"); }, "skip");
  meet("He does not");
  read();
  reach(Scenes::Home);
  until([] { return StoryCollectionPanel::instance && !isCovered(); }, "the collection");
}
