// Numbers as texts and back, always with a decimal point and never by the device's language: saved files,
// keys and messages hold these forms. A float shows 7 digits and a double 15, so that 0.1f reads "0.1".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string toText(bool value);  // "True" or "False"
std::string toText(int32_t value);
std::string toText(uint32_t value);
std::string toText(int64_t value);
std::string toText(uint64_t value);
std::string toText(float value);
std::string toText(double value);

// By a pattern: a letter with an optional count of digits ("D4", "X2", "F2", "N0", "P1", "G"), or a picture
// of the number ("0000", "0.##", "#,0", "0%", "0;(0)"). Halves round away from zero. Throws FormatError.
std::string toText(int32_t value, std::string_view pattern);
std::string toText(uint32_t value, std::string_view pattern);
std::string toText(int64_t value, std::string_view pattern);
std::string toText(uint64_t value, std::string_view pattern);
std::string toText(float value, std::string_view pattern);
std::string toText(double value, std::string_view pattern);

// The whole text as a number, white space around it and a sign allowed; nothing if it is none or does not
// fit. T is an integer type, float or double; the latter also take "1,234.5" and "1E-5".
template <class T>
std::optional<T> toNumber(std::string_view text);

}  // namespace engine
