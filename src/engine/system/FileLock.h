// Keeps other clients on this device from working on the same file at the same time.
//
// The constructor waits until nobody else holds the lock, unless told otherwise. A lock ends with its owner,
// however that ends. Where the device has no locks, or no room for the lock file, it goes on without one.
#pragma once

#include <string>

namespace engine {

class FileLock {
 public:
  enum class Wait { forOthers, no };
  explicit FileLock(const std::string& file,  // a file of its own, beside the one that it protects
                    Wait wait = Wait::forOthers);
  ~FileLock();
  FileLock(const FileLock&) = delete;
  FileLock& operator=(const FileLock&) = delete;

  bool isHeldByOthers() const { return isHeldByOthers_; }  // only where it does not wait

 private:
  int descriptor_;
  bool isHeldByOthers_ = false;
};

}  // namespace engine
