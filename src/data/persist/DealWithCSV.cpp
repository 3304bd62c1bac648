#include "data/persist/DealWithCSV.h"

#include "core/texts/fgCSVReader.h"

std::optional<MyDataTable> DealWithCSV::Read(std::string_view text) {
  std::optional<MyDataTable> table;
  fgCSVReader::LoadFromString(text, [&](int, std::vector<std::string>& line) {
    if (table)
      table->AddRow(line);
    else
      table.emplace(line);
  });
  return table;
}
