/*
 * Plays the tags of a script through one loop, proceed. A tag does not call the next one:
 * nextOrder sets isAsked and the loop takes it up, so a long script does not deepen the stack.
 * When nothing is asked for, the loop runs what goOn left in afterwards, and then the script rests
 * until a notice, a tap or another request. loadScenario supplies the tags, and runNext walks them
 * by currentComponentIndex.
 */
#include "story/NovelManager.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/ui/foresee.h"
#include "story/scene/MarlowSetting.h"
#include "story/scene/SceneInit.h"
#include "story/script/Parser.h"
#include "story/script/StatusManager.h"
#include "story/script/StoryError.h"
#include "story/stage/GameSetting.h"
#include "story/tags/tags.h"
#include "wire/master/stories.h"

using namespace Novel;

namespace {

std::unique_ptr<NovelManager> running;

// A text that the client ships for its stories.
std::string load(const std::string& file) {
  const auto text = engine::Engine::get().resources.text("texts", "novel/data/" + file + ".txt");
  if (!text) NovelManager::instance().showError("ファイル「" + file + "」が見つかりませんでした。");
  return text.value_or("");
}

}  // namespace

NovelManager& NovelManager::instance() {
  if (!running) running = std::make_unique<NovelManager>();
  return *running;
}

void NovelManager::clearSingleton() { running.reset(); }

// The actions are moved out before they run, so a second call finds none, and one that is added
// meanwhile for the next story is kept. The engine is not created just to be ended.
void NovelManager::EndNovel() {
  if (running) running->curState = State::End;
  std::exchange(endNovleAction, {})();
}

void NovelManager::setScene(Ref<SceneInit> story) {
  scene = std::move(story);
  if (const Object* holder = scene->object().findNearest("MARLOW_SETTING"))
    marlowSetting = holder->component<MarlowSetting>();
  curState = State::Start;
}

// --- running ---

void NovelManager::nextOrder() {
  // While a message is showing the request is dropped, not kept, so it has to be made again
  // afterwards.
  if (StatusManager::isMessageShowing || curState == State::End) return;
  isAsked = true;
  proceed();
}

// The order of the cases matters. A closed window uses up the tap and its flag, so the following
// tap counts as usual. A stopped script ends only if no image can be tapped; otherwise this tap
// does nothing.
void NovelManager::clickNextOrder() {
  if (curState == State::End) return;  // or it would end the next story, which is on its way
  if (std::exchange(StatusManager::nextClickShowMessage, false)) {
    if (scene) scene->gameView.showMessageWithoutNextOrder(0.5f);
  } else if (isStopped && !imageManager.canBeTapped()) {
    EndNovel();  // else the player would be locked in
  } else if (!isStopped && StatusManager::enableClickOrder && StatusManager::enableNextOrder) {
    nextOrder();
  }
}

void NovelManager::goOn(Action then) {
  // Stored before asking, because nextOrder may run the script until it rests before it returns.
  // After goOn(A) and goOn(B), B runs first.
  afterwards.push_back(std::move(then));
  nextOrder();
}

NovelManager::Action NovelManager::notice(Action then) {
  // The number of the running tag makes the notice valid once. Made at tagsRun 7, it works only
  // while that is still 7, and then raises it to 8, so a second call or another notice of the same
  // tag does nothing. The Ref covers an engine that is gone by then.
  return [self = Ref(this), run = tagsRun, then = std::move(then)] {
    if (!self || self->tagsRun != run) return;
    ++self->tagsRun;
    self->perform(then ? then : Action([self] { self->nextOrder(); }));
  };
}

void NovelManager::startTag(const std::string& name, Params params) {
  if (curState == State::End) return;
  perform([&] { run(std::make_shared<AbstractComponent>(name, std::move(params))); });
}

void NovelManager::step() {
  // A request cut off by the limit is still in isAsked, so proceed continues with it.
  tagsOfFrame = 0;
  proceed();
}

