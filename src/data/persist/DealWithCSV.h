// Makes a table of CSV text. The first line names the columns.
#pragma once

#include "data/persist/MyDataTable.h"

#include <optional>

class DealWithCSV {
 public:
  static std::optional<MyDataTable> Read(std::string_view text);  // nothing for a text without any line
  // `tables/<path>.csv` of the client's content; nothing, too, when it is missing.
  static std::optional<MyDataTable> ReadResource(const std::string& path);

  // Adds a raw line, in which quotes are letters like others. False for a blank one.
  static bool CreateDataRow(MyDataTable& table, std::string_view line);
  static constexpr char FormatSplit = ',';
};
