// Works around the JSON library, whose exact way to read numbers gives garbage for zeros such as 0e38 and
// whose quick way misses the nearest number. Handlers ask here for what the text says.
#pragma once

#include <charconv>
#include <string_view>

namespace engine {

// The number whose text ends at `end`; `nearly` is what the library made of it.
inline double exactNumber(std::string_view text, size_t end, double nearly) {
  const std::string_view before = text.substr(0, end);
  const size_t begin = before.find_last_not_of("+-.0123456789Ee") + 1;
  std::from_chars(before.data() + begin, before.data() + end, nearly);  // leaves what it cannot read
  return nearly;
}

}  // namespace engine
