// Files that the client ships, by kind and path: texts, pictures, sounds, templates, scenes.
//
// Paths come from servers and scripts too, so one that is absolute or leaves its folder finds nothing.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace engine {

class Resources {
 public:
  explicit Resources(std::string folder) : folders_{std::move(folder)} {}

  // The content of `<folder>/<kind>/<path>`; nothing when it is missing or refused.
  std::optional<std::string> bytes(const std::string& kind, const std::string& path) const;
  std::optional<std::string> text(const std::string& kind,
                                  const std::string& path) const;              // without byte-order mark
  std::string locate(const std::string& kind, const std::string& path) const;  // the file's name, or empty

  // Looked into before the others: an unpacked bundle, a test's own content.
  void addFolder(std::string folder) { folders_.insert(folders_.begin(), std::move(folder)); }

 private:
  std::vector<std::string> folders_;
};

}  // namespace engine
