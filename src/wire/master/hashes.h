// Hashes by which the client finds out which design tables have changed.
#pragma once

#include "wire/record.h"

// The hash of one row.
struct DSHash {
  Text KeyJson{};           // key of the row, as the server writes it
  Text FieldNameInStuff{};  // name of the table: its field of DSStuff
  Bytes Hash{};             // of one row in a push, of the whole table in a reply
};
RECORD(DSHash, KeyJson, FieldNameInStuff, Hash)

// New hashes: of some rows, or of whole tables.
struct DSHashList {
  List<DSHash> addList{};  // in a reply an empty list says that all master data are current
  int32_t replaceAera{};   // 1 if the named tables are replaced whole
};
RECORD(DSHashList, addList, replaceAera)
