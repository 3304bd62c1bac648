// The story engine, as the rest of the game sees it: which story comes next, and what is done when it is
// over.
#pragma once

#include "core/prelude.h"

#include <string>

class NovelManager {
 public:
  static inline std::string nextStory;  // what the story scene plays
  static inline Event<> endNovleAction;

  static void EndNovel() { std::exchange(endNovleAction, {})(); }  // what was to follow does so once
  static void ClearEndNovel() { endNovleAction.clear(); }
};
