// The variables of stories: texts, addressed as type.name.
//
// They live as long as the client; "global" ones are kept on the device as well. What a story remembers of a
// speaker, a click or a call stands here too, under types of its own.
#pragma once

#include "story/script/Params.h"

#include <string_view>

namespace Novel {

class Variable {
 public:
  static constexpr const char* missing = "null";  // what a variable reads as that was never set
  static constexpr size_t longest = 64 * 1024;    // bytes of a value

  // "f.count", or "f.count|0" with a default of its own.
  std::string get(std::string_view key) const;
  bool hasKey(std::string_view key) const { return get(key) != missing; }
  void set(std::string_view key, std::string value);

  Params getType(const std::string& type) const;
  void replaceAll(const std::string& type, Params values) { dicVar.set(type, std::move(values)); }
  void remove(const std::string& type) { dicVar.set(type, {}); }
  void trace(const std::string& type) const;

  engine::OrderedMap<std::string, Params> dicVar;
};

}  // namespace Novel
