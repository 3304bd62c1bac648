// Turns the text of a story script into its tags.
//
//   *start                        a label
//   #Grust                        who speaks from here on
//   It fires at everybody.[p]     a text, and a tag that waits for a tap
//   @jump target=start            a tag on a line of its own
//   ; a remark, as is /* this */
//
// It takes every text: what is no tag calls a macro, and a tag that lacks something is reported.
#pragma once

#include "story/script/AbstractComponent.h"

#include <functional>

namespace Novel {

struct LineObject {
  int line_num;  // from 1, blank lines and remarks counted
  std::string line;
};

struct Parser {
  using Report = std::function<void(int line, const std::string& message)>;

  static std::vector<LineObject> pieces(std::string_view script);
  static Script parseScript(std::string_view script, const Report& report);
  static std::shared_ptr<AbstractComponent> makeTag(const LineObject& piece, const Report& report);
  // Lines such as messageSpeed="0.02"; a line that begins with ";" is a remark.
  static Params parseConfig(std::string_view text);
};

}  // namespace Novel
