// What reaches the player from below the screens. Whoever works there raises it; the screen layer shows it.
#pragma once

#include "core/async/OwnedAction.h"

#include <string>

namespace playerNotices {

struct Question {
  std::string title, text;
  OwnedAction again;     // what follows either answer,
  bool mayQuit = false;  // or only the first: the second one ends the client,
  OwnedAction giveUp{};  // or does this
};
inline engine::Event<const Question&> ask;
inline engine::Event<int32_t, bool> cover;  // the full cover: a layer of it, and whether that is up
inline engine::Event<bool> block;           // whether touches stay away while bundles are fetched anew

}  // namespace playerNotices
