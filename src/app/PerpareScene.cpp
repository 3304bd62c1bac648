/*
 * Registers the PerpareScene component; there is no further logic here.
 */
#include "app/PerpareScene.h"

COMPONENT(PerpareScene)
