/*
 * Writes through FileUtils in a temporary folder, then compares content, size, existence and the
 * number of logged errors. The cases run in order on the same files, so a later one may rely on
 * what an earlier one left.
 */
#include "core/FileUtils.h"
#include "tests/core/DebugLines.h"

#include <filesystem>

namespace {

TEST(FileUtils, ReadsBackWhatItWroteAndLogsWhatItCannot) {
  // The process id keeps simultaneous test runs apart.
  const std::string folder = testing::TempDir() + "files-" + std::to_string(getpid());
  // The length is needed, as a C string would end at the zero byte.
  const std::string bytes("a\0b", 3);
  const struct {
    void (*write)(const std::string& path, std::string_view content);
    std::string name, content;
    std::optional<std::string> read;
    int64_t size;
    // Errors of the write and of the checks after it together. An empty WriteBytes leaves an
    // existing file as it was and makes no new one, so asking for /new/none logs one error.
    size_t errors;
  } cases[]{{FileUtils::WriteText, "/new/text", "one", "one", 3, 0},
            {FileUtils::WriteText, "/new/text", "", "", 0, 0},
            {FileUtils::WriteBytes, "/new/bytes", bytes, bytes, 3, 0},
            {FileUtils::WriteBytes, "/new/bytes", "", bytes, 3, 0},
            {FileUtils::WriteBytes, "/new/none", "", std::nullopt, 0, 1},
            {FileUtils::WriteBytes, "/new/text/below a file", "x", std::nullopt, 0, 2}};
  for (const auto& each : cases) {
    const DebugLines log;
    const std::string path = folder + each.name;
    each.write(path, each.content);
    EXPECT_EQ(FileUtils::ReadBytes(path), each.read) << each.name;
    EXPECT_EQ(FileUtils::FileSize(path), each.size) << each.name;
    EXPECT_EQ(FileUtils::FileExists(path), each.read.has_value()) << each.name;
    EXPECT_EQ(log.errors.size(), each.errors) << each.name;
  }
  FileUtils::CreateDirectory(folder + "/later/file");
  EXPECT_TRUE(FileUtils::DirExists(folder + "/later"));
  EXPECT_FALSE(FileUtils::FileExists(folder + "/later") || FileUtils::DirExists(folder + "/new/text"));
  std::filesystem::remove_all(folder);
}

}  // namespace
