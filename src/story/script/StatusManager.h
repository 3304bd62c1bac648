// Where a story stands: the flags that its tags, the taps on it and its saves share. They outlive a story;
// each one begins with those of the last, but for what `initScene` and `initStory` set.
#pragma once

#include "story/script/Variable.h"

namespace Novel {

struct StatusManager {
  static inline bool enableNextOrder = true;    // a tap may go on: nothing is awaited
  static inline bool enableClickOrder = true;   // taps are taken at all
  static inline bool isMessageShowing = false;  // a text is being typed
  static inline bool skipOrder = false;  // tags are passed over: a branch not taken, a macro's definition

  static inline std::string currentScenario;               // the script
  static inline std::string nextLoad;                      // the save that the next scene takes up
  static inline std::string nextFileName, nextTargetName;  // or the script and label that it begins with
  static inline std::string TagDefaultVal;                 // the group that a tag means which names none

  static inline bool FlagSkiiping = false, FlagAuto = false;
  static inline bool nextClickShowMessage = false;  // the player closed the window: a tap opens it again
  static inline bool visibleMessageFrame = false;
  static inline bool inUiClick = false;  // a button of the story took this tap

  static inline bool enableEventClick = true;  // the story's objects can be tapped
  static inline bool isEventStop = false;      // but only those that are allowed by name
  static inline std::string currentPlayBgm, currentTextColor;
  static inline Variable variable;

  static void setSkipOrder() {
    skipOrder = true;
    enableNextOrder = false;
  }
  static void releaseSkipOrder() {
    skipOrder = false;
    enableNextOrder = true;
  }
  // A story that was left in mid-sentence must not hold up the next one.
  static void initScene() {
    currentPlayBgm.clear();
    inUiClick = isMessageShowing = skipOrder = false;
    enableEventClick = true;
  }
  static void initStory() {
    isEventStop = false;
    TagDefaultVal.clear();
  }
};

}  // namespace Novel
