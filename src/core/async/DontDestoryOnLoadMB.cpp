/*
 * Hands the component that survives scene changes to its macro.
 */
#include "core/async/DontDestoryOnLoadMB.h"

COMPONENT(DontDestoryOnLoadMB)
