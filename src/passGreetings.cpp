#include "passGreetings.h"

#include "app/KilnInternalAuto.h"

bool passGreetings() { return KilnInternalAuto::killMsgbox(); }
