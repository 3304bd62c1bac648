/*
 * Stores texts on two levels, type and then name, and splits a key at the dot for both reading and
 * writing. Reading an unset variable gives the default after the bar, or else the word null. set
 * refuses values over the limit and passes those of type global on to the save manager; replaceAll
 * does neither.
 */
#include "story/script/Variable.h"

#include "core/Debug.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"
#include "story/script/StoryError.h"

namespace Novel {
namespace {

std::pair<std::string, std::string> typeAndName(std::string_view key) {
  std::string bare{key};
  std::erase_if(bare, [](char c) { return c == '{' || c == '}'; });
  const auto parts = engine::split(bare, '.');
  return {std::string(engine::trim(parts[0])), parts.size() > 1 ? std::string(engine::trim(parts[1])) : ""};
}

}  // namespace

std::string Variable::get(std::string_view key) const {
  const auto parts = engine::split(key, '|');
  // f.count|0 is looked up as f.count, and the 0 is returned only if that is unset.
  const auto [type, name] = typeAndName(parts[0]);
  const Params* values = dicVar.find(type);
  const std::string* value = values ? values->find(name) : nullptr;
  if (value) return *value;
  return parts.size() > 1 ? parts[1] : missing;
}

void Variable::set(std::string_view key, std::string value) {
  // Checked before anything is stored, so a refused value leaves the old one in place.
  if (value.size() > longest) throw StoryError("the value of " + std::string(key) + " is too long");
  const auto [type, name] = typeAndName(key);
  dicVar[type].set(name, value);
  if (type == "global") NovelManager::instance().saveManager.setGlobal(name, std::move(value));
}

Params Variable::getType(const std::string& type) const {
  // The result is a copy, so addStack can keep it while the type itself is replaced.
  const Params* values = dicVar.find(type);
  return values ? *values : Params();
}

void Variable::trace(const std::string& type) const {
  Debug::Log([&] {
    std::string text = "<color=green>[trace]" + type + "\n";
    for (const auto& [name, value] : getType(type)) text += name + "=" + value + "\n";
    return text + "-----------------</color>";
  });
}

}  // namespace Novel
