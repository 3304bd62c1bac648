// clang-format off
#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next headers
#include "device/store/FreeStore.h"
#include "device/store/ResponseChangeTMoney.h"
