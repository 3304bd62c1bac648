// Makes a table of CSV text. The first line names the columns.
#pragma once

#include "data/persist/MyDataTable.h"

#include <optional>

class DealWithCSV {
 public:
  static std::optional<MyDataTable> Read(std::string_view text);  // nothing for a text without any line
};
