/*
 * Checks that preferences survive in their file, whether saved by hand, by the destructor or by
 * the engine's pause, and that a damaged or unreachable file does no lasting harm. The tests write
 * with one object and read with another, so that the values must have gone through the file.
 */
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"

#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

using engine::Preferences;

namespace {

class PreferencesTest : public testing::Test {
 protected:
  ~PreferencesTest() override { std::filesystem::remove(file); }
  std::string file = testing::TempDir() + "preferences-test.json";
};

TEST_F(PreferencesTest, ValuesOutliveTheRun) {
  {
    Preferences preferences(file);
    preferences.setInt("LastSelectedServer", 3);
    // The byte FF is never part of UTF-8; it comes back as the replacement character.
    preferences.setText("name", "漢\xFF");
    preferences.setText("gone", "x");
    preferences.remove("gone");
    EXPECT_TRUE(preferences.save());
    preferences.setInt("late", -1);  // saved at the end
  }
  Preferences preferences(file);
  EXPECT_EQ(preferences.getInt("LastSelectedServer", 1), 3);
  EXPECT_EQ(preferences.getText("name"), "漢\uFFFD");
  EXPECT_EQ(preferences.getInt("late"), -1);
  EXPECT_FALSE(preferences.has("gone"));
  // A value of the other kind counts as missing, so the default is returned.
  EXPECT_EQ(preferences.getInt("name", 7), 7);
  EXPECT_EQ(preferences.getText("late", "none"), "none");
  preferences.removeAll();
  EXPECT_FALSE(preferences.has("late"));
}

TEST_F(PreferencesTest, AClientInTheBackgroundMayEndWithoutAWord) {
  engine::Engine engine{CONTENT_DIR};
  engine::preferences().setInt("chosen", 3);
  engine.paused.raise(true);
  // The engine still runs here, so a fresh object finds the value just because raising paused has
  // saved it.
  EXPECT_EQ(Preferences().getInt("chosen"), 3);
}

TEST_F(PreferencesTest, ADamagedFileStartsAfresh) {
  // Nothing, JSON that is cut off, and valid JSON that is not an object.
  for (const char* content : {"", "{\"a\":", "[1]"}) {
    std::ofstream(file) << content;
    Preferences preferences(file);
    EXPECT_EQ(preferences.getInt("a", 2), 2);
    preferences.setInt("a", 5);
    EXPECT_TRUE(preferences.save());
    EXPECT_EQ(Preferences(file).getInt("a"), 5);
  }
}

TEST_F(PreferencesTest, AFailedSaveIsToldAndTriedAgain) {
  // While a plain file has this name, no folder can be made there, and the save fails.
  Preferences preferences(file + "/below/a/file");
  std::ofstream(file) << "in the way";
  preferences.setInt("a", 5);
  EXPECT_FALSE(preferences.save());
  std::filesystem::remove(file);
  EXPECT_TRUE(preferences.save());
  // The name now belongs to a folder with content, which the fixture's remove would refuse.
  std::filesystem::remove_all(file);
}

}  // namespace
