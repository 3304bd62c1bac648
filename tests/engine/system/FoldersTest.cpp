#include "engine/system/folders.h"

#include <filesystem>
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

}  // namespace
}  // namespace engine
