// Splits CSV text into lines of fields. Quotes may open anywhere in a field and guard commas and line ends; a
// doubled quote inside them stands for one. No field is trimmed, and a blank line is one empty field.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class fgCSVReader {
 public:
  // Gets the line's number, from 0, and its fields. The list is reused for the next line: take what you keep.
  using ReadLineDelegate = std::function<void(int line_index, std::vector<std::string>& line)>;

  // Tables come from servers, and a field takes far more memory than its comma. Throws std::length_error.
  static constexpr size_t mostFields = 1 << 22;

  static void LoadFromString(std::string_view file_contents, const ReadLineDelegate& line_reader);
  static void LoadFromFile(const std::string& file_name, const ReadLineDelegate& line_reader);
};
