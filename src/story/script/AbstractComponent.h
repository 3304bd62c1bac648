// A tag that can run: what it does, and the parameters that it does it with.
//
// It is built once, with its script, and may run often. Each time its parameters are made anew, so that a
// loop reads the variables as they stand.
#pragma once

#include "story/script/Tag.h"

#include <memory>
#include <vector>

namespace Novel {

struct TagType;

class AbstractComponent {
 public:
  AbstractComponent(Tag tag, int line);
  // One that the engine writes itself: what it hands over is taken as it is.
  AbstractComponent(const std::string& name, Params params);

  const TagType* type;
  Tag tag;
  std::string tagName;  // as written
  int line_num;         // 0 for one that the engine wrote
  Params originalParam, param;

  void calcVariable();

  const std::string& operator[](const std::string& key) const { return valueOf(param, key); }
  bool is(const std::string& key, std::string_view value) const { return (*this)[key] == value; }
  // What is no number is an error of the script; then the tag's default holds, else 0.
  float number(const std::string& key) const;

 private:
  void preset();
};

using Script = std::vector<std::shared_ptr<AbstractComponent>>;

}  // namespace Novel
