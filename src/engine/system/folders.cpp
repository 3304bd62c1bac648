/*
 * Works out the client's folders from environment variables and from where the running program
 * lies. `userFolder` chooses a base folder, and the public functions add their own ending to it.
 * Nothing is kept between calls, so a changed variable shows at the next one.
 */
#include "engine/system/folders.h"

#include <cstdlib>
#include <filesystem>

namespace engine {
namespace {

std::string userFolder(const char* variable, const char* underHome) {
  const char* folder = std::getenv(variable);
  // An empty or relative value counts as a missing one.
  if (folder && *folder == '/') return folder;
  const char* home = std::getenv("HOME");
  return std::string(home ? home : ".") + underHome;
}

std::string userDataFolder() { return userFolder("XDG_DATA_HOME", "/.local/share"); }

}  // namespace

std::string dataFolder() { return userDataFolder() + "/cindergate"; }
std::string cacheFolder() { return userFolder("XDG_CACHE_HOME", "/.cache") + "/cindergate"; }
std::string configFolder() { return userFolder("XDG_CONFIG_HOME", "/.config") + "/cindergate"; }

std::string programFolder() {
  // With an error code a failure throws nothing and gives an empty path, for which `gameFolder`
  // skips its loop and returns ".".
  std::error_code failure;
  return std::filesystem::read_symlink("/proc/self/exe", failure).parent_path();
}

std::string gameFolder() {
  std::error_code failure;
  // The root is its own parent, so the climb has to end where no relative path is left.
  for (std::filesystem::path folder = programFolder(); folder.has_relative_path();
       folder = folder.parent_path())
    if (std::filesystem::is_directory(folder / "content", failure)) return folder;
  return ".";
}

std::string sharedFolder() {
  std::string folder = userDataFolder() + "/cindergate-shared";
  std::error_code failure;  // whoever writes into it finds out
  std::filesystem::create_directories(folder, failure);
  // Folders are created with the rights that the process's mask leaves, so they are narrowed to
  // the owner afterwards.
  std::filesystem::permissions(folder, std::filesystem::perms::owner_all, failure);
  return folder;
}

}  // namespace engine
