// What was read from the client's files, once for all who hold it.
//
// What nobody holds any more goes. What was missing is not looked for again until there are other resources.
#pragma once

#include "engine/core/Engine.h"

#include <map>
#include <memory>
#include <string>
#include <unordered_map>

namespace engine {

template <class T>
class Loaded {
 public:
  using Handle = std::shared_ptr<T>;

  // `read` gives null for a file that is missing or broken.
  Handle get(const std::string& kind, const std::string& path, Handle (*read)(const std::string& path)) {
    const Resources& resources = Engine::get().resources;
    Entry& entry = entries_[resources.keyOf(kind, path)];
    if (Handle known = entry.held.lock()) return known;
    if (entry.missingAt == resources.changes()) return nullptr;
    Handle loaded = read(path);
    entry.held = loaded;
    entry.missingAt = loaded ? -1 : resources.changes();
    return loaded;
  }
  std::map<std::string, Handle> held() const {  // by their keys, all that somebody holds
    std::map<std::string, Handle> all;
    for (const auto& [key, entry] : entries_)
      if (Handle known = entry.held.lock()) all.emplace(key, std::move(known));
    return all;
  }

 private:
  struct Entry {
    std::weak_ptr<T> held;
    int missingAt = -1;
  };
  std::unordered_map<std::string, Entry> entries_;
};

}  // namespace engine
