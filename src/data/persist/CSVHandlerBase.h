// The base of every reader of a CSV table: a plain singleton that gets the table row by row.
//
//   class TalkData : public CSVHandlerBase<TalkData> {
//     void RowHandle(const MyDataTable& table) override { ... table.Read("Name", name) ... }
//   };
//
// Registered with CSVManager, a reader is emptied by its Reset before each read.
#pragma once

#include "core/async/CSingleton.h"
#include "data/persist/DealWithCSV.h"

template <class Self>
class CSVHandlerBase : public CSingleton<Self> {
 public:
  virtual ~CSVHandlerBase() = default;

  // Hands every row over in file order, blank ones included. A text without any line changes nothing.
  void ReadCSV(std::string_view text) { take(DealWithCSV::Read(text)); }
  void ReadCSVResource(const std::string& path) { take(DealWithCSV::ReadResource(path)); }

 protected:
  virtual void RowHandle(const MyDataTable&) {}

 private:
  void take(std::optional<MyDataTable> table) {
    if (!table) return;
    for (table->MoveFirst(); !table->IsLineEmpty(); table->MoveNext()) RowHandle(*table);
  }
};
