// clang-format off
#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next headers
#include "shop/store/FreeStore.h"
#include "shop/store/ResponseChangeTMoney.h"
