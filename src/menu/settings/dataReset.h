// Clears what the client keeps on this device. The player's login stays.
#pragma once

#include "core/async/LinkCallBack.h"

namespace dataReset {

// Settings, saves, downloads and caches, on the way over the empty scene back to the title.
void start();
LCB clearData();                         // fires once all is gone
void ClearDataWithoutDeleteLoginData();  // the settings alone

}  // namespace dataReset
