#include "engine/fields/Text.h"

#include <ostream>

namespace engine {

void PrintTo(const Text& text, std::ostream* out) {
  if (text.isNull())
    *out << "no text";
  else
    *out << '"' << static_cast<const std::string&>(text) << '"';
}

}  // namespace engine
