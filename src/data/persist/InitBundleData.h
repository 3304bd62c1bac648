// The bundles that a new player's client fetches before the opening and the first battle.
#pragma once

#include "data/persist/CSVHandlerBase.h"

#include <string>
#include <vector>

struct InitBundleDataCSV {
  std::string cat, name;
};

class InitBundleData : public CSVHandlerBase<InitBundleData> {
 public:
  const std::vector<InitBundleDataCSV>& GetList() const { return m_DataMap; }
  void Reset() { m_DataMap.clear(); }

 protected:
  void RowHandle(const MyDataTable& table) override {
    InitBundleDataCSV& row = m_DataMap.emplace_back();
    table.Read("Cat", row.cat);
    table.Read("Name", row.name);
  }

 private:
  std::vector<InitBundleDataCSV> m_DataMap;
};
