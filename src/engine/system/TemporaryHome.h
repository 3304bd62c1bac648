// The folders of a device on which nobody has played yet, for as long as this lives: neither the settings of
// whoever runs the program count nor his saves, and both stay as they are.
#pragma once

#include "engine/system/FileLock.h"

#include <map>
#include <optional>
#include <string>

namespace engine {

class TemporaryHome {
 public:
  TemporaryHome();  // throws std::runtime_error where there is no room for it
  ~TemporaryHome();
  TemporaryHome(const TemporaryHome&) = delete;

  const std::string& folder() const { return folder_; }

 private:
  std::string folder_;
  std::optional<FileLock> lock_;               // for as long as somebody lives here
  std::map<const char*, std::string> before_;  // by variable
};

}  // namespace engine
