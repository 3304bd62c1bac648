/*
 * Reads the file, splices one fixed entry into its text and writes it back, throwing when either
 * access fails. The JSON is searched as plain text, so the exact spacing of the key matters.
 */
#include "app/dev/JsonTest123.h"

#include "engine/system/files.h"

#include <system_error>

COMPONENT(JsonTest123)

std::string JsonTest123::corrected(const std::string& contents) {
  const size_t images = contents.find("\"images\" : [");
  if (images == contents.npos) return contents;
  const size_t tablet = contents.find("83.5x83.5", images);
  const size_t end = tablet == contents.npos ? tablet : contents.find('}', tablet);
  // The search for the closing bracket runs backwards from three characters before the end;
  // shorter contents are ruled out first, since the unsigned subtraction would wrap.
  const size_t rest = contents.size() < 3 ? contents.npos : contents.rfind("],", contents.size() - 3);
  // The bracket must come after the tablet entry's brace, or the two kept pieces would overlap.
  if (end == contents.npos || rest == contents.npos || rest <= end) return contents;
  return contents.substr(0, end + 1) +
         R"(,{"idiom" : "ios-marketing","size" : "1024x1024","scale" : "1x","filename" : "Icon-1024.png" })" +
         contents.substr(rest);
}

void JsonTest123::onFirstActive() {
  constexpr const char* file = "Contents.json";
  const auto contents = engine::readFile(file);
  if (!contents) throw std::system_error(std::make_error_code(std::errc::no_such_file_or_directory), file);
  if (const auto failure = engine::writeFile(file, corrected(*contents)))
    throw std::system_error(failure, file);
}
