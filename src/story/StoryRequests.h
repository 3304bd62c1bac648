// Fetches the script of a story and opens the scene that tells it.
//
//   GameMain::instance()->ShowStory(result->endStoryID, {this, &ResultMain::goOn});
//
// Whatever goes wrong, the action that is to follow the story comes.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/async/Waiting.h"
#include "net/UntilAnswered.h"

#include <string>

class StoryRequests : protected virtual Waiting {
 public:
  // "8001012", or "8001012_2" for a part of one; no story is "", "0" or null.
  static bool isNone(std::string_view storyID) { return storyID.empty() || storyID == "0"; }
  void ShowStory(const std::string& storyID, OwnedAction endAction);

  // The steps of it. `dlSuccess` runs once the script is there.
  void initStory(const std::string& storyName, std::function<void()> dlSuccess, OwnedAction endNovleAction);
  void startNovel();

  // Keeps the file of a script on the device.
  void asynDLStory(const std::string& url, std::function<void()> dlSuccess, std::function<void()> dlfail);
  Task DLStory(std::string url, std::function<void()> dlSuccess, std::function<void()> dlfail);
  static void createDirectoryIfNotExist(const std::string& path);

 protected:
  void forgetStory() { script.answered(); }

 private:
  UntilAnswered script;
};
