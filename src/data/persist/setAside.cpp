/*
 * Moves or copies a file to a dated name beside it, adding to that name while it is taken.
 */
#include "data/persist/setAside.h"

#include "engine/core/log.h"
#include "engine/system/files.h"
#include "engine/text/deviceTime.h"

#include <filesystem>

namespace {

// A place that is free, or holds the same already.
std::string placeBeside(const std::string& path, const std::string& why, const std::string* content = {}) {
  std::string aside = path + "." + why + "-" + engine::localNow().toText("yyyy'-'MM'-'dd");
  std::error_code failure;
  // A taken name gets -again, then -again-again; with content given, a copy that already holds it
  // ends the search.
  while (std::filesystem::exists(aside, failure) && !(content && engine::readFile(aside) == *content))
    aside += "-again";
  return aside;
}

}  // namespace

bool setAside(const std::string& path, const std::string& why) {
  std::error_code failure;
  // If the check itself fails, the renaming is still tried, and its own error is what gets logged.
  if (!std::filesystem::exists(path, failure) && !failure) return true;
  const std::string aside = placeBeside(path, why);
  std::filesystem::rename(path, aside, failure);
  if (failure)
    engine::logError(path + " is " + why + ", but cannot be set aside: " + failure.message());
  else
    engine::logError(path + " is " + why + ", and is now " + aside);
  return !failure;
}

std::error_code copyAside(const std::string& path) {
  const std::string content = engine::readFile(path).value_or("");
  const std::string aside = placeBeside(path, "replaced", &content);
  // This holds when an earlier attempt left its copy, so no second one is made.
  if (engine::readFile(aside) == content) return {};
  const auto failure = engine::writeFile(aside, content, 0600);
  if (!failure) engine::logWarning(path + " is replaced, and what it was is now " + aside);
  return failure;
}
