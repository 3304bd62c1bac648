/*
 * Declares the scene's tile grid a component, naming its three fields.
 */
#include "battle/flow/GridDefine.h"

COMPONENT(GridDefine, xCount, yCount, tiles)
