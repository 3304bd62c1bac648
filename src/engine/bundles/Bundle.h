// An archive of resources that the client downloads: pictures, templates, scenes, sounds, by kind and path as
// in `content/`. It holds data alone, never code.
//
// While a bundle is open, the engine's resources find what it holds: see Resources::open.
#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Bundle;
using BundlePtr = std::shared_ptr<const Bundle>;

class BundleError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class Bundle {
 public:
  struct File {
    std::string kind, path, content;
  };

  // Checks names, places and sizes before it keeps anything. Throws BundleError. Contents are checked when
  // they are read: where one is damaged, the cache's `file` goes, so that the bundle is fetched again.
  static BundlePtr open(std::string archive, const std::string& file = "");
  static std::string pack(const std::vector<File>& files);

  std::optional<std::string> bytes(const std::string& kind, const std::string& path) const;
  std::vector<std::string> paths(const std::string& kind) const;
  bool holds(const std::string& kind, const std::string& path) const;  // without the file's ending
  // Where a file of that name lies, without its ending; empty when there is none.
  std::string pathOf(const std::string& kind, std::string_view name) const;
  uint32_t number() const { return number_; }  // no other one has it

 private:
  struct Entry {
    size_t begin, packedSize, size;
    uint32_t checksum;
  };

  inline static std::atomic<uint32_t> opened_ = 0;
  const uint32_t number_ = ++opened_;
  std::string archive_, file_;
  std::map<std::pair<std::string, std::string>, Entry> entries_;
};

// Downloaded bundles on the disk, each under its address and version. May be emptied at any time.
class BundleCache {
 public:
  static bool has(const std::string& address, int version);  // it may be damaged all the same
  // Null when it is not there, or damaged. One that somebody still holds is not read again.
  static BundlePtr find(const std::string& address, int version);
  static bool keep(const std::string& address, int version,
                   std::string_view archive);  // drops its other versions
  static uint64_t bytesUsed();
  static void clear();
};

}  // namespace engine
