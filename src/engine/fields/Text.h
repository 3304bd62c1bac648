// A text that may be absent. It is a std::string in every other way, and an absent one reads as empty; the
// difference shows only in messages and files, where an empty text is written and an absent one is not.
#pragma once

#include <functional>
#include <iosfwd>
#include <string>
#include <string_view>

namespace engine {

class Text : public std::string {
 public:
  Text() = default;
  Text(std::nullptr_t) {}
  Text(const char* text) : std::string(text ? text : ""), present_(text) {}
  Text(std::string text) : std::string(std::move(text)), present_(true) {}
  Text(std::string_view text) : std::string(text), present_(true) {}

  bool isNull() const { return !present_ && empty(); }

 private:
  bool present_ = false;  // tells only empty texts apart
};

// How tests show a text.
void PrintTo(const Text& text, std::ostream* out);

}  // namespace engine

template <>
struct std::hash<engine::Text> : std::hash<std::string> {};
