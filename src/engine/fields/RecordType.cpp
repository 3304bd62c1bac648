/*
 * Looks up a field by comparing names one by one in table order; no index is kept.
 */
#include "engine/fields/RecordType.h"

#include <algorithm>

namespace engine {

const Field* RecordType::field(std::string_view wanted) const {
  auto found = std::find_if(fields.begin(), fields.end(), [&](const Field& f) { return f.name == wanted; });
  return found == fields.end() ? nullptr : &*found;
}

}  // namespace engine
