#include "engine/system/TemporaryHome.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace engine {

TemporaryHome::TemporaryHome() : folder_(std::filesystem::temp_directory_path() / "cindergate-XXXXXX") {
  if (!mkdtemp(folder_.data())) throw std::runtime_error("there is no room for temporary files");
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
