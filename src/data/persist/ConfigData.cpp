/*
 * Fills a map from the "Key" and "Value" columns and answers from it; a look-up never adds an
 * entry.
 */
#include "data/persist/ConfigData.h"

#include "engine/text/numbers.h"
#include "engine/text/text.h"

std::string ConfigData::Get(const std::string& key) const {
  const auto entry = m_DataMap.find(key);
  return entry == m_DataMap.end() ? std::string() : entry->second;
}

int32_t ConfigData::GetInt(const std::string& key, int32_t def) const {
  const auto entry = m_DataMap.find(key);
  return entry == m_DataMap.end() ? def : engine::toNumber<int32_t>(entry->second).value_or(0);
}

std::vector<std::string> ConfigData::GetStringList(const std::string& key, char separator) const {
  const auto entry = m_DataMap.find(key);
  return entry == m_DataMap.end() ? std::vector<std::string>() : engine::split(entry->second, separator);
}

void ConfigData::RowHandle(const MyDataTable& table) {
  std::string key;
  table.Read("Key", key);
  // The entry is made before the value is read, and a later row with the same key reads into the
  // same entry.
  table.Read("Value", m_DataMap[key]);
}
