// Keeps what has to go from its place: beside it, under a name that tells why and on which day. Whoever wants
// it back gives it its old name.
#pragma once

#include <string>
#include <system_error>

// A file or folder that cannot be read, unless another reason is given. Returns whether the place is free
// now.
bool setAside(const std::string& path, const std::string& why = "unreadable");
// A secret file that is about to be replaced: until then it stays, too. However often that is tried, there is
// one copy.
std::error_code copyAside(const std::string& path);
