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
  Row& operator[](size_t row) { return m_DataRows.at(row); }
  const std::string* cell(size_t row, std::string_view column) const;   // null when there is no such column
  void setCell(size_t row, std::string_view column, std::string text);  // nothing when there is none
  void ClearTableData() { m_DataRows.clear(); }                         // the columns stay

  void MoveFirst() { currentRow = 0; }
  void MoveNext() { ++currentRow; }
  bool IsLineEmpty() const { return currentRow >= m_DataRows.size(); }  // past the last row

  // The cell of the current row in the column of that name, letter case included. A missing column, an empty
  // cell and one that does not convert give the type's default: 0, false, an empty text, the device's present
  // time. T is bool, std::string, an integer type, float, double or engine::DateTime.
  template <class T>
  void Read(std::string_view fieldName, T& value) const;

 private:
  static constexpr size_t none = SIZE_MAX;
  size_t columnOf(std::string_view name) const;                      // or `none`
  const std::string* currentCell(std::string_view fieldName) const;  // null if there is none, or an empty one

  std::vector<std::string> m_ColumnsName;
  std::vector<Row> m_DataRows;
  size_t currentRow = none;  // on no row until MoveFirst
};
