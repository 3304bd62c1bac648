// A script cannot go on: a label that is not there, a limit that it passed. It is logged with the script's
// name and line, and the story rests.
#pragma once

#include <stdexcept>

namespace Novel {

struct StoryError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace Novel
