/*
 * Builds a table from a flat run in which each even position names the value after it.
 */
#include "core/hashtable.h"

#include "core/Debug.h"

#include <stdexcept>

namespace Common {

std::shared_ptr<Hashtable> makeHash(std::vector<std::any> args) {
  if (args.size() % 2 != 0) {
    Debug::LogError("Create Hash Error: Hash requires an even number of arguments!");
    return nullptr;
  }
  auto table = std::make_shared<Hashtable>(args.size() / 2);
  for (size_t i = 0; i < args.size(); i += 2) {
    // The key must be held as exactly `std::string`, or the cast throws.
    const std::string key = std::any_cast<std::string>(args[i]);
    if (!table->emplace(key, std::move(args[i + 1])).second)
      throw std::invalid_argument("two values for " + key);
  }
  return table;
}

}  // namespace Common
