// Message records.
#pragma once

#include "wire/record.h"

struct DSHash {
  Text KeyJson{};           // the row's master-data row key as JSON text, built by the server
  Text FieldNameInStuff{};  // the table
  Bytes Hash{};             // in a "DSHashList" push
};
RECORD(DSHash, KeyJson, FieldNameInStuff, Hash)

struct DSHashList {
  List<DSHash> addList{};  // the entries
  int32_t replaceAera{};   // only in a push. 1
};
RECORD(DSHashList, addList, replaceAera)
