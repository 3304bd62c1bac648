// One tag of a story script as it is written: [chara_new name=Grust storage=1005].
//
// A value may stand in quotes of either kind, and then hold blanks. There is no way to write a quote or a
// bracket into a value.
#pragma once

#include "story/script/Params.h"

#include <string_view>

namespace Novel {

struct Tag {
  explicit Tag(std::string_view text);
  Tag(std::string name, Params params) : name(std::move(name)), dicParam(std::move(params)) {}

  std::string name,
      original;  // `original` is the text, brackets included; empty for one that the engine made
  Params dicParam;

 private:
  void read(std::string_view params);
};

}  // namespace Novel
