#include "data/persist/DealWithCSV.h"

#include "core/texts/fgCSVReader.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"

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

std::optional<MyDataTable> DealWithCSV::ReadResource(const std::string& path) {
  const auto text = engine::Engine::get().resources.text("tables", path + ".csv");
  return text ? Read(*text) : std::nullopt;
}

bool DealWithCSV::CreateDataRow(MyDataTable& table, std::string_view line) {
  if (engine::trim(line).empty()) return false;
  table.AddRow(engine::split(line, FormatSplit));
  return true;
}
