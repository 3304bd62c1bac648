/*
 * Asks the server for the script of a story and then changes to the Novel scene, where
 * NovelManager plays it. A data update and an error reply both end in the same continuation in
 * initStory, which goes on if the story is held and otherwise runs the end action at once. Once
 * the script is there, the end action waits in NovelManager::endNovleAction for EndNovel. DLStory
 * is a path of its own that keeps a script as a file.
 */
#include "story/StoryRequests.h"

#include "assets/SoundManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/CSingleton.h"
#include "core/async/Waiting.h"
#include "core/texts/Localization.h"
#include "data/store/DataManager.h"
#include "engine/http/Http.h"
#include "engine/system/files.h"
#include "engine/text/numbers.h"
#include "net/Inquiry.h"
#include "net/NetworkManager.h"
#include "story/NovelManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/master/stories.h"
#include "wire/player/session.h"

#include <filesystem>

using Scenes = GameManager::Scenes;

namespace {

// The story that is asked for, and what follows it.
struct Due : CSingleton<Due>, Waiting {
  Inquiry script;
};
Due& due() { return *Due::Instance(); }

std::vector<Ptr<StoryDS>> stories() {
  const auto held = DataManager::instance()->GetStroyDSList();
  return {held.begin(), held.end()};
}

// When another scene comes first, a story is not told any more, and what was to follow it does not happen.
void leaveFor(Scenes next) {
  if (next == Scenes::Novel) return;
  StoryRequests::forgetStory();
  NovelManager::ClearEndNovel();
}
// The constant exists only so that leaveFor is registered when the program's globals are set up.
[[maybe_unused]] const bool isFollowingScenes = (GameManager::OnLeaving.add(&leaveFor), true);

}  // namespace

void StoryRequests::forgetStory() {
  // Drops both the open request and the waits, so that a late answer does not start a story.
  due().script.answered();
  due().forgetWaits();
}

void StoryRequests::ShowStory(const std::string& storyID, OwnedAction endAction) {
  if (isNone(storyID)) return endAction();
  NovelManager::nextStory = storyID;
  initStory(storyID, &startNovel, std::move(endAction));
}

void StoryRequests::initStory(const std::string& storyName, std::function<void()> dlSuccess,
                              OwnedAction endNovleAction) {
  Debug::LogError("initStory:", storyName);
  // "8001012_2" gives 8001012. Without an underscore find returns npos, and substr takes the whole
  // name. What is no number goes straight to the end action.
  const auto id = engine::toNumber<int32_t>(storyName.substr(0, storyName.find('_')));
  if (!id) return endNovleAction();
  const auto find = [id = *id] { return DataManager::instance()->GetStroyDSList().first(&StoryDS::ID, id); };
  const auto held = find();
  // The request carries the time of the copy already held, or 0 if there is none.
  const int64_t updateTime = held ? held->update_time : 0;
  Debug::Log("updateTime:", updateTime);
  // Listeners of an earlier request would otherwise take this answer for theirs.
  DataManager::ClearStoryDataUpdateEvent();
  const auto arrived = [=, dlSuccess = std::move(dlSuccess)] {
    due().script.answered();
    DataManager::ClearStoryDataUpdateEvent();
    // Whichever event came first, the listener for the other goes too, so this runs once per
    // request.
    NetworkManager::errorReplyEvent.removeAll(due().untilLogout());
    // Decided by what is held, not by which event came: after an error, a copy from before is
    // still played.
    if (!find()) return endNovleAction();
    NovelManager::endNovleAction.add(due().untilLogout(), endNovleAction);
    dlSuccess();
  };
  // If the story is missing but the list has changed, the update brought something else: the new
  // list is remembered and the wait goes on. If the list is unchanged as well, the server had
  // nothing to give, and arrived runs the end action.
  DataManager::StoryDataUpdateEvent.add(due().untilLogout(), [=, known = stories()]() mutable {
    if (!find() && std::exchange(known, stories()) != known) return;  // a late one that was asked for before
    arrived();
  });
  due().once(NetworkManager::errorReplyEvent, [arrived](int64_t, const std::string&) { arrived(); });
  // Asked last, when both listeners are in place.
  due().script.ask(make<RequestStoryContent>({.story_ID = *id, .lastUpdateTime = updateTime}));
}

void StoryRequests::startNovel() {
  // Without that scene the story counts as over, and EndNovel runs the end action registered in
  // initStory.
  if (!GameManager::isThere(Scenes::Novel)) return NovelManager::EndNovel();
  SoundManager::StopBGM();
  if (GameManager::CurrentScene() != Scenes::Novel) ScreenManager::instance()->ShowLoading(true, 0);
  due().after(0.3f, [] { GameManager::ChangeScene(Scenes::Novel); });
}

// --- files of scripts ---

void StoryRequests::asynDLStory(const std::string& url, std::function<void()> dlSuccess,
                                std::function<void()> dlfail) {
  GameManager::Instance()->run(DLStory(url, std::move(dlSuccess), std::move(dlfail)));
}

// The parameters are taken by value because the coroutine still uses them after its caller has
// gone on.
Task StoryRequests::DLStory(std::string url, std::function<void()> dlSuccess, std::function<void()> dlfail) {
  const std::string name = url + ".txt", link = Localization::Get("[10175]") + "/" + name;
  // Checked before the name becomes part of the link's request and of a path on the device.
  if (!engine::isSafePath(name)) co_return dlfail();
  const engine::TransferHandle file = engine::httpGet(link);
  co_await file->finished();
  if (!file->error().empty()) {
    Debug::Log("DLImage fail,err:", file->error(), ", link:", link);
    co_return dlfail();
  }
  const std::string path = Common::GetNovelStoryPath() + name;
  // A file that already exists is kept, and counts as success. A true result of writeFile means
  // that writing failed.
  if (!std::filesystem::exists(path) && engine::writeFile(path, file->body())) co_return dlfail();
  dlSuccess();
}

void StoryRequests::createDirectoryIfNotExist(const std::string& path) {
  std::error_code failure;  // who writes there will notice
  std::filesystem::create_directories(path, failure);
}
