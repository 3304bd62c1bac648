/*
 * Checks where the engine keeps its data and finds its program and game. TemporaryHome moves
 * dataFolder() to a folder of its own for as long as it lives; its end deletes that folder, and
 * making one also clears away homes that nobody uses any more.
 */
#include "engine/system/TemporaryHome.h"
#include "engine/system/folders.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Folders, TheSharedFolderOutlivesTheDataFolder) {
  std::string shared = sharedFolder();
  std::filesystem::create_directories(dataFolder());
  std::filesystem::remove_all(dataFolder());
  ASSERT_TRUE(std::filesystem::exists(shared));
  EXPECT_EQ(std::filesystem::status(shared).permissions(), std::filesystem::perms::owner_all);
}

TEST(Folders, ATemporaryHomeGoesWithAllThatWasSavedThere) {
  // Taken before the temporary home exists, to see that the former folder is back afterwards.
  const std::string own = dataFolder();
  std::string folder;
  {
    const TemporaryHome home;
    folder = home.folder();
    EXPECT_TRUE(dataFolder().starts_with(folder));
    std::filesystem::create_directories(dataFolder());
  }
  EXPECT_FALSE(std::filesystem::exists(folder));
  EXPECT_EQ(dataFolder(), own);
}

TEST(Folders, TheTemporaryHomeOfWhoeverWasKilledGoesWithTheNextOne) {
  const std::string abandoned = std::filesystem::temp_directory_path() / "cindergate-abandoned";
  // Makes a home look an hour old by the time of its in-use file.
  const auto leave = [](const std::string& home) {
    std::filesystem::create_directories(home);
    std::ofstream(home + "/in-use").flush();
    std::filesystem::last_write_time(home + "/in-use",
                                     std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
  };
  leave(abandoned);
  const TemporaryHome lived;
  // The living home gets the same old time as the abandoned one, yet must survive when the next is
  // made: age alone does not condemn a folder.
  leave(lived.folder());
  const TemporaryHome next;
  EXPECT_FALSE(std::filesystem::exists(abandoned));
  EXPECT_TRUE(std::filesystem::exists(lived.folder()));
}

// What a client starts must not come from the folder in which its user happens to stand.
TEST(Folders, AProgramKnowsItsOwnAndItsGame) {
  const auto here = std::filesystem::current_path();
  // The current folder belongs to the whole process, so it is put back for the tests that follow.
  std::filesystem::current_path("/");
  EXPECT_TRUE(std::filesystem::is_regular_file(programFolder() + "/tests"));
  EXPECT_TRUE(std::filesystem::is_regular_file(gameFolder() + "/content/scenes/SplashScene.json"));
  std::filesystem::current_path(here);
}

}  // namespace
}  // namespace engine
