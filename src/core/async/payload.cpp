/*
 * Builds the error for a payload that does not fit its callback.
 */
#include "core/async/payload.h"

#include "engine/core/Component.h"

#include <stdexcept>

void throwWrongPayload(const std::type_info& expected, const std::type_info& got) {
  // An empty std::any gives void as its type.
  throw std::invalid_argument("a callback expected " + engine::typeNameOf(expected) + " and got " +
                              (got == typeid(void) ? "nothing" : engine::typeNameOf(got)));
}
