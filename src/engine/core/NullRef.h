// Thrown when a handle that holds nothing is used: an empty Ptr, or a Ref whose object is gone.
// The guards around handlers, timers and tasks catch it, so that a vanished screen never ends the client.
#pragma once

#include <stdexcept>

namespace engine {

class NullRef : public std::runtime_error {
 public:
  NullRef() : std::runtime_error("a handle was used that holds nothing") {}
  explicit NullRef(const std::string& what) : std::runtime_error(what) {}
};

// Out of line, so that a checked access stays one compare and one call that is never taken.
[[noreturn]] void throwNullRef(const char* type);

}  // namespace engine
