// The configuration table "Config": addresses, image names, default ids and limits that belong to the edition
// and not to the player. Keys stand in brackets, as in "[TERMS_URL]".
#pragma once

#include "data/persist/CSVHandlerBase.h"

#include <unordered_map>

class ConfigData : public CSVHandlerBase<ConfigData> {
 public:
  std::string Get(const std::string& key) const;              // empty when the key is missing
  int32_t GetInt(const std::string& key, int32_t def) const;  // `def` only when the key is missing; else 0
  std::vector<std::string> GetStringList(const std::string& key, char separator) const;
  const std::unordered_map<std::string, std::string>& GetMap() const { return m_DataMap; }
  void Reset() { m_DataMap.clear(); }

 protected:
  void RowHandle(const MyDataTable& table) override;

 private:
  std::unordered_map<std::string, std::string> m_DataMap;
};
