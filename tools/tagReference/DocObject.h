// What a block of documentation says about one tag of story scripts, and what the game's table adds to it.
#pragma once

#include "story/script/Params.h"

struct DocObject {
  std::string desc, sample;
  Novel::Params dicTag;           // its name, title and group
  Novel::Params dicParam;         // what each parameter means
  Novel::Params dicParamVital;    // "yes" for those that must be given
  Novel::Params dicParamDefault;  // what the others are when they are not
};
