// Files of the player's device and of the client's content.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Whether a path from outside stays in the folder it is joined to: relative, without "..", backslash or NUL.
bool isSafePath(std::string_view path);

std::optional<std::string> readFile(const std::string& file);  // nothing when it is missing or unreadable

}  // namespace engine
