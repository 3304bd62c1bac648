/*
 * Checks that files are replaced as a whole or not at all, that a lock has one owner, and that old
 * unfinished files are cleared away. writeFile gives back an error code, so false means success,
 * while readFile gives an empty optional where it fails. The tests work in folders of their own
 * below the temporary one.
 */
#include "engine/system/FileLock.h"
#include "engine/system/files.h"

#include <atomic>
#include <filesystem>
#include <gtest/gtest.h>
#include <map>
#include <thread>

namespace engine {

TEST(Files, AFailedWriteLeavesTheOldContentAndNothingElse) {
  const std::string folder = testing::TempDir() + "files-test";
  const std::string file = folder + "/made/on/the/way/save.dat";
  // The length is given because the content has a zero byte in its middle; as a plain literal it
  // would end after "old". The folders on the way do not exist yet.
  ASSERT_FALSE(writeFile(file, std::string("old\0one", 7), 0600));
  EXPECT_EQ(readFile(file), std::string("old\0one", 7));
  EXPECT_EQ(std::filesystem::status(file).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

  EXPECT_FALSE(readFile(folder));
  const std::string obstacle = folder + "/obstacle";
  // A folder with content cannot be replaced by a file, so the write fails at its last step at the
  // latest, when an unfinished file could be left over.
  std::filesystem::create_directories(obstacle + "/not empty");
  EXPECT_EQ(writeFile(obstacle, "new"), std::errc::is_a_directory);
  EXPECT_EQ(writeFile(file + "/below a file", "new"), std::errc::not_a_directory);
  for (const auto& left : std::filesystem::directory_iterator(folder))
    EXPECT_FALSE(left.path().string().ends_with(unfinishedSuffix)) << left.path();
  EXPECT_EQ(readFile(file), std::string("old\0one", 7));
  std::filesystem::remove_all(folder);
}

// With one name for the unfinished file, one writer would complete what the other has begun.
TEST(Files, TwoWritersOfAFileDoNotMeet) {
  const std::string folder = testing::TempDir() + "files-writers";
  const std::string file = folder + "/save.dat";
  std::vector<std::thread> writers;
  std::atomic<int> failures = 0;
  for (char letter : {'a', 'b', 'c', 'd'})
    writers.emplace_back([&, letter] {
      for (size_t i = 0; i < 100; ++i) {
        // Sizes run from 10,000 to 10,099 bytes of one letter. A reader that finds fewer bytes,
        // two letters or no file has met a write halfway, and counts as a failure.
        failures += bool(writeFile(file, std::string(10000 + i, letter), 0644, Flush::later));
        const std::string content = readFile(file).value_or("");
        failures += content.size() < 10000 || content.find_first_not_of(content[0]) != content.npos;
      }
    });
  for (std::thread& writer : writers) writer.join();
  EXPECT_EQ(failures, 0);
  std::filesystem::remove_all(folder);
}

TEST(Files, ALockIsHeldByOneAtATimeAndEndsWithItsOwner) {
  const std::string file = testing::TempDir() + "locked/lock";
  // The lock made for the question is a temporary and ends with the expression, so asking does not
  // keep the file locked.
  const auto isTaken = [&] { return FileLock(file, FileLock::Wait::no).isHeldByOthers(); };
  {
    const FileLock owner(file);
    EXPECT_TRUE(isTaken());
  }
  EXPECT_FALSE(isTaken());
}

TEST(Files, WhatWasLeftUnfinishedGoesAfterADay) {
  namespace fs = std::filesystem;
  const std::string folder = testing::TempDir() + "files-left";
  const std::string suffix(unfinishedSuffix);
  const auto now = fs::file_time_type::clock::now();
  // Just the first file has both the suffix and the age. The second is too young, the third is old
  // but finished.
  const std::map<std::string, std::chrono::hours> files = {{"sub/old" + suffix, std::chrono::hours(25)},
                                                           {"new" + suffix, {}},
                                                           {"save.dat", std::chrono::hours(25)}};
  for (const auto& [name, age] : files) {
    ASSERT_FALSE(writeFile(folder + "/" + name, "content"));
    // Set after writing, as writing would make the file new again.
    fs::last_write_time(folder + "/" + name, now - age);
  }
  removeUnfinished(folder);
  // A folder that does not exist is passed over.
  removeUnfinished(folder + "/none");
  EXPECT_FALSE(fs::exists(folder + "/sub/old" + suffix));
  EXPECT_TRUE(fs::exists(folder + "/new" + suffix));
  EXPECT_TRUE(fs::exists(folder + "/save.dat"));
  fs::remove_all(folder);
}

}  // namespace engine
