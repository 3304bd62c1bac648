#include "engine/system/TemporaryHome.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace engine {
namespace {

constexpr const char* prefix = "cindergate-";
std::string lockIn(const std::string& home) { return home + "/in-use"; }

// Whoever is killed leaves his behind. One that has only just been made may not be locked yet.
void removeAbandoned(const std::filesystem::path& folder) {
  const auto latest = std::filesystem::file_time_type::clock::now() - std::chrono::minutes(1);
  std::error_code failure;  // somebody else may remove them, too
  for (const auto& entry : std::filesystem::directory_iterator(folder, failure)) {
    const std::string home = entry.path(), lock = lockIn(home);
    if (!entry.path().filename().string().starts_with(prefix)) continue;
    if (const auto time = std::filesystem::last_write_time(lock, failure); failure || time > latest) continue;
    if (!FileLock(lock, FileLock::Wait::no).isHeldByOthers()) std::filesystem::remove_all(home, failure);
  }
}

}  // namespace

TemporaryHome::TemporaryHome()
    : folder_(std::filesystem::temp_directory_path() / (std::string(prefix) + "XXXXXX")) {
  if (!mkdtemp(folder_.data())) throw std::runtime_error("there is no room for temporary files");
  lock_.emplace(lockIn(folder_));
  removeAbandoned(std::filesystem::temp_directory_path());
  for (const char* variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME", "XDG_CONFIG_HOME"}) {
    const char* value = std::getenv(variable);
    before_[variable] = value ? value : "";
    setenv(variable, (folder_ + "/" + variable).c_str(), true);
  }
}

TemporaryHome::~TemporaryHome() {
  for (const auto& [variable, value] : before_) setenv(variable, value.c_str(), true);
  std::error_code failure;  // nobody could do anything about it
  std::filesystem::remove_all(folder_, failure);
}

}  // namespace engine
