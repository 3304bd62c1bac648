// The parts of a story as JSON, and back. What is missing in a save keeps its first value; a member of
// another kind throws JsonError.
#pragma once

#include "engine/json/Json.h"
#include "story/script/ScenarioManager.h"
#include "story/script/Variable.h"

class NovelManager;

namespace Novel {

engine::Json describe(const Params& params);
Params readParams(const engine::Json* members);

engine::Json describe(const Variable& variable);
Variable readVariable(const engine::Json* json);

engine::Json describe(const ScenarioManager& scripts);  // without the scripts themselves
ScenarioManager readScripts(const engine::Json* json);

// Letters beyond ASCII as \u escapes.
std::string toPlainText(const engine::Json& json);

}  // namespace Novel
