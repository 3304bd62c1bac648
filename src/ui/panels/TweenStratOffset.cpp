/*
 * Sets the tween's factor to startPos when first activated.
 */
#include "ui/panels/TweenStratOffset.h"

COMPONENT(TweenStratOffset, tween, startPos)
