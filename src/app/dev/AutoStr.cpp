// Marks objects in scenes of earlier times, and does nothing.
#include "core/prelude.h"

class AutoStr : public Component {};
COMPONENT(AutoStr)
