// Fetches the script of a story and opens the scene that tells it.
//
//   StoryRequests::ShowStory(result->endStoryID, {this, &ResultMain::goOn});
//
// Whatever goes wrong, the action that is to follow the story comes.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/prelude.h"

#include <string>

class StoryRequests {
 public:
  // "8001012", or "8001012_2" for a part of one; no story is "", "0" or null.
  static bool isNone(std::string_view storyID) { return storyID.empty() || storyID == "0"; }
  static void ShowStory(const std::string& storyID, OwnedAction endAction);

  // The steps of it. `dlSuccess` runs once the script is there.
  static void initStory(const std::string& storyName, std::function<void()> dlSuccess,
                        OwnedAction endNovleAction);
  static void startNovel();

  // Keeps the file of a script on the device.
  static void asynDLStory(const std::string& url, std::function<void()> dlSuccess,
                          std::function<void()> dlfail);
  static Task DLStory(std::string url, std::function<void()> dlSuccess, std::function<void()> dlfail);
  static void createDirectoryIfNotExist(const std::string& path);

  static void forgetStory();  // at a logout
};
