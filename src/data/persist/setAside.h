// Keeps what has to go from its place: beside it, under a name that tells why and on which day. Whoever wants
// it back gives it its old name.
#pragma once

#include <string>
#include <system_error>

// A file or folder that cannot be read. Returns whether the place is free now.
bool setAside(const std::string& path);
// A secret file that is about to be replaced: until then it stays, too.
std::error_code copyAside(const std::string& path);
