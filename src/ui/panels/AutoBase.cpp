/*
 * Applies COMPONENT to the three marks, which have no behaviour.
 */
#include "ui/panels/AutoBase.h"

COMPONENT(AutoRepeatBattle)
COMPONENT(AutoStr)
COMPONENT(AutoTutor)
