// Spreads compact JSON text over lines, for people to read.
#pragma once

#include <string>
#include <string_view>

struct JsonFormatter {
  static constexpr const char* INDENT_STRING = "\t";
  static std::string FormatJson(std::string_view str);
};
