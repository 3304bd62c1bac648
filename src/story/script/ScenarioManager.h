// The scripts of a story, their labels and macros, and how deep the story is in calls and conditions.
#pragma once

#include "story/script/AbstractComponent.h"

#include <optional>

namespace Novel {

struct Scenario {
  std::string name;
  std::shared_ptr<const Script> arrayComponent;
  engine::OrderedMap<std::string, int> dicLabel;  // where each stands
};

struct Macro {
  std::string name, file_name;
  int index = -1;
};

struct CallStack {
  std::string scenarioNname;  // where the call stands
  int index = -1;
  Params dicVar;  // the "mp" variables of whoever called
};

struct IfStack {
  bool isIfProcess = true;  // no branch has been taken yet
};

class ScenarioManager {
 public:
  static constexpr size_t deepest = 1000;  // calls that are open at once

  engine::OrderedMap<std::string, Scenario> dicScenario;
  engine::OrderedMap<std::string, Macro> dicMacro;
  std::vector<CallStack> qStack;
  std::vector<IfStack> ifStack;
  int ifNum = 0;     // conditions that were met, skipped ones too
  int macroNum = 0;  // macros that run

  void addScenario(const std::string& name, std::shared_ptr<const Script> script);
  const Scenario* getScenario(const std::string& name) const { return dicScenario.find(name); }
  // −1, before the first tag, without a label. One that is missing ends the script.
  int getIndex(const std::string& scenario, const std::string& label) const;

  void addMacro(const std::string& name, const std::string& file, int index);
  const Macro* getMacro(const std::string& name) const;  // reports one that is missing

  // The parameters of a call are the "mp" variables until it returns.
  void addStack(const std::string& file, int index, Params params);
  std::optional<CallStack> popStack();  // reports a return without a call
  size_t countStack() const { return qStack.size(); }

  void addIfStack(bool process) { ifStack.push_back({process}); }
  void popIfStack();
  bool currentIfStack() const { return !ifStack.empty() && ifStack.back().isIfProcess; }
  void changeIfStack(bool process);
  int countIfStack() const { return static_cast<int>(ifStack.size()); }

  void removeAllStacks();
};

}  // namespace Novel
