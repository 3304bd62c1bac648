// A text that may be absent. It is a std::string in every other way, and an absent one reads as empty; the
// difference shows only in messages and files, where an empty text is written and an absent one is not.
#pragma once

#include <functional>
#include <iosfwd>
#include <string>
#include <string_view>

namespace engine {

// Copying and the like are out of line: records hold texts by the dozen.
class Text : public std::string {
 public:
  Text() noexcept = default;
  Text(const Text& other);
  Text(Text&& other) noexcept;
  Text& operator=(const Text& other);
  Text& operator=(Text&& other) noexcept;
  ~Text();

  Text(std::nullptr_t) noexcept : Text() {}
  Text(const char* text);
  Text(std::string text) noexcept;
  Text(std::string_view text);

  bool isNull() const { return !present_ && empty(); }
  void set(std::string_view text);

 private:
  bool present_ = false;  // tells only empty texts apart
};

// How tests show a text.
void PrintTo(const Text& text, std::ostream* out);

}  // namespace engine

template <>
struct std::hash<engine::Text> : std::hash<std::string> {};
