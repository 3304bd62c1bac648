/*
 * Keeps the scripts with their labels and macros, and the stacks for calls and conditions.
 * addStack and popStack work as a pair around the mp variables: the caller's are kept in the stack
 * entry and come back on return, so calls can nest. A missing macro or an unbalanced stack is
 * reported and the method returns, while a missing label or too many open calls throw.
 */
#include "story/script/ScenarioManager.h"

#include "engine/text/numbers.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "story/script/StoryError.h"

namespace Novel {

void ScenarioManager::addScenario(const std::string& name, std::shared_ptr<const Script> script) {
  Scenario scenario{name, script, {}};
  for (size_t i = 0; i < script->size(); ++i)
    if ((*script)[i]->tagName == "label")
      scenario.dicLabel.set(valueOf((*script)[i]->originalParam, "name"), static_cast<int>(i));
  dicScenario.set(name, std::move(scenario));
}

// A script that is not in dicScenario gives −1 too, even with a label; only a known script that
// lacks the label throws.
int ScenarioManager::getIndex(const std::string& scenario, const std::string& label) const {
  const Scenario* script = getScenario(scenario);
  if (!script || label.empty()) return -1;
  if (const int* index = script->dicLabel.find(label)) return *index;
  throw StoryError(scenario + "にラベル「" + label + "」が見つかりません。");
}

void ScenarioManager::addMacro(const std::string& name, const std::string& file, int index) {
  dicMacro.set(name, {name, file, index});
}

const Macro* ScenarioManager::getMacro(const std::string& name) const {
  const Macro* macro = dicMacro.find(name);
  if (!macro) NovelManager::instance().showError("マクロ「" + name + "」は見つかりませんでした");
  return macro;
}

void ScenarioManager::addStack(const std::string& file, int index, Params params) {
  if (qStack.size() >= deepest) throw StoryError("too many calls are open");
  // The called script can read where it was called from as mp.caller_index and mp.caller_file.
  params.set("caller_index", engine::toText(index));
  params.set("caller_file", file);
  // The caller's variables have to be saved before the next line overwrites them.
  qStack.push_back({file, index, StatusManager::variable.getType("mp")});
  StatusManager::variable.replaceAll("mp", std::move(params));
}

std::optional<CallStack> ScenarioManager::popStack() {
  if (qStack.empty()) {
    NovelManager::instance().showError("スタックが不足しています。callとreturnの関係を確認して下さい");
    return std::nullopt;
  }
  CallStack top = std::move(qStack.back());
  qStack.pop_back();
  StatusManager::variable.replaceAll("mp", top.dicVar);
  return top;
}

void ScenarioManager::popIfStack() {
  if (ifStack.empty())
    return NovelManager::instance().showError("スタックが不足しています。ifとendifの関係を確認して下さい");
  ifStack.pop_back();
}

void ScenarioManager::changeIfStack(bool process) {
  if (!ifStack.empty()) ifStack.back().isIfProcess = process;
}

void ScenarioManager::removeAllStacks() {
  qStack.clear();
  ifStack.clear();
  ifNum = 0;
}

}  // namespace Novel
