/*
 * Binds events to objects by name or group, removes them, and stops or resumes them as a whole or
 * singly. The binding tag has a second use: certain group words end the story or prepare pictures
 * and sounds instead. Stopping is one global flag, with permissions for single names kept as story
 * variables beside it.
 */
#include "core/Debug.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/tags/operations.h"

namespace Novel::operations {
namespace {

constexpr const char* permissions = "_evt_name_permission";

// A group wins over a name when both are given.
std::vector<std::string> names(const NovelManager& novel, const AbstractComponent& tag) {
  if (!tag["tag"].empty()) return novel.imageManager.getImageNameByTag(tag["tag"]);
  return {tag["name"]};
}

// What else the tag does, by the word that stands for a group.
struct Preparation {
  std::string_view word;
  void (SceneInit::*fetch)(const SceneInit::Names& names);
};
constexpr Preparation preparations[] = {{"initImage", &SceneInit::PerpareImage},
                                        {"initBGM", &SceneInit::PerpareAudio},
                                        {"initSE", &SceneInit::PerpareAudioSE}};

}  // namespace

void bindEvent(NovelManager& novel, AbstractComponent& tag) {
  Debug::Log("EvtComponent=", tag["tag"]);
  if (tag.is("tag", "endnovel")) return NovelManager::EndNovel();
  // A group word with files fetches them, split at commas, and does not go on from here. Without
  // files it lifts the cover and goes on at once.
  for (const auto& [word, fetch] : preparations) {
    if (!tag.is("tag", word)) continue;
    if (!tag["file"].empty()) return (*novel.scene.*fetch)(engine::split(tag["file"], ','));
    novel.scene->liftCover();
    return novel.nextOrder();
  }
  // The file is fixed now, as the current scenario may be another one by the time the event fires.
  if (tag["file"].empty()) tag.param.set("file", StatusManager::currentScenario);
  for (const std::string& name : names(novel, tag)) novel.eventManager.addEvent(name, tag.param);
  novel.nextOrder();
}

void removeEvent(NovelManager& novel, AbstractComponent& tag) {
  for (const std::string& name : names(novel, tag)) novel.eventManager.removeEvent(name);
  awaitTap(novel, tag);
}

void resumeEvents(NovelManager& novel, AbstractComponent& tag) {
  // Without a name or group everything resumes. Otherwise the global stop is left as it is and
  // each name gets its own entry, such as "_evt_name_permission.door" for "door".
  if (tag["tag"].empty() && tag["name"].empty()) {
    StatusManager::variable.remove(permissions);
    StatusManager::isEventStop = false;
  } else {
    for (const std::string& name : names(novel, tag))
      StatusManager::variable.set(std::string(permissions) + "." + name, "1");
  }
  novel.nextOrder();
}

void stopEvents(NovelManager& novel, AbstractComponent&) {
  // Permissions given during an earlier stop must not outlast it, or those names would be exempt
  // from this one.
  StatusManager::variable.remove(permissions);
  StatusManager::isEventStop = true;
  novel.nextOrder();
}

}  // namespace Novel::operations
