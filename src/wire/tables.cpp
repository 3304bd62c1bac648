// The tables of all message records: each RECORD line in the headers makes its own here.
#include "engine/fields/defineRecords.h"
#include "wire/messages.h"
