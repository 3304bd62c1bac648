// Tables of named values of any type, as skills and tweens take their parameters:
//
//   Common::Hash("self", attacker, "isAttacker", true)
#pragma once

#include <any>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace Common {

using Hashtable = std::unordered_map<std::string, std::any>;

// Keys and values in turn. Null when the last key has no value; throws when a key comes twice.
std::shared_ptr<Hashtable> makeHash(std::vector<std::any> args);

template <class... Arg>
std::shared_ptr<Hashtable> Hash(const Arg&... args) {
  // Texts written in code are held like all others.
  auto boxed = [](const auto& value) -> std::any {
    if constexpr (std::is_convertible_v<decltype(value), const char*>)
      return std::string(value);
    else
      return value;
  };
  return makeHash({boxed(args)...});
}

}  // namespace Common
