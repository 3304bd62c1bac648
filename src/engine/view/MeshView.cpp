#include "engine/view/MeshView.h"

namespace engine {

COMPONENT(MeshView, mesh)

}  // namespace engine
