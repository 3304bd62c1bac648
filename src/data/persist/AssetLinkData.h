// The saved list of resource bundles: its text as it was fetched, and the version that the gateway gave for
// it.
#pragma once

#include "wire/record.h"

struct AssetLinkData {
  Text version{};  // a decimal number
  Text linkXmlStr{};
};
RECORD(AssetLinkData, version, linkXmlStr)
