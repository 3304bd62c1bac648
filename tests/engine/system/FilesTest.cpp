#include "engine/system/files.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace engine {

TEST(Files, AFailedWriteLeavesTheOldContentAndNothingElse) {
  const std::string folder = testing::TempDir() + "files-test";
  const std::string file = folder + "/made/on/the/way/save.dat";
  ASSERT_FALSE(writeFile(file, std::string("old\0one", 7), 0600));
  EXPECT_EQ(readFile(file), std::string("old\0one", 7));
  EXPECT_EQ(std::filesystem::status(file).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

  EXPECT_FALSE(readFile(folder));
  const std::string obstacle = folder + "/obstacle";
  std::filesystem::create_directories(obstacle + "/not empty");
  EXPECT_EQ(writeFile(obstacle, "new"), std::errc::is_a_directory);
  EXPECT_EQ(writeFile(file + "/below a file", "new"), std::errc::not_a_directory);
  EXPECT_FALSE(std::filesystem::exists(obstacle + std::string(unfinishedSuffix)));
  EXPECT_EQ(readFile(file), std::string("old\0one", 7));
  std::filesystem::remove_all(folder);
}

}  // namespace engine
