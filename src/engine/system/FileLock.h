// Keeps other clients on this device from working on the same file at the same time.
//
// The constructor waits until nobody else holds the lock, which ends with its owner, however that ends. Where
// the device has no locks, or no room for the lock file, it goes on without one.
#pragma once

#include <string>

namespace engine {

class FileLock {
 public:
  explicit FileLock(const std::string& file);  // a file of its own, beside the one that it protects
  ~FileLock();
  FileLock(const FileLock&) = delete;
  FileLock& operator=(const FileLock&) = delete;

 private:
  int descriptor_;
};

}  // namespace engine
