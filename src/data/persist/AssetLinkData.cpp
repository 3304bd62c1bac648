// clang-format off
#include "engine/fields/defineRecords.h"  // makes the table of the record in the next header
#include "data/persist/AssetLinkData.h"
// clang-format on
