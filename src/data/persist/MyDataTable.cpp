#include "data/persist/MyDataTable.h"

#include "core/Debug.h"
#include "engine/text/deviceTime.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"

#include <algorithm>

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
  cells.resize(std::max(cells.size(), m_ColumnsName.size()));
  m_DataRows.push_back(std::move(cells));
}

const std::string* MyDataTable::cell(std::string_view fieldName) const {
  const auto column = std::find(m_ColumnsName.begin(), m_ColumnsName.end(), fieldName);
  if (column == m_ColumnsName.end()) return nullptr;
  if (IsLineEmpty()) {
    Debug::Log("There is no current row to read ", fieldName, " from.");
    return nullptr;
  }
  const std::string& text = m_DataRows[currentRow][static_cast<size_t>(column - m_ColumnsName.begin())];
  return text.empty() ? nullptr : &text;
}

template <class T>
void MyDataTable::Read(std::string_view fieldName, T& value) const {
  const std::string* text = cell(fieldName);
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
