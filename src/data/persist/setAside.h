// Makes room for a new file where one stands that cannot be read, and keeps the old one.
#pragma once

#include <string>

// Gives a file or folder another name beside its own, which tells the day, and logs it. Whoever finds the
// reason can put it back. Returns whether the place is free now.
bool setAside(const std::string& path);
