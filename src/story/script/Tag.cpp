/*
 * Splits a tag's text into its name, up to the first blank, and its parameters, read letter by
 * letter into dicParam. Square brackets are dropped beforehand, so text with or without them reads
 * the same.
 */
#include "story/script/Tag.h"

#include "engine/text/text.h"

namespace Novel {

Tag::Tag(std::string_view text) : original(text) {
  std::string bare{text};
  std::erase_if(bare, [](char c) { return c == '[' || c == ']'; });
  const size_t blank = bare.find(' ');
  name = bare.substr(0, blank);
  if (blank != std::string::npos && blank > 0) read(engine::trim(std::string_view(bare).substr(blank)));
}

void Tag::read(std::string_view params) {
  std::string key, value;
  bool inValue = false, started = false, quoted = false;
  const auto store = [&] {
    dicParam.set(std::exchange(key, {}), std::exchange(value, {}));
    inValue = started = quoted = false;
  };
  for (size_t i = 0; i < params.size(); ++i) {
    const char c = params[i];
    if (!inValue) {
      if (c == '=')
        inValue = true;
      else if (c != ' ')
        key += c;
    } else if (c == '"' || c == '\'') {
      started = true;
      // The first quote opens the value and the second, of either kind, stores it, even when it is
      // empty.
      if (std::exchange(quoted, true)) store();
    } else if (c == ' ' && !quoted) {
      if (started) store();
    } else {
      value += c;
      started = true;
      // An unquoted value at the very end has no blank after it that would store it.
      if (i + 1 == params.size()) store();
    }
  }
}

}  // namespace Novel
