/*
 * Splits CSV text with fgCSVReader and compares the lines handed to the callback with those
 * expected, including quotes, line ends and the limit on fields.
 */
#include "core/texts/fgCSVReader.h"

#include <gtest/gtest.h>

namespace {

using Lines = std::vector<std::vector<std::string>>;

Lines read(std::string_view text) {
  Lines lines;
  fgCSVReader::LoadFromString(text, [&](int index, std::vector<std::string>& line) {
    // Lines are numbered from 0 without gaps, empty ones included.
    EXPECT_EQ(index, static_cast<int>(lines.size()));
    lines.push_back(line);
  });
  return lines;
}

TEST(fgCSVReaderTest, SplitsLinesIntoFields) {
  // A quote may open or close anywhere in a field: a"b,c"d gives ab,cd.
  struct {
    const char* text;
    Lines lines;
  } cases[] = {
      {"Key,Value\nname,text", {{"Key", "Value"}, {"name", "text"}}},
      {"Key,Value\r\nname,text\r\n", {{"Key", "Value"}, {"name", "text"}}},
      {"a,\"one, \r\n\"\"two\"\"\",b\n", {{"a", "one, \n\"two\"", "b"}}},
      {"a\"b,c\"d , e\n\nx,", {{"ab,cd ", " e"}, {""}, {"x", ""}}},
      {"\"never closed\na,b", {{"never closed\na,b"}}},
      {"", {}},
  };
  for (auto& [text, lines] : cases) EXPECT_EQ(read(text), lines) << text;
  // That many commas separate one field more than is allowed.
  EXPECT_THROW(read(std::string(fgCSVReader::mostFields, ',')), std::length_error);
}

}  // namespace
