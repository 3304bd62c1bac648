// Three levels of hashes over the master data, by which client and server find out which tables differ: the
// hash that the server gave each row, one for each table, and one over all tables.
//
// The server builds the same tree, so the order in which hashes are joined matters: by the CRC-32 of the
// row's key or of the table's name, and by the text itself where two are equal.
#pragma once

#include "wire/master/hashes.h"

#include <map>
#include <set>

struct HashTree {
  std::map<std::string, Ptr<DSHashList>> smallHashs;  // the rows of each table
  std::map<std::string, Bytes> midHashs;
  Bytes bigHash;

  // Takes in rows that the server pushed and returns the names of their tables. Rows that lack a part are
  // left out.
  std::vector<std::string> merge(const DSHashList& push);
  // Drops the tables that are not among these, and returns their names.
  std::vector<std::string> keepOnly(const std::set<std::string>& tables);
  // Brings the upper levels up to date. A table's hash is worked out anew only if `midHashs` lacks it.
  void updateHash();
};
