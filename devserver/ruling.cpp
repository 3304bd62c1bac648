// clang-format off
#include "wire/battle/battle.h"
#include "wire/master/DSStuff.h"

#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next header
#include "devserver/ruling.h"
// clang-format on
