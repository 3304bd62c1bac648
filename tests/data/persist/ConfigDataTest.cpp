/*
 * Reads a small Key,Value table into ConfigData and checks its texts, numbers and lists. A
 * repeated key keeps its last value, and a second read of nothing changes nothing.
 */
#include "data/persist/ConfigData.h"
#include "tests/data/persist/fixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(PersistTest, TheConfigTableGivesTextsNumbersAndLists) {
  ConfigData config;
  config.ReadCSV("Key,Value\n[A],first\n[N], 12 \n\n[A],second\n[L],x||y\n[empty]");
  EXPECT_EQ(config.Get("[A]"), "second");
  EXPECT_EQ(config.Get("[missing]"), "");
  EXPECT_EQ(config.GetInt("[N]", 5), 12);
  // The default is for missing keys only: text that is no number gives 0.
  EXPECT_EQ(config.GetInt("[A]", 5), 0);
  EXPECT_EQ(config.GetInt("[missing]", 5), 5);
  EXPECT_THAT(config.GetStringList("[L]", '|'), ElementsAre("x", "", "y"));
  EXPECT_THAT(config.GetStringList("[empty]", '|'), ElementsAre(""));
  EXPECT_THAT(config.GetStringList("[missing]", '|'), IsEmpty());

  config.ReadCSV("");
  EXPECT_EQ(config.Get("[A]"), "second") << "nothing was read";
  config.Reset();
  EXPECT_EQ(config.Get("[A]"), "");
}
