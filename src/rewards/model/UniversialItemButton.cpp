/*
 * Registers the marker as a component, with no fields to fill.
 */
#include "rewards/model/UniversialItemButton.h"

COMPONENT(UniversialItemButton)
