/*
 * Holds an exclusive flock on a file that it creates if need be. Closing the descriptor gives the
 * lock up, and the system does that for a process that dies.
 */
#include "engine/system/FileLock.h"

#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

FileLock::FileLock(const std::string& file, Wait wait) {
  std::error_code failure;
  std::filesystem::create_directories(std::filesystem::path(file).parent_path(), failure);
  descriptor_ = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (descriptor_ < 0) return;
  const int kind = wait == Wait::no ? LOCK_EX | LOCK_NB : LOCK_EX;
  int result = 0;
  do result = flock(descriptor_, kind);
  while (result != 0 && errno == EINTR);
  // Other errors do not count as somebody else's lock.
  isHeldByOthers_ = result != 0 && errno == EWOULDBLOCK;
}

FileLock::~FileLock() {
  if (descriptor_ >= 0) close(descriptor_);
}

}  // namespace engine
