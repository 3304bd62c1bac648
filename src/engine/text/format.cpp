/*
 * Builds a text from a pattern and its arguments. `formatTextWith` walks the pattern from the
 * front, copies what lies before the next brace and hands the inside of a placeholder to
 * `placeholderOf`. The chosen argument writes itself according to the type it holds, and
 * `appendPadded` brings it to its width. A pattern that cannot be followed ends in a FormatError,
 * never in a partial text.
 */
#include "engine/text/format.h"

#include "engine/text/numbers.h"
#include "engine/text/text.h"

namespace engine {
namespace {

// What stands between two braces: "index", "index,width", "index:pattern" or all three.
struct Placeholder {
  size_t index;
  int width;
  std::string_view pattern;
};

Placeholder placeholderOf(std::string_view text) {
  auto fail = [&] { throw FormatError("no placeholder: {" + std::string(text) + "}"); };
  // The colon is sought first, so that a comma in the pattern behind it, as in "{0:#,##0}", is not
  // taken for a width.
  size_t colon = std::min(text.find(':'), text.size());
  std::string_view head = text.substr(0, colon);
  size_t comma = std::min(head.find(','), head.size());
  auto index = toNumber<uint32_t>(head.substr(0, comma));
  // The 16 bits also bound the blanks that a pattern can ask for, to 32,768.
  auto width = comma < head.size() ? toNumber<int16_t>(head.substr(comma + 1)) : std::optional<int16_t>(0);
  if (!index || !width) fail();
  return {*index, *width, colon < text.size() ? text.substr(colon + 1) : std::string_view()};
}

void appendPadded(std::string& result, const std::string& text, int width) {
  size_t wanted = std::abs(width), length = codePoints(text);
  // A text longer than its width is kept whole; the comparison stops the unsigned difference from
  // wrapping.
  std::string blanks(wanted > length ? wanted - length : 0, ' ');
  result += width < 0 ? text + blanks : blanks + text;
}

}  // namespace

std::string FormatArg::toText(std::string_view pattern) const {
  return std::visit(
      [&](const auto& value) -> std::string {
        using T = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<T, std::monostate>) {
          return {};
        } else if constexpr (std::is_same_v<T, std::string>) {
          // Texts ignore their pattern, and so do truth values.
          return value;
        } else if constexpr (std::is_same_v<T, bool>) {
          return engine::toText(value);
        } else if constexpr (std::is_same_v<T, DateTime>) {
          // An empty pattern would write an empty text, so the default pattern of DateTime steps
          // in.
          return pattern.empty() ? value.toText() : value.toText(pattern);
        } else {
          return engine::toText(value, pattern);
        }
      },
      value_);
}

std::string formatTextWith(std::string_view pattern, std::span<const FormatArg> args) {
  constexpr size_t longest = 1 << 20;  // patterns come from servers, too
  std::string result;
  while (!pattern.empty()) {
    // Tested before each step, so the text of a single step may still go beyond the limit.
    if (result.size() > longest) throw FormatError("a text grows too long");
    size_t brace = std::min(pattern.find_first_of("{}"), pattern.size());
    result += pattern.substr(0, brace);
    pattern.remove_prefix(brace);
    if (pattern.empty()) break;
    // Must come before the search for a placeholder: "{{0}}" is written as "{0}" and takes no
    // argument.
    if (pattern.size() > 1 && pattern[1] == pattern[0]) {
      result += pattern[0];
      pattern.remove_prefix(2);
      continue;
    }
    // The first closing brace ends the placeholder, so a pattern inside it cannot contain one.
    size_t end = pattern.find('}');
    if (pattern[0] == '}' || end == pattern.npos) throw FormatError("a lone brace in a pattern");
    auto [index, width, form] = placeholderOf(pattern.substr(1, end - 1));
    if (index >= args.size()) throw FormatError("a pattern asks for argument " + std::to_string(index));
    appendPadded(result, args[index].toText(form), width);
    pattern.remove_prefix(end + 1);
  }
  return result;
}

}  // namespace engine
