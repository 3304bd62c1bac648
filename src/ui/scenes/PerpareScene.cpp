/*
 * Holds just the COMPONENT line of PerpareScene, whose behaviour comes from OnePerScene.
 */
#include "ui/scenes/PerpareScene.h"

COMPONENT(PerpareScene)
