// Each folder has a floor and knows only what stands below it, so that it can be read, built and tested
// without the floors above.
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

namespace {

// From the ground up.
constexpr std::string_view floors[] = {
    "engine", "wire",   "core",    "net",  "data",     "rules",  "assets", "ui",     "device",
    "story",  "home",   "rewards", "shop", "pilots",   "robots", "teams",  "battle", "social",
    "quests", "events", "war",     "menu", "tutorial", "app",    "title"};

std::string_view folder(std::string_view path) { return path.substr(0, path.find('/')); }

size_t floorOf(std::string_view folder) {
  const auto found = std::find(std::begin(floors), std::end(floors), folder);
  EXPECT_NE(found, std::end(floors)) << "which floor has the folder " << folder << "?";
  return found - std::begin(floors);
}

TEST(Folders, IncludeOnlyWhatStandsBelowThem) {
  const std::filesystem::path src = SOURCE_DIR "/src";
  size_t read = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(src)) {
    const std::string file = std::filesystem::relative(entry, src);
    if (!(file.ends_with(".h") || file.ends_with(".cpp")) || file.find('/') == file.npos) continue;
    std::ifstream lines(entry.path());
    for (std::string line; std::getline(lines, line);) {
      if (!line.starts_with("#include \"")) continue;
      ++read;
      const std::string included = line.substr(10, line.rfind('"') - 10);
      if (included.find('/') == included.npos) continue;
      EXPECT_LE(floorOf(folder(included)), floorOf(folder(file))) << file << " includes " << included;
    }
  }
  EXPECT_GT(read, 500u);
}

}  // namespace
