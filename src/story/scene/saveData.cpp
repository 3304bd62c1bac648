/*
 * Turns variables, call and condition stacks and macros into JSON and builds them again from it.
 * Each writer has a reader that looks for the same member names, so a name changed on one side
 * must change on the other, and saves already written would lose that member. The readers take a
 * pointer, and null gives back an empty or default object. The last function makes the written
 * JSON plain ASCII.
 */
#include "story/scene/saveData.h"

#include "engine/text/numbers.h"
#include "engine/text/text.h"

using engine::Json;

namespace Novel {

Json describe(const Params& params) {
  Json members = Json::object();
  for (const auto& [name, value] : params) members.set(name, value);
  return members;
}

Params readParams(const Json* json) {
  Params params;
  // A missing member, or one that is no object, gives empty parameters, so callers need not check.
  if (json && json->isObject())
    for (const auto& [name, value] : json->members()) params.set(name, value.asText());
  return params;
}

Json describe(const Variable& variable) {
  Json types = Json::object();
  for (const auto& [type, values] : variable.dicVar) types.set(type, describe(values));
  return Json::object({{"dicVar", types}});
}

Variable readVariable(const Json* json) {
  Variable variable;
  if (const Json* types = json ? json->find("dicVar") : nullptr)
    for (const auto& [type, values] : types->members()) variable.replaceAll(type, readParams(&values));
  return variable;
}

Json describe(const ScenarioManager& scripts) {
  Json macros = Json::object(), calls = Json::array(), conditions = Json::array();
  for (const auto& [name, macro] : scripts.dicMacro)
    macros.set(name,
               Json::object({{"name", macro.name}, {"file_name", macro.file_name}, {"index", macro.index}}));
  // Outermost call first; the reader pushes in the same order, so the innermost is again at the
  // back, where popStack takes it.
  for (const CallStack& call : scripts.qStack)
    calls.push(Json::object(
        {{"dicVar", describe(call.dicVar)}, {"scenarioNname", call.scenarioNname}, {"index", call.index}}));
  for (const IfStack& condition : scripts.ifStack)
    conditions.push(Json::object({{"isIfProcess", condition.isIfProcess}}));
  return Json::object({{"dicMacro", macros},
                       {"qStack", calls},
                       {"ifStack", conditions},
                       {"ifNum", scripts.ifNum},
                       {"macroNum", scripts.macroNum}});
}

ScenarioManager readScripts(const Json* json) {
  ScenarioManager scripts;
  if (!json) return scripts;
  if (const Json* macros = json->find("dicMacro"))
    for (const auto& [name, macro] : macros->members())
      scripts.addMacro(name, macro.get("file_name", ""), macro.get("index", -1));
  if (const Json* calls = json->find("qStack"))
    for (const Json& call : calls->items())
      scripts.qStack.push_back(
          {call.get("scenarioNname", ""), call.get("index", -1), readParams(call.find("dicVar"))});
  if (const Json* conditions = json->find("ifStack"))
    for (const Json& condition : conditions->items()) scripts.addIfStack(condition.get("isIfProcess", true));
  scripts.ifNum = json->get("ifNum", 0);
  scripts.macroNum = json->get("macroNum", 0);
  return scripts;
}

std::string toPlainText(const Json& json) {
  // In JSON, letters beyond ASCII stand only inside strings, where an escape means the same, so
  // the finished text can be rewritten without parsing it.
  const std::string text = json.write();
  std::string plain;
  const auto escape = [&](char32_t unit) {
    plain += "\\u" + engine::toText(static_cast<uint32_t>(unit), "x4");
  };
  for (std::string_view rest = text; !rest.empty();) {
    const char32_t letter = engine::takeCodePoint(rest);
    if (letter < 0x7f) {
      plain += static_cast<char>(letter);
    } else if (letter < 0x10000) {
      escape(letter);
    } else {  // two units of UTF-16
      // U+1F600 leaves 0xF600 after the subtraction: the upper ten bits, 0x3D, give d83d, and the
      // lower ten, 0x200, give de00.
      escape(0xd800 + ((letter - 0x10000) >> 10));
      escape(0xdc00 + ((letter - 0x10000) & 0x3ff));
    }
  }
  return plain;
}

}  // namespace Novel
