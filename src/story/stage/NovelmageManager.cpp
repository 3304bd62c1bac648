/*
 * Keeps the stage's objects in one map by name and, beside it, lists of names by group. Replacing
 * and removing both go through drop, which clears a name from every group as well as from the map,
 * so the two stay in step. Lookups that find nothing report it and give null or an empty list, so
 * callers must allow for both.
 */
#include "story/stage/NovelmageManager.h"

#include "engine/core/Engine.h"
#include "story/NovelManager.h"
#include "story/stage/Image.h"

namespace Novel {

NovelmageManager::~NovelmageManager() {
  // At shutdown the engine may be gone before this manager; its objects are then left alone.
  if (!engine::Engine::exists()) return;
  for (const auto& [name, image] : dicImage) image->remove();
}

void NovelmageManager::addImage(const ImagePtr& image) {
  const std::string &name = image->getParam("name"), &tag = image->getParam("tag");
  // The old object must leave before the new one is entered, or its name would stay in its former
  // groups.
  if (dicImage.contains(name)) drop(name);
  image->compile();
  dicImage.set(name, image);
  if (!tag.empty()) dicTag[tag].push_back(name);
}

NovelmageManager::ImagePtr NovelmageManager::getImage(const std::string& name) const {
  if (const ImagePtr* image = dicImage.find(name)) return *image;
  NovelManager::instance().showError("画像「" + name + "」は存在しません。");
  return nullptr;
}

std::vector<std::string> NovelmageManager::getImageNameByTag(const std::string& tag) const {
  if (const auto* names = dicTag.find(tag)) return *names;
  NovelManager::instance().showError("タグ「" + tag + "」が見つかりません");
  return {};
}

void NovelmageManager::removeImage(const std::string& name) {
  std::vector<std::string> names{name};
  if (name == "all") {
    names.clear();
    // The names are copied first, because drop erases from the map that is being walked here.
    for (const auto& [each, image] : dicImage) names.push_back(each);
  }
  for (const std::string& each : names) {
    if (!getImage(each)) continue;
    drop(each);
    NovelManager::instance().eventManager.removeEvent(each);
  }
}

void NovelmageManager::drop(const std::string& name) {
  const ImagePtr image = dicImage.at(name);
  // Walks a copy, since removeTag erases a group from dicTag once its last name is gone.
  for (const auto& [tag, names] : engine::OrderedMap(dicTag)) removeTag(tag, name);
  image->remove();
  dicImage.erase(name);
}

void NovelmageManager::removeTag(const std::string& tag, const std::string& name) {
  auto* names = dicTag.find(tag);
  if (!names) return;
  std::erase(*names, name);
  if (names->empty()) dicTag.erase(tag);
}

bool NovelmageManager::canBeTapped() const {
  // One object must meet both conditions: it takes taps itself, and a click event is bound to its
  // name.
  return std::ranges::any_of(dicImage, [](const auto& entry) {
    const Ref<AbstractObject>& object = entry.second->imageObject;
    return object && object->canBeTapped() &&
           NovelManager::instance().eventManager.isBound(entry.first, "click");
  });
}

}  // namespace Novel
