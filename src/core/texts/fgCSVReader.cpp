/*
 * Goes through the text once, copying what lies between the marks that matter and handing each
 * finished line to the callback. An empty text, or a file that gives none, leads to no call.
 */
#include "core/texts/fgCSVReader.h"

#include "engine/system/files.h"

#include <stdexcept>

void fgCSVReader::LoadFromString(std::string_view text, const ReadLineDelegate& line_reader) {
  std::vector<std::string> line;
  std::string field;
  int lineIndex = 0;
  bool isQuoted = false;
  // Counts over the whole table, not for each line.
  size_t fields = 0;
  auto endField = [&] {
    if (++fields > mostFields) throw std::length_error("the table is too long");
    line.push_back(std::move(field));
    field.clear();
  };
  auto endLine = [&] {
    endField();
    line_reader(lineIndex++, line);
    line.clear();
  };
  while (!text.empty()) {
    // Inside quotes commas and line feeds are plain text, but a carriage return is still dropped.
    size_t run = std::min(text.find_first_of(isQuoted ? "\"\r" : "\",\r\n"), text.size());
    field += text.substr(0, run);
    text.remove_prefix(run);
    if (text.empty()) break;
    char mark = text.front();
    text.remove_prefix(1);
    if (mark == ',') {
      endField();
    } else if (mark == '\n') {
      endLine();
    } else if (mark == '"') {
      if (isQuoted && text.starts_with('"')) {
        field += '"';
        text.remove_prefix(1);
      } else {
        isQuoted = !isQuoted;
      }
    }  // a carriage return is dropped
  }
  // Delivers a last line that has no line feed; one that ends with it adds no empty line.
  if (!line.empty() || !field.empty()) endLine();
}

void fgCSVReader::LoadFromFile(const std::string& file_name, const ReadLineDelegate& line_reader) {
  LoadFromString(engine::readFile(file_name).value_or(""), line_reader);
}