// An error of the script ends here, whatever began the tag.
void NovelManager::perform(const Action& action) {
  try {
    action();
  } catch (const std::exception& error) {
    // stop drops the request for the next tag, but actions in afterwards can still run.
    showError(error.what());
    stop();
  }
  // Within the loop this returns at once, as isRunning is set. It matters for actions from
  // outside, such as a notice fired by a timer: what they asked for would otherwise wait for the
  // next step.
  proceed();
}

void NovelManager::proceed() {
  // Only the outermost call loops; inner ones leave their request to it. At most 2000 requests are
  // taken per frame, and hasWrittenFile uses up the rest of that allowance.
  if (std::exchange(isRunning, true)) return;
  while (curState != State::End && tagsOfFrame < mostOfFrame) {
    if (std::exchange(isAsked, false)) {
      ++tagsOfFrame;
      perform([this] { runNext(); });
    } else if (!afterwards.empty()) {
      // Taken out of the list before it runs, since the action may call goOn and so change the
      // list.
      const Action last = std::move(afterwards.back());
      afterwards.pop_back();
      perform(last);
    } else {
      // Reached only at a real rest, not at the limit of a frame. A script that circles over many
      // frames therefore still gets to mostWithoutRest.
      tagsWithoutRest = 0;
      break;
    }
  }
  isRunning = false;
}

void NovelManager::runNext() {
  // Checked again because a message may have appeared since nextOrder was called.
  if (StatusManager::isMessageShowing) return;
  if (++tagsWithoutRest > mostWithoutRest) throw StoryError("the script runs in a circle");
  StatusManager::enableClickOrder = true;
  // Without a script the length is 0. With 5 tags, index -1 leads to tag 0, while 4 and 99 both
  // lead to 5, the end.
  const int length = arrayComponents ? static_cast<int>(arrayComponents->size()) : 0;
  // Scripts and saves may name any tag: one that is not there is the end.
  currentComponentIndex = std::clamp(currentComponentIndex, -1, length - 1) + 1;
  // At the end of a script that was called from another, the return tag takes over; otherwise the
  // story stops.
  if (currentComponentIndex == length) return scenarioManager.countStack() > 0 ? startTag("return") : stop();
  // A copy of the pointer, so that the tag outlives its script if running it replaces
  // arrayComponents.
  const auto tag = (*arrayComponents)[static_cast<size_t>(currentComponentIndex)];
  // This runs for skipped tags too, and before skipOrder is read, so a tag can end the skipping
  // here.
  if (tag->type->before) tag->type->before(*this, *tag);
  if (StatusManager::skipOrder)
    isAsked = true;
  else
    run(tag);
}

void NovelManager::run(const std::shared_ptr<AbstractComponent>& tag) {
  // From here on the notices of earlier tags are void.
  ++tagsRun;
  isStopped = false;
  tag->calcVariable();
  if (tag->type->validate) tag->type->validate(*this, *tag);
  if (getConfig("showLog") == "true") {
    std::string line = "[" + tag->tagName + " ";
    for (const auto& [key, value] : tag->param) line += key + "=" + value + " ";
    Debug::Log(line, " ]");
  }
  tag->type->start(*this, *tag);
}

void NovelManager::stop() {
  isAsked = false;
  isStopped = true;
}

AbstractComponent* NovelManager::getComponent(int index) const {
  const bool isThere = arrayComponents && index >= 0 && index < static_cast<int>(arrayComponents->size());
  return isThere ? (*arrayComponents)[static_cast<size_t>(index)].get() : nullptr;
}

// --- scripts ---

LCB NovelManager::loadScenario(const std::string& name) {
  const Scenario* known = scenarioManager.getScenario(name);
  Debug::Log("loadScenario:", name, known ? ", sce != null" : ", sce == null");
  if (known) {
    // A script that is known is not parsed again.
    arrayComponents = known->arrayComponent;
    return LinkCallBack::DirectExec();
  }
  const bool isOwn = name.find("system") != std::string::npos || name.find("utils") != std::string::npos;
  const auto& ready = DataManager::instance()->onDsReadyLCB;
  // Shipped scripts need not wait for the data. After a failed take the callback is never
  // triggered: the story has already ended, and the caller must not go on.
  if (isOwn || ready->isTriggered())
    return take(name, isOwn ? load("scenario/" + name) : textOf(name)) ? LinkCallBack::DirectExec()
                                                                       : LCB::make();
  // Keeps isResting false while the data is awaited.
  isLoading = true;
  LCB done = LCB::make();
  ready->AddCB(LinkCallBack::FromCB(this,
                                    [this, name, done] {
                                      isLoading = false;
                                      if (take(name, textOf(name))) done->Trigger();
                                    }),
               true);
  return done;
}

