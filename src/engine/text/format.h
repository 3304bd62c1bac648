// The client's one formatter. "{0}" in a pattern stands for the first argument, "{1:0000}" for the second one
// by its own pattern (see numbers.h and DateTime.h), "{0,8}" and "{0,-8}" pad to a width, "{{" and "}}" are
// braces.
#pragma once

#include "engine/text/DateTime.h"

#include <array>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// A pattern that cannot be followed: a lone brace, an argument that is not there, an unknown letter.
class FormatError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class FormatArg {
 public:
  FormatArg(std::nullptr_t = nullptr) {}  // an absent text is written as an empty one
  FormatArg(bool value) : value_(value) {}
  FormatArg(char value) : value_(std::string(1, value)) {}
  FormatArg(int value) : value_(int32_t{value}) {}
  FormatArg(unsigned value) : value_(uint32_t{value}) {}
  FormatArg(long value) : value_(int64_t{value}) {}
  FormatArg(unsigned long value) : value_(uint64_t{value}) {}
  FormatArg(long long value) : value_(int64_t{value}) {}
  FormatArg(unsigned long long value) : value_(uint64_t{value}) {}
  FormatArg(float value) : value_(value) {}
  FormatArg(double value) : value_(value) {}
  FormatArg(DateTime value) : value_(value) {}
  FormatArg(std::string value) : value_(std::move(value)) {}
  FormatArg(std::string_view value) : value_(std::string(value)) {}
  FormatArg(const char* value) {
    if (value) value_ = std::string(value);
  }

  bool isText() const { return std::holds_alternative<std::string>(value_); }
  std::string toText(std::string_view pattern = {}) const;

 private:
  std::variant<std::monostate, bool, int32_t, uint32_t, int64_t, uint64_t, float, double, DateTime,
               std::string>
      value_;
};

std::string formatTextWith(std::string_view pattern, std::span<const FormatArg> args);

template <class... Args>
std::string formatText(std::string_view pattern, Args&&... args) {
  return formatTextWith(pattern,
                        std::array<FormatArg, sizeof...(Args)>{FormatArg(std::forward<Args>(args))...});
}

}  // namespace engine
