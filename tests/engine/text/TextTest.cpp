/*
 * Checks the helpers for UTF-8 text: repairing, trimming, splitting, changing case and comparing.
 * Text that comes out of repairUtf8 must pass isUtf8, whatever bytes went in.
 */
#include "engine/text/text.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(TextTest, BrokenBytesAreReplacedOneByOne) {
  // Every bad byte gets a replacement of its own: the two bytes left of a cut 漢 give two, not one.
  // A byte order mark at the start is dropped.
  struct {
    const char* text;
    const char* repaired;
  } cases[] = {
      {"aé漢😀", "aé漢😀"},
      {"\xEF\xBB\xBFmark", "mark"},
      {"a\xFFz", "a\uFFFDz"},
      {"\xC0\x80", "\uFFFD\uFFFD"},                      // an overlong form
      {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // half a pair
      {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond the last code point
      {"cut \xE6\xBC", "cut \uFFFD\uFFFD"},
  };
  for (auto& [text, repaired] : cases) {
    EXPECT_EQ(repairUtf8(text), repaired);
    EXPECT_TRUE(isUtf8(repairUtf8(text)));
  }
  // Ten bytes, but four characters.
  EXPECT_EQ(codePoints("aé漢😀"), 4u);
}

TEST(TextTest, TrimSplitAndReplace) {
  // The wide space U+3000 and the no-break space U+00A0 are trimmed as well; the space inside
  // stays.
  EXPECT_EQ(trim("\xE3\x80\x80 \t漢 字\xC2\xA0\n"), "漢 字");
  EXPECT_EQ(trim("\xE3\x80\x80 "), "");
  EXPECT_EQ(split("a||b|", '|'), (std::vector<std::string>{"a", "", "b", ""}));
  EXPECT_EQ(split("", '|'), (std::vector<std::string>{""}));
  EXPECT_EQ(replaceAll("a\\b\\c", "\\", "/"), "a/b/c");
}

TEST(TextTest, LettersCompareByCaseAndLanguage) {
  EXPECT_EQ(toLower("ÄB漢"), "äb漢");
  EXPECT_EQ(toUpper("äb漢"), "ÄB漢");
  EXPECT_TRUE(equalIgnoringCase("Straße", "sTRAßE"));
  EXPECT_FALSE(equalIgnoringCase("ab", "abc"));
  // By their bytes, B would come before a.
  EXPECT_LT(compareForReaders("a", "B"), 0);
  EXPECT_LT(compareForReaders("a", "A"), 0);
  EXPECT_GT(compareForReaders("é", "e"), 0);
  EXPECT_LT(compareForReaders("é", "f"), 0);
  EXPECT_EQ(compareForReaders("漢", "漢"), 0);
}

}  // namespace
