#include "data/persist/MyDataTable.h"

#include "core/Debug.h"
#include "engine/text/deviceTime.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"

#include <algorithm>
#include <stdexcept>

namespace {

template <class T>
T defaultValue() {
  if constexpr (std::is_same_v<T, engine::DateTime>)
    return engine::localNow();
  else
    return T();
}

template <class T>
std::optional<T> convert(const std::string& text) {
  if constexpr (std::is_same_v<T, std::string>) {
    return text;
  } else if constexpr (std::is_same_v<T, bool>) {
    const std::string_view word = engine::trim(text);
    if (engine::equalIgnoringCase(word, "true")) return true;
    if (engine::equalIgnoringCase(word, "false")) return false;
    return std::nullopt;
  } else if constexpr (std::is_same_v<T, engine::DateTime>) {
    return engine::DateTime::parse(text);
  } else {
    return engine::toNumber<T>(text);
  }
}

}  // namespace

void MyDataTable::AddRow(Row cells) {
  constexpr size_t mostCells = 1 << 22;
  if (m_ColumnsName.size() * m_DataRows.size() > mostCells) throw std::length_error("the table is too large");
  cells.resize(std::max(cells.size(), m_ColumnsName.size()));
  m_DataRows.push_back(std::move(cells));
}

size_t MyDataTable::columnOf(std::string_view name) const {
  const auto found = std::ranges::find(m_ColumnsName, name);
  return found == m_ColumnsName.end() ? none : static_cast<size_t>(found - m_ColumnsName.begin());
}

const std::string* MyDataTable::cell(size_t row, std::string_view column) const {
  const size_t place = columnOf(column);
  return place == none ? nullptr : &m_DataRows.at(row)[place];
}

void MyDataTable::setCell(size_t row, std::string_view column, std::string text) {
  if (const size_t place = columnOf(column); place != none) m_DataRows.at(row)[place] = std::move(text);
}

const std::string* MyDataTable::currentCell(std::string_view fieldName) const {
  const size_t column = columnOf(fieldName);
  if (column == none) return nullptr;
  if (IsLineEmpty()) {
    Debug::Log("There is no current row to read ", fieldName, " from.");
    return nullptr;
  }
  const std::string& text = m_DataRows[currentRow][column];
  return text.empty() ? nullptr : &text;
}

template <class T>
void MyDataTable::Read(std::string_view fieldName, T& value) const {
  const std::string* text = currentCell(fieldName);
  std::optional<T> converted = text ? convert<T>(*text) : std::nullopt;
  if (text && !converted) Debug::Log("The ", fieldName, " of a table row is no value of its type: ", *text);
  value = converted ? std::move(*converted) : defaultValue<T>();
}

template void MyDataTable::Read(std::string_view, bool&) const;
template void MyDataTable::Read(std::string_view, std::string&) const;
template void MyDataTable::Read(std::string_view, uint8_t&) const;
template void MyDataTable::Read(std::string_view, int16_t&) const;
template void MyDataTable::Read(std::string_view, uint16_t&) const;
template void MyDataTable::Read(std::string_view, int32_t&) const;
template void MyDataTable::Read(std::string_view, uint32_t&) const;
template void MyDataTable::Read(std::string_view, int64_t&) const;
template void MyDataTable::Read(std::string_view, uint64_t&) const;
template void MyDataTable::Read(std::string_view, float&) const;
template void MyDataTable::Read(std::string_view, double&) const;
template void MyDataTable::Read(std::string_view, engine::DateTime&) const;
