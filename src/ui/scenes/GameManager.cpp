/*
 * Turns a wish for a scene into a load. ChangeScene only notes the wish in a static variable, and
 * onStep compares it with the present scene each frame and starts one load at a time. The load
 * tells listeners before and after, and SceneTrip last. Scenes are numbers in the code and file
 * names on disk, which the table of names joins.
 */
#include "ui/scenes/GameManager.h"

#include "assets/AtlasManager.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/ui/foresee.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/TweenActiveObject.h"
#include "ui/scenes/SceneTrip.h"
#include "ui/scenes/sceneNames.h"

COMPONENT(GameManager, FrameObj)

using engine::Engine;

namespace {

constexpr const char* commonScene = "CommonScene";
// The order must follow the values of Scenes, as both conversions go by the index: Novel is 5, and
// sceneNames[5] is "NovelScene".
constexpr std::array sceneNames{"TitleScene",       "PerpareScene", "HomeScene",   "BattleScene",
                                "ReplayScene",      "NovelScene",   "ResultScene", "TutorialScene",
                                "BattlefieldScene", "opening",      "emptyScene",  "SyncBattleScene"};

// What a scene shows from its first frames on, though its file does not name it.
struct Furniture {
  GameManager::Scenes scene;
  const char *kind, *path;
};
constexpr Furniture furniture[] = {
    {GameManager::Scenes::Perpare, "templates", "prefabs/Tutorial/TutorialUIRoot (2D)"},
    {GameManager::Scenes::Home, "pictures", "UI/BG/main_bg"},
    {GameManager::Scenes::Home, "templates", "prefabs/Main Menu/AdjutantPanel"},
    {GameManager::Scenes::Home, "templates", "prefabs/Gift/Button Item"},
    {GameManager::Scenes::Battlefield, "templates", "prefabs/UI/BF Stronghold Icon"}};

std::string nameOf(GameManager::Scenes scene) {
  // None, which is -1, becomes a huge index here and so gives an empty name.
  const auto index = static_cast<size_t>(scene);
  return index < sceneNames.size() ? sceneNames[index] : "";
}

}  // namespace

// Where a developer has begun with another scene, the common one comes first, and its manager goes on.
void GameManager::onCreated() {
  if (_instance || Engine::get().scenes.active() == commonScene) return Registered::onCreated();
  Engine::get().scenes.load(commonScene);
}

void GameManager::onRegistered() {
  singletons::atEngineEnd([] {
    // Both are static and outlive the manager, so they are put back by hand.
    _nextScene = Scenes::Title;
    SceneTrip::end();
  });
}

bool GameManager::isThere(Scenes scene) {
  return Engine::get().resources.text("scenes", nameOf(scene) + ".json").has_value();
}

GameManager::Scenes sceneNamed(const std::string& file) {
  const auto found = std::ranges::find(sceneNames, file);
  if (found == sceneNames.end()) return GameManager::Scenes::None;
  return static_cast<GameManager::Scenes>(found - sceneNames.begin());
}

void GameManager::ChangeScene(Scenes newScene) {
  const Ref<GameManager> manager = obtain();
  // Until the manager's first active frame a wish is stored unchecked. After that, the present
  // scene and values without a name are ignored.
  if (manager && manager->_start) {
    Debug::Log("instance._nowScene = ", nameOf(manager->_nowScene), " | nextScene = ", nameOf(_nextScene));
    if (newScene == manager->_nowScene || nameOf(newScene).empty()) return;
  }
  _nextScene = newScene;
}

void GameManager::BackToPastScene() {
  // After Home and then Battle this leads to Home, and a second call to Battle again, since each
  // load swaps the two. Before a second scene has loaded there is no past one, and nothing
  // happens.
  if (PastScene() != Scenes::None) ChangeScene(PastScene());
}

void GameManager::onStep() {
  // A wish made during a load waits here; of several, the last one counts.
  if (_nowScene == _nextScene || isLoadingNextScene) return;
  if (isThere(_nextScene)) {
    run(load(_nextScene));
    return;
  }
  Debug::LogError("there is no scene ", nameOf(_nextScene));
  // Takes the wish back, or the error would be logged again on each frame.
  _nextScene = _nowScene;
  ScreenManager::instance()->HideLoading(0);
}

Task GameManager::load(Scenes scene) {
  // Set before the first wait, so that onStep cannot start a second load meanwhile.
  isLoadingNextScene = true;
  if (_nowScene == Scenes::Novel) showFrame(true);
  if (scene == Scenes::Novel) showFrame(false);
  OnLeaving(scene);
  AtlasManager::Instance()->SceneChangeAtlasDo(static_cast<int32_t>(scene));
  engine::foresee("scenes", nameOf(scene));  // all at once, on all cores
  for (const auto& [where, kind, path] : furniture)
    if (where == scene) engine::foresee(kind, path);
  const auto loading = Engine::get().scenes.load(nameOf(scene));
  const auto isLoaded = [loading] { return loading.done(); };
  co_await engine::until(isLoaded);
  // CurrentScene() gives the new scene from here on, one frame before the listeners hear of it.
  _lastScene = std::exchange(_nowScene, scene);
  co_await engine::nextFrame();
  isLoadingNextScene = false;
  OnScenceChanged(_lastScene, _nowScene);
  SceneTrip::arrive(_nowScene);
}

void GameManager::showFrame(bool shown) {
  if (FrameObj) FrameObj->component<TweenActiveObject>()->SetActive(shown);
}
