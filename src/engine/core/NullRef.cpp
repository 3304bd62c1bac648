/*
 * Turns the mangled type name of an unusable handle into a readable message and throws it as a
 * NullRef.
 */
#include "engine/core/NullRef.h"

#include <cstdlib>
#include <cxxabi.h>
#include <string>

namespace engine {

void throwNullRef(const char* type) {
  int status = 0;
  // The result is malloc'd, hence the free below; on failure it is null and the raw name is used.
  char* readable = abi::__cxa_demangle(type, nullptr, nullptr, &status);
  std::string what =
      std::string("a handle of ") + (readable ? readable : type) + " was used that holds nothing";
  std::free(readable);
  throw NullRef(what);
}

}  // namespace engine
