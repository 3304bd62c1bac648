// The folders that the device keeps for the client, without a slash at the end. On a desktop they follow the
// variables XDG_DATA_HOME, XDG_CACHE_HOME and XDG_CONFIG_HOME, so that a second client can run beside the
// first.
#pragma once

#include <string>

namespace engine {

std::string dataFolder();     // saves and downloads: what the player would miss
std::string cacheFolder();    // may be emptied at any time
std::string configFolder();   // settings
std::string programFolder();  // where this program lies, wherever its user stands
std::string gameFolder();     // above this program: where `content` lies, and all that the game is built from
std::string sharedFolder();   // is still there when the data folder was removed; only the player can open it

}  // namespace engine
