/*
 * Joins a written tag with its type and works out its parameters for a run. The constructor lays
 * the written values over the type's defaults and keeps them unresolved in originalParam;
 * calcVariable resolves them into param and then applies the type's presets. The lookups by key
 * read param, so calcVariable has to run before them.
 */
#include "story/script/AbstractComponent.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"
#include "story/script/ExpObject.h"
#include "story/script/StatusManager.h"
#include "story/tags/tags.h"
#include "wire/player/account.h"

namespace Novel {
namespace {

// What the player calls himself must not be read as a part of the script, so it comes in last.
std::string withNames(std::string value) {
  const Ptr<AccountData> account = DataManager::instance()->accountData();
  if (!account) return value;
  value = engine::replaceAll(value, "PlayerName", account->nickName);
  return engine::replaceAll(value, "TeamName", account->TeamName);
}

}  // namespace

// The type is looked up by written.name before tag moves it away; this holds because type is
// declared before tag.
AbstractComponent::AbstractComponent(Tag written, int line)
    : type(&tagNamed(written.name)),
      tag(std::move(written)),
      tagName(tag.name),
      line_num(line),
      originalParam(type->defaults) {
  for (const auto& [key, value] : tag.dicParam) originalParam.set(key, value);
}

AbstractComponent::AbstractComponent(const std::string& name, Params params)
    : AbstractComponent(Tag(name, std::move(params)), 0) {}

void AbstractComponent::calcVariable() {
  const bool isWritten = !tag.original.empty();
  Params values;
  for (const auto& [key, value] : originalParam)
    values.set(key, isWritten ? withNames(ExpObject::replaceVariable(value)) : value);
  if (std::string* group = values.find("tag"); group && group->empty()) *group = StatusManager::TagDefaultVal;
  param = std::move(values);
  preset();
}

void AbstractComponent::preset() {
  // A preset whose key ends in a question mark fills in only an empty value; without the mark it
  // overrides what the script wrote.
  for (const auto& [key, value] : type->presets) {
    const bool isFallback = key.ends_with('?');
    const std::string name = key.substr(0, key.size() - isFallback);
    if (!isFallback || (*this)[name].empty()) param.set(name, value);
  }
}

float AbstractComponent::number(const std::string& key) const {
  const std::string& text = (*this)[key];
  // An empty text takes the default silently; any other text that is no number is reported first.
  if (const auto value = engine::toNumber<float>(text)) return *value;
  if (!text.empty()) NovelManager::instance().showError("「" + text + "」は数値ではありません");
  return engine::toNumber<float>(valueOf(type->defaults, key)).value_or(0.0f);
}

}  // namespace Novel
