// The story engine: it plays a script, one tag after another, until a tag waits for a tap, a timer or the end
// of a movement.
//
// The rest of the game says which story comes next, and what is done when it is over; see
// `StoryRequests::ShowStory`. Each story has an engine of its own.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/prelude.h"
#include "story/scene/EventManager.h"
#include "story/scene/LogManager.h"
#include "story/scene/SaveManager.h"
#include "story/script/ScenarioManager.h"
#include "story/stage/AudioManager.h"
#include "story/stage/NovelmageManager.h"

#include <string>

class MarlowSetting;
class SceneInit;

class NovelManager : public engine::Tracked {
 public:
  using Action = std::function<void()>;
  enum class State { Start, End };

  static inline std::string nextStory;  // what the story scene plays
  static inline Event<> endNovleAction;
  static void EndNovel();  // what was to follow does so once; no tag runs any more
  static void ClearEndNovel() { endNovleAction.clear(); }

  static NovelManager& instance();  // made when first asked for
  static void clearSingleton();

  void setScene(Ref<SceneInit> story);
  Ref<SceneInit> scene;
  Ref<MarlowSetting> marlowSetting;  // null unless the stage has one
  State curState = State::Start;

  // Asks for the next tag. It runs once the present one has returned, so that a script may be long.
  void nextOrder();
  // What a tap asks for: the next tag if nothing is awaited, or the window that was closed.
  void clickNextOrder();
  // Asks for the next tag; `then` follows when the script rests, the latest first.
  void goOn(Action then);
  // What the running tag waits for: a fade, a movement, a sound, a timer. Does nothing once another tag has
  // run.
  Action notice(Action then = {});
  // Runs a tag that stands in no script.
  void startTag(const std::string& name, Novel::Params params = {});
  // It goes on only from what the player taps. Where nothing can be tapped, a tap ends the story.
  void stop();
  // Once a frame: takes up a script that would have held up the last one.
  void step();
  void hasWrittenFile() { tagsOfFrame = mostOfFrame; }
  bool isResting() const { return !isAsked && !isLoading; }
  bool hasStopped() const { return isStopped; }  // it cannot go on by itself

  // A script by its name: that of a story, or of a text that the client ships. Fires when its tags are there;
  // one with errors ends the story instead.
  LCB loadScenario(const std::string& name);
  void loadConfig();
  std::string getConfig(const std::string& key) const;
  void setConfig(const std::string& key, const std::string& value);
  void loadData(const std::string& save);
  void beginStory();

  // An error of the script. It goes on, unless a StoryError is thrown.
  void showError(const std::string& message) const;
  void showError(int line, const std::string& message) const;
  // What is wrong with a script that is being read. One with an error is not played.
  enum class MessageType { Error, Warning, Info };
  void addMessage(MessageType type, int line, const std::string& message);

  int currentComponentIndex = -1;
  Novel::AbstractComponent* getComponent(int index) const;  // null when there is none

  Novel::ScenarioManager scenarioManager;
  Novel::NovelmageManager imageManager;
  Novel::EventManager eventManager;
  Novel::AudioManager audioManager;
  Novel::SaveManager saveManager;
  Novel::LogManager logManager;

 private:
  static constexpr int mostOfFrame = 2000, mostWithoutRest = 1'000'000;

  void perform(const Action& action);
  void proceed();
  void runNext();
  void run(const std::shared_ptr<Novel::AbstractComponent>& tag);
  struct Restored;  // what a save holds
  void resume(const Restored& save);
  bool take(const std::string& name, const std::string& text);
  std::vector<std::string> errorMessage, warningMessage;
  static std::string textOf(const std::string& story);

  std::shared_ptr<const Novel::Script> arrayComponents;
  std::vector<Action> afterwards;
  bool isAsked = false, isRunning = false, isLoading = false;
  bool isStopped = false;
  uint64_t tagsRun = 0;
  int tagsOfFrame = 0, tagsWithoutRest = 0;
};
