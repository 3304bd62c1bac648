/*
 * Registers ENScript as a component, with its ENSprite list.
 */
#include "ui/widgets/ENScript.h"

COMPONENT(ENScript, ENSprite)
