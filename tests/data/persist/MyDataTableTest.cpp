/*
 * Reads CSV text into a MyDataTable and checks how cells turn into numbers, texts, flags and
 * dates. A reader calls MoveFirst, reads cells by column name, and goes on with MoveNext until
 * IsLineEmpty. Cells that are missing or do not fit give the default of their type.
 */
#include "data/persist/DealWithCSV.h"
#include "tests/data/persist/fixture.h"

using engine::DateTime;

TEST_F(PersistTest, CellsAreReadByColumnAndTypeOrGiveTheDefault) {
  EXPECT_FALSE(DealWithCSV::Read(""));
  MyDataTable table = DealWithCSV::Read(
                          "ID,Name,Big,On,Start\n"
                          " -7 ,\"a,\"\"b\"\"\",9000000000,TRUE,2024-05-06\n"
                          "x\n"
                          "\n"
                          "300,,,maybe,25:00,more")
                          .value();
  // The heading is no row, but the empty line is one.
  ASSERT_EQ(table.RowsCount(), 4u);
  EXPECT_TRUE(table.IsLineEmpty()) << "before MoveFirst";

  // A uint8_t holds 0 to 255, so -7 and 300 both give 0 there while the int32_t gets them whole. A
  // date that is missing or unreadable becomes the present time.
  const struct {
    int32_t id;
    uint8_t small;
    std::string name;
    int64_t big;
    bool on;
    DateTime start;
  } rows[] = {{-7, 0, "a,\"b\"", 9000000000, true, DateTime(2024, 5, 6)},
              {0, 0, "", 0, false, engine::localNow()},
              {0, 0, "", 0, false, engine::localNow()},
              {300, 0, "", 0, false, engine::localNow()}};
  table.MoveFirst();
  for (const auto& row : rows) {
    // The variables start with values other than the defaults, which shows that Read writes to
    // them even when there is no cell.
    int32_t id = 1, missing = 1;
    uint8_t small = 1;
    std::string name = "?";
    int64_t big = 1;
    bool on = true;
    DateTime start;
    table.Read("ID", id);
    table.Read("ID", small);
    // Column names are compared with their case, so "id" finds nothing and gives 0.
    table.Read("id", missing);
    table.Read("Name", name);
    table.Read("Big", big);
    table.Read("On", on);
    table.Read("Start", start);
    EXPECT_EQ(std::tie(id, small, missing, name, big, on, start),
              std::tuple(row.id, row.small, 0, row.name, row.big, row.on, row.start));
    table.MoveNext();
  }
  EXPECT_TRUE(table.IsLineEmpty());
  // The bytes -7 and 300, the id "x" twice, "maybe" and "25:00".
  EXPECT_EQ(log.all.size(), 6u);
}

// It comes from a server, which would fill the memory with a few thousand letters.
TEST_F(PersistTest, EmptyRowsOfManyColumnsAreNoTable) {
  // Rows are filled up to the width of the heading, so these 6,000 letters would become about nine
  // million cells.
  EXPECT_THROW(DealWithCSV::Read(std::string(3000, ',') + std::string(3000, '\n')), std::length_error);
}

TEST_F(PersistTest, RowsCanBeWrittenAndAddedAsTheyStand) {
  MyDataTable table = DealWithCSV::Read("ID,Name\n1,a").value();
  EXPECT_FALSE(DealWithCSV::CreateDataRow(table, " \t"));
  // The row is split at its comma into "2 and b", each with its quote still on.
  EXPECT_TRUE(DealWithCSV::CreateDataRow(table, "\"2,b\""));  // quotes guard nothing here
  table.setCell(0, "Name", "c");
  // There is no such column, so nothing is written and Name keeps its c.
  table.setCell(0, "name", "d");
  EXPECT_EQ(*table.cell(0, "Name") + *table.cell(1, "ID") + *table.cell(1, "Name"), "c\"2b\"");
  EXPECT_EQ(table.cell(0, "name"), nullptr);
  // Removes the rows but keeps the columns, so the next row still finds its places. Its missing
  // Name is an empty cell, not a null one.
  table.ClearTableData();
  EXPECT_TRUE(DealWithCSV::CreateDataRow(table, "3"));
  EXPECT_EQ(*table.cell(0, "Name"), "");
}
