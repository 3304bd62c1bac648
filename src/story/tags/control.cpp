/*
 * Moves the reading position through scripts: jumps, calls, returns, macros and conditional
 * branches. Calls, returns and macros all end in the jump tag; a call first pushes its place on a
 * stack, and a return pops it. The functions named meet only count ifs and switch skipping on or
 * off, without going on to the next tag. The matching begin, else and end functions then keep the
 * stack of ifs and do go on.
 */
#include "core/prelude.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/ExpObject.h"
#include "story/script/StatusManager.h"
#include "story/script/StoryError.h"
#include "story/tags/operations.h"

namespace Novel::operations {
namespace {

int position(const ScenarioManager& scripts, const std::string& file, const std::string& target,
             const std::string& index) {
  // A given index wins over the label. "-1" is the lowest accepted; "-2" or "abc" throws.
  if (index.empty()) return scripts.getIndex(file, target);
  const auto number = engine::toNumber<int32_t>(index);
  if (!number || *number < -1) throw StoryError("there is no tag at " + index);
  return *number;
}

// ifNum counts the ifs that were met, the stack those that were begun. An if inside a skipped
// branch is met but not begun, giving 2 against 1, so its else and end must not stop the skipping.
bool belongsToRunningIf(const ScenarioManager& scripts) { return scripts.countIfStack() == scripts.ifNum; }

bool holds(const AbstractComponent& tag) { return ExpObject::calc(tag["exp"]) == "true"; }

}  // namespace

void goOn(NovelManager& novel, AbstractComponent&) { novel.nextOrder(); }

void jump(NovelManager& novel, AbstractComponent& tag) {
  const std::string file = tag["file"].empty() ? StatusManager::currentScenario : tag["file"];
  // Labels may be written with their star: "*start " becomes "start".
  const std::string target{engine::trim(engine::replaceAll(tag["target"], "*", ""))};
  // Everything is captured by value, because this may run only after a file has loaded, when the
  // tag may be gone.
  const auto arrive = [&novel, file, target, param = tag.param] {
    StatusManager::currentScenario = file;  // also where the label is missing: its tags are there by now
    novel.currentComponentIndex = position(novel.scenarioManager, file, target, valueOf(param, "index"));
    if (valueOf(param, "scene") == "new") {  // which goes on there
      // Calls and ifs under way belong to the old scene and must not carry over into the new one.
      novel.scenarioManager.removeAllStacks();
      StatusManager::nextFileName = file;
      StatusManager::nextTargetName = target;
      StatusManager::currentScenario.clear();
      SceneInit::reload();
    } else if (valueOf(param, "next") != "false") {
      novel.nextOrder();
    } else {
      // The position is set but nothing is run from there yet; the story may be led on later.
      StatusManager::enableNextOrder = true;
    }
  };
  if (file == StatusManager::currentScenario) return arrive();
  novel.loadScenario(file)->SafeSetCB(&novel, novel.notice(arrive), true);
}

void call(NovelManager& novel, AbstractComponent& tag) {
  // The place must be pushed before the jump overwrites both the current file and the index.
  novel.scenarioManager.addStack(StatusManager::currentScenario, novel.currentComponentIndex, tag.param);
  novel.startTag("jump", {{"file", tag["file"]}, {"target", tag["target"]}, {"index", tag["index"]}});
}

void comeBack(NovelManager& novel, AbstractComponent& tag) {
  // The entry is popped even if the tag names its own destination, so the stack does not keep a
  // call that was left that way.
  const auto caller = novel.scenarioManager.popStack();
  if (!tag["file"].empty() || !tag["target"].empty())
    return novel.startTag("jump", {{"file", tag["file"]}, {"target", tag["target"]}});
  if (!caller) throw StoryError("there is nowhere to return to");
  novel.startTag("jump", {{"file", caller->scenarioNname}, {"index", engine::toText(caller->index)}});
}

// --- macros ---

void macro(NovelManager& novel, AbstractComponent& tag) {
  StatusManager::setSkipOrder();  // up to its end
  // The index of the macro tag itself is kept; callMacro later jumps to it.
  novel.scenarioManager.addMacro(tag["name"], StatusManager::currentScenario, novel.currentComponentIndex);
  novel.nextOrder();
}

void meetEndMacro(NovelManager&, AbstractComponent&) { StatusManager::releaseSkipOrder(); }

void endMacro(NovelManager& novel, AbstractComponent&) {
  int& running = novel.scenarioManager.macroNum;
  if (running < 1) return novel.nextOrder();  // of a definition
  // Undoes the count from callMacro. The return has no destination of its own, so it goes back to
  // the caller on the stack.
  --running;
  novel.startTag("return");
}

void callMacro(NovelManager& novel, AbstractComponent& tag) {
  const Macro* macro = novel.scenarioManager.getMacro(tag.tagName);
  if (!macro) throw StoryError("マクロ「" + tag.tagName + "」は存在しません。");
  // The macro's arguments travel with the call and are pushed on its stack. Arguments called name,
  // index or file are overwritten here.
  Params param = tag.param;
  param.set("name", tag.tagName);
  param.set("index", engine::toText(macro->index));
  param.set("file", macro->file_name);
  ++novel.scenarioManager.macroNum;
  novel.startTag("call", std::move(param));
}

// --- conditions: a branch that is not taken is skipped, and only its siblings end that ---

void meetIf(NovelManager& novel, AbstractComponent&) { ++novel.scenarioManager.ifNum; }

void beginIf(NovelManager& novel, AbstractComponent& tag) {
  // True on the stack means that no branch has been taken yet. elseIf and otherwise set it to
  // false when they take one.
  novel.scenarioManager.addIfStack(true);
  elseIf(novel, tag);
}

void meetElse(NovelManager& novel, AbstractComponent&) {
  const ScenarioManager& scripts = novel.scenarioManager;
  if (scripts.ifNum == 0 && scripts.countIfStack() == 0) throw StoryError("an else without its if");
  // Skipping is the default and is lifted only for the if that is running, and only while none of
  // its branches was taken. After a true if the stack holds false, so each later else is skipped.
  StatusManager::setSkipOrder();
  if (belongsToRunningIf(scripts) && scripts.currentIfStack()) StatusManager::releaseSkipOrder();
}

void elseIf(NovelManager& novel, AbstractComponent& tag) {
  if (holds(tag))
    novel.scenarioManager.changeIfStack(false);
  else
    StatusManager::setSkipOrder();
  novel.nextOrder();
}

void otherwise(NovelManager& novel, AbstractComponent&) {
  novel.scenarioManager.changeIfStack(false);
  novel.nextOrder();
}

void meetEndIf(NovelManager& novel, AbstractComponent&) {
  StatusManager::setSkipOrder();
  // Compare before counting down. With one if begun and two met, the inner end leaves skipping on
  // and brings ifNum to 1; the outer end then finds 1 == 1 and releases it.
  if (belongsToRunningIf(novel.scenarioManager)) StatusManager::releaseSkipOrder();
  --novel.scenarioManager.ifNum;
}

void endIf(NovelManager& novel, AbstractComponent&) {
  novel.scenarioManager.popIfStack();
  novel.nextOrder();
}

}  // namespace Novel::operations
