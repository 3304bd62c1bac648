#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

// Tests save into folders of their own: neither the developer's nor those of another run.
int main(int argc, char** argv) {
  std::filesystem::current_path(ROOT);  // the tests name files from here
  testing::InitGoogleTest(&argc, argv);
  std::string folder = std::filesystem::temp_directory_path() / "cindergate-tests-XXXXXX";
  if (!mkdtemp(folder.data())) return 1;
  for (const char* variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME", "XDG_CONFIG_HOME"})
    setenv(variable, (folder + "/" + variable).c_str(), true);
  setenv("TEST_TMPDIR", folder.c_str(), true);  // testing::TempDir()
  const int result = RUN_ALL_TESTS();
  std::filesystem::remove_all(folder);
  return result;
}
