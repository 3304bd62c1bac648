// clang-format off
#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next header
#include "device/publisher/records.h"
