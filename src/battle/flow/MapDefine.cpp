// clang-format off
#include "engine/fields/defineRecords.h"  // makes the table of the record in the next header
#include "battle/flow/MapDefine.h"
