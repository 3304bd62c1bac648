#include "engine/core/Resources.h"

#include "engine/system/files.h"

#include <filesystem>

namespace engine {

std::string Resources::locate(const std::string& kind, const std::string& path) const {
  if (!isSafePath(path)) return {};
  for (const std::string& folder : folders_) {
    const std::string file = folder + "/" + (kind.empty() ? path : kind + "/" + path);
    std::error_code none;
    if (std::filesystem::is_regular_file(file, none)) return file;
  }
  return {};
}

std::optional<std::string> Resources::bytes(const std::string& kind, const std::string& path) const {
  const std::string file = locate(kind, path);
  return file.empty() ? std::nullopt : readFile(file);
}

std::optional<std::string> Resources::text(const std::string& kind, const std::string& path) const {
  auto content = bytes(kind, path);
  if (content && content->starts_with("\xEF\xBB\xBF")) content->erase(0, 3);
  return content;
}

}  // namespace engine
