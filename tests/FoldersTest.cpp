// Folders know those before them, so that each can be read, built and tested with what stands below it alone.
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

namespace {

// From the ground up. The parts of the game stand above all of these, side by side.
constexpr std::string_view order[] = {"engine", "wire", "core", "net",   "data",
                                      "rules",  "app",  "ui",   "assets"};
constexpr size_t lastStrict = 5;  // `rules`: up to here sources keep to the order, too

size_t rank(std::string_view path) {
  return std::find(std::begin(order), std::end(order), path.substr(0, path.find('/'))) - std::begin(order);
}

TEST(Folders, IncludeOnlyWhatStandsBeforeThem) {
  const std::filesystem::path src = SOURCE_DIR "/src";
  size_t read = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(src)) {
    const std::string file = std::filesystem::relative(entry, src);
    const bool isHeader = file.ends_with(".h");
    if (!(isHeader || file.ends_with(".cpp")) || file.find('/') == file.npos) continue;
    const size_t own = rank(file);
    std::ifstream lines(entry.path());
    for (std::string line; std::getline(lines, line);) {
      if (!line.starts_with("#include \"")) continue;
      ++read;
      const std::string included = line.substr(10, line.rfind('"') - 10);
      if (isHeader || own <= lastStrict) {
        EXPECT_LE(rank(included), own) << file << " includes " << included;
      }
    }
  }
  EXPECT_GT(read, 500u);
}

}  // namespace
