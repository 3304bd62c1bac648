// What takes in the records of one message key. It keeps nothing between two records.
#pragma once

#include <string_view>

class CBHandleBase {
 public:
  virtual ~CBHandleBase() = default;
  virtual void ReadPacket(std::string_view msg) = 0;  // throws for a payload that does not decode
};
