#include "data/persist/setAside.h"

#include "engine/core/log.h"
#include "engine/text/deviceTime.h"

#include <filesystem>

bool setAside(const std::string& path) {
  std::error_code failure;
  if (!std::filesystem::exists(path, failure) && !failure) return true;
  std::string aside = path + ".unreadable-" + engine::localNow().toText("yyyy'-'MM'-'dd");
  while (std::filesystem::exists(aside, failure)) aside += "-again";
  std::filesystem::rename(path, aside, failure);
  if (failure)
    engine::logError(path + " cannot be read, nor set aside: " + failure.message());
  else
    engine::logError(path + " cannot be read and is now " + aside);
  return !failure;
}
