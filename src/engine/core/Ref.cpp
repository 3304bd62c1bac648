/*
 * Frees the shared life once its last holder lets go.
 */
#include "engine/core/Ref.h"

namespace engine {

void Life::release() {
  if (--holders_ == 0) delete this;
}

}  // namespace engine
