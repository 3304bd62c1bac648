// Texts by name, in the order in which they came: the parameters of a tag, or the story variables of one
// type.
#pragma once

#include "engine/core/OrderedMap.h"

#include <string>

namespace Novel {

using Params = engine::OrderedMap<std::string, std::string>;

inline const std::string& valueOf(const Params& params, const std::string& key) {  // empty when it is missing
  static const std::string none;
  const std::string* value = params.find(key);
  return value ? *value : none;
}

}  // namespace Novel
