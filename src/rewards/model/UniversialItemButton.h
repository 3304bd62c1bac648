// Marks an object of a template as the button of any item. It does nothing.
#pragma once

#include "core/prelude.h"

class UniversialItemButton : public Component {};
