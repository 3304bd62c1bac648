// Texts of others, fit for a terminal.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// A terminal takes control characters for orders: all but tabs and line breaks are replaced.
std::string printable(std::string_view text);

}  // namespace engine
