/*
 * Asks GameManager for scenes, lets frames pass and compares the changes it reports, as pairs of
 * the scene left and the scene entered. The fixture listens from its constructor on and gathers
 * the pairs; afterFrames hands them over and empties the list, so an expectation sees what has
 * happened since the last one.
 */
#include "story/NovelManager.h"
#include "tests/core/DebugLines.h"
#include "tests/ui/fixture.h"
#include "ui/scenes/GameManager.h"

namespace {

using Scenes = GameManager::Scenes;

class GameManagerTest : public UiTest {
 protected:
  DebugLines debug;
  std::vector<std::pair<Scenes, Scenes>> changes;

  GameManagerTest() {
    GameManager::OnScenceChanged.add(&ears,
                                     [this](Scenes from, Scenes to) { changes.emplace_back(from, to); });
  }
  using Changes = std::vector<std::pair<Scenes, Scenes>>;
  Changes afterFrames(int count) {
    frames(count);
    return std::exchange(changes, {});
  }
};

TEST_F(GameManagerTest, TheCommonSceneComesFirstAndThenTheTitle) {
  GameManager::Instance();  // in a scene of a developer's
  EXPECT_EQ(afterFrames(6), Changes({{Scenes::None, Scenes::Title}}));
  // The title is already there, so asking for it again reports no change.
  GameManager::ChangeScene(Scenes::Title);
  EXPECT_EQ(afterFrames(6), Changes());

  // What is asked for meanwhile comes after it.
  GameManager::ChangeScene(Scenes::Perpare);
  // A single frame leaves the change to Perpare under way when EMPTY is asked for.
  frames(1);
  GameManager::ChangeScene(Scenes::EMPTY);
  EXPECT_EQ(afterFrames(9), Changes({{Scenes::Title, Scenes::Perpare}, {Scenes::Perpare, Scenes::EMPTY}}));
  GameManager::BackToPastScene();
  EXPECT_EQ(afterFrames(6), Changes({{Scenes::EMPTY, Scenes::Perpare}}));
}

TEST_F(GameManagerTest, NobodyIsLeftInASceneThatIsNotThere) {
  engine.scenes.load("CommonScene");
  frames(6);
  changes.clear();
  ScreenManager::instance()->ShowLoading(true, 0);
  // 99 is no scene of the enum, and the request must leave the next scene as it was.
  GameManager::ChangeScene(static_cast<Scenes>(99));
  EXPECT_EQ(GameManager::NextScene(), Scenes::Title);
  // Battlefield is a valid value, but its scene cannot be found in this folder. The request ends
  // in an error, and NextScene must return to Title instead of staying on Battlefield.
  engine.resources = engine::Resources(testing::TempDir() + "/nothing");  // the game was not installed whole
  GameManager::ChangeScene(Scenes::Battlefield);
  EXPECT_EQ(afterFrames(9), Changes());
  EXPECT_THAT(debug.errors, testing::Contains("there is no scene BattlefieldScene"));
  EXPECT_EQ(GameManager::NextScene(), Scenes::Title);
}

TEST_F(GameManagerTest, WhatFollowsAStoryIsForgottenWithAnotherScene) {
  engine.scenes.load("CommonScene");
  frames(6);
  NovelManager::endNovleAction.add(&ears, hear("battle"));
  GameManager::ChangeScene(Scenes::EMPTY);
  frames(6);
  NovelManager::EndNovel();
  EXPECT_EQ(taken(), "");
}

}  // namespace