std::string NovelManager::textOf(const std::string& story) {
  const auto id = engine::toNumber<int32_t>(story.substr(0, story.find('_')));  // "12_b" is a part of 12
  const auto row = id ? DataManager::instance()->GetStroyDSList().first(&StoryDS::ID, *id) : nullptr;
  // An unknown story gives an empty text rather than an error.
  return row ? std::string(row->StoryDetail) : "";
}

// The robots that a script names, itself or to a macro. What is none is not found, beside the game.
static void foreseeRobots(const Script& script) {
  std::vector<engine::Foreseen> robots;
  for (const auto& tag : script)
    for (const char* key : {"storage", "kind"})
      if (const std::string& name = valueOf(tag->originalParam, key); !name.empty())
        robots.push_back({"templates", std::string(GameSetting::PATH_SD_OBJECT) + "fbx/" + name});
  if (!robots.empty()) engine::foresee(std::move(robots));
}

bool NovelManager::take(const std::string& name, const std::string& text) {
  // Set before parsing, because report puts this name into each message.
  StatusManager::currentScenario = name;
  const auto script = std::make_shared<const Script>(Parser::parseScript(
      text, [&](int line, const std::string& message) { addMessage(MessageType::Error, line, message); }));
  // Read before the lists are emptied below. They are emptied so that the messages of this script
  // do not count against the next one.
  const bool isSound = errorMessage.empty();
  for (auto* messages : {&errorMessage, &warningMessage})
    for (const std::string& message : std::exchange(*messages, {})) engine::logWarning(message);
  if (!isSound) {
    engine::logWarning("<color=red>致命的なエラーがあります。ゲームを開始できません</color>");
    EndNovel();
    return false;
  }
  foreseeRobots(*script);
  // Only a script without errors replaces the present one.
  arrayComponents = script;
  scenarioManager.addScenario(name, script);
  return true;
}

void NovelManager::beginStory() {
  // A script without tags ends the story here, since runNext would merely stop and wait for a tap.
  loadScenario(nextStory)->SafeSetCB(
      this, [this] { arrayComponents->empty() ? EndNovel() : nextOrder(); }, true);
}

void NovelManager::loadConfig() {
  Debug::Log("init GameManager");
  // The file's entries become variables, so getConfig("showLog") reads config.showLog.
  StatusManager::variable.replaceAll("config", Parser::parseConfig(load("config/config")));
}

std::string NovelManager::getConfig(const std::string& key) const {
  return StatusManager::variable.get("config." + key);
}

void NovelManager::setConfig(const std::string& key, const std::string& value) {
  StatusManager::variable.set("config." + key, value);
}

static std::string report(int line, const char* kind, const std::string& message) {
  return "<color=green>Novel</color>[" + StatusManager::currentScenario + "]:<color=" + kind +
         engine::toText(line) + "行目 " + message + "</color>";
}
// These complete the colour tag that report opens: the colour, its bracket and the label.
constexpr const char *ofError = "red>Error:", *ofWarning = "yellow>Warning:";

void NovelManager::showError(const std::string& message) const {
  const AbstractComponent* tag = getComponent(currentComponentIndex);
  // Outside any tag the line is given as 0.
  showError(tag ? tag->line_num : 0, message);
}

void NovelManager::showError(int line, const std::string& message) const {
  engine::logWarning(report(line, ofError, message));
}

void NovelManager::addMessage(MessageType type, int line, const std::string& message) {
  // Errors and warnings are only collected here; take writes them out after parsing.
  if (message.empty() || type == MessageType::Info) return;
  const bool isError = type == MessageType::Error;
  (isError ? errorMessage : warningMessage).push_back(report(line, isError ? ofError : ofWarning, message));
}
