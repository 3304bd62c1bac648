// The table of all tags that a story script may use: what each must be given, what it takes for granted, and
// what it does.
//
// A tag goes on by asking for the next one, with `NovelManager::nextOrder`; otherwise the story rests until a
// tap, a timer or the end of what it began asks for it.
#pragma once

#include "story/script/Params.h"

#include <functional>
#include <span>
#include <string_view>
#include <vector>

class NovelManager;

namespace Novel {

class AbstractComponent;

struct TagType {
  using Operation = void (*)(NovelManager& novel, AbstractComponent& tag);

  std::string name;
  std::vector<std::string> vital;  // must stand in the script
  Params defaults;
  Operation start;
  // Runs also while tags are skipped, and may end the skipping.
  Operation before = nullptr;
  Operation validate = nullptr;
  // Are set in every run; those that end with "?" only where the script says nothing.
  Params presets{};
};

std::span<const TagType> allTags();
// By the name that a script writes, in any case; but all in capitals it is no tag. Whatever is no tag calls
// the macro of its name.
const TagType& tagNamed(std::string_view name);

}  // namespace Novel
