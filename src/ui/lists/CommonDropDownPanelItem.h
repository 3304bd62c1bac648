// A choice of a drop-down list.
#pragma once

#include "core/async/payload.h"

#include <string>

struct CommonDropDownPanelItem {
  std::string displayName;
  bool enable = true;  // otherwise it is shown, but cannot be chosen
  Payload data;        // what whoever asked is given
};
