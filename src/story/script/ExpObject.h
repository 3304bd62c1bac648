// The expressions of story scripts: variables in braces, and one operator between two operands.
#pragma once

#include <string>
#include <string_view>

namespace Novel {

struct ExpObject {
  // An assignment: "f.count={f.count}+1".
  explicit ExpObject(std::string_view text);
  std::string type, name, exp;
  std::string key() const { return type + "." + name; }

  // With the value in place of each {f.count}, {f.count|0} or {f.item{f.i}}.
  static std::string replaceVariable(std::string_view text);
  // The result of "3*4" or "Ann==Ben"; a text without an operator is its own. The operators are looked for in
  // one order, and there is no second one: "1+2==3" compares two texts.
  static std::string calc(const std::string& expression);
};

}  // namespace Novel
