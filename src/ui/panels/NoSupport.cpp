/*
 * Lists NoSupport and its titleLabel for the COMPONENT macro.
 */
#include "ui/panels/NoSupport.h"

COMPONENT(NoSupport, titleLabel)
