// A CSV table in memory: named columns, rows of text cells, and a cursor from which typed values are read.
//
//   for (table.MoveFirst(); !table.IsLineEmpty(); table.MoveNext()) table.Read("ID", id);
#pragma once

#include <string>
#include <string_view>
#include <vector>

class MyDataTable {
 public:
  using Row = std::vector<std::string>;

  explicit MyDataTable(std::vector<std::string> columns) : m_ColumnsName(std::move(columns)) {}
  void AddRow(Row cells);  // a short one is filled up with empty cells

  size_t RowsCount() const { return m_DataRows.size(); }
  const Row& operator[](size_t row) const { return m_DataRows.at(row); }

  void MoveFirst() { currentRow = 0; }
  void MoveNext() { ++currentRow; }
  bool IsLineEmpty() const { return currentRow >= m_DataRows.size(); }  // past the last row

  // The cell of the current row in the column of that name, letter case included. A missing column, an empty
  // cell and one that does not convert give the type's default: 0, false, an empty text, the device's present
  // time. T is bool, std::string, an integer type, float, double or engine::DateTime.
  template <class T>
  void Read(std::string_view fieldName, T& value) const;

 private:
  const std::string* cell(std::string_view fieldName) const;  // null if there is none, or if it is empty

  std::vector<std::string> m_ColumnsName;
  std::vector<Row> m_DataRows;
  size_t currentRow = SIZE_MAX;  // on no row until MoveFirst
};
