#include "data/persist/setAside.h"

#include "engine/core/log.h"
#include "engine/system/files.h"
#include "engine/text/deviceTime.h"

#include <filesystem>

namespace {

std::string placeBeside(const std::string& path, const std::string& why) {
  std::string aside = path + "." + why + "-" + engine::localNow().toText("yyyy'-'MM'-'dd");
  std::error_code failure;
  while (std::filesystem::exists(aside, failure)) aside += "-again";
  return aside;
}

}  // namespace

bool setAside(const std::string& path) {
  std::error_code failure;
  if (!std::filesystem::exists(path, failure) && !failure) return true;
  const std::string aside = placeBeside(path, "unreadable");
  std::filesystem::rename(path, aside, failure);
  if (failure)
    engine::logError(path + " cannot be read, nor set aside: " + failure.message());
  else
    engine::logError(path + " cannot be read and is now " + aside);
  return !failure;
}

std::error_code copyAside(const std::string& path) {
  const std::string aside = placeBeside(path, "replaced");
  const auto failure = engine::writeFile(aside, engine::readFile(path).value_or(""), 0600);
  if (!failure) engine::logWarning(path + " is replaced, and what it was is now " + aside);
  return failure;
}
