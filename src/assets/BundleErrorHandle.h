// What happens when a bundle or a resource cannot be had: the player is asked, the resource list and the
// master data are fetched anew, and then it is tried once more.
//
// There is one box and one refresh at a time. Whoever fails meanwhile joins it, and all go on together.
#pragma once

#include "assets/AssetBundleManager.h"

#include <functional>
#include <string>
#include <vector>

class BundleErrorHandle {
 public:
  using Action = std::function<void()>;

  static void ShowNetWorkErrorMsg(const std::string& errorCode, Action cb);  // goes on at any answer
  static void RefreshLinkListAndDS(Action redoAction);
  static Task handleError(int32_t rqerr, Action RetryAction);

  // For a resource that no link names. As the policy says, asks first, then refreshes behind a cover. Where a
  // fresh list lacks the resource, too, the player may say no, and nobody asks again in this run: `redo`
  // comes with NO_RETRY then.
  using Redo = std::function<void(BundleErrorHandleMethod policy)>;
  static void retryLater(BundleErrorHandleMethod policy, const std::string& resource,
                         const std::string& errorCode, Redo redo);

  // At a logout boxes go, and answers stay away. All who wait go on as if these had come.
  static void endWaits();

  // Joins actions around one step that is under way.
  class GroupNonBlockCallback {
   public:
    bool BeforeBlockingAction(Action cb);  // whether the step is under way already
    void TriggerAllCallback();             // it is over

   private:
    bool isCalling = false;
    std::vector<Action> storedActions;
  };

 private:
  struct Waits;
  static Task refresh();
};
