/*
 * Names Light and its three fields to the component system.
 */
#include "engine/view/Light.h"

namespace engine {

COMPONENT(Light, color, intensity, range)

}  // namespace engine
