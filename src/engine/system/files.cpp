#include "engine/system/files.h"

#include <fstream>

namespace engine {

bool isSafePath(std::string_view path) {
  if (path.empty() || path.front() == '/') return false;
  if (path.find_first_of(std::string_view("\\\0", 2)) != path.npos) return false;
  for (size_t begin = 0; begin <= path.size();) {
    const size_t end = std::min(path.find('/', begin), path.size());
    if (path.substr(begin, end - begin) == "..") return false;
    begin = end + 1;
  }
  return true;
}

std::optional<std::string> readFile(const std::string& file) {
  std::ifstream stream(file, std::ios::binary | std::ios::ate);
  if (!stream) return std::nullopt;
  std::string content(static_cast<size_t>(std::max<std::streamoff>(0, stream.tellg())), '\0');
  stream.seekg(0);
  if (!stream.read(content.data(), static_cast<std::streamsize>(content.size()))) return std::nullopt;
  return content;
}

}  // namespace engine
