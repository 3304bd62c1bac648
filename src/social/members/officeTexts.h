// What the server's answers about members and offices mean in words.
#pragma once

#include "net/handlers/CBHandleGuildDataSync.h"

#include <string>

// The text's key, by the kind of the answer and its code; empty when there is nothing to say.
std::string officeText(int64_t kind, int64_t code);
std::string applicationText(int64_t kind, int64_t code);  // the same for the list of applicants
