/*
 * Checks how values become text and text becomes numbers. formatText fills placeholders of the
 * form {index,width:pattern} and throws FormatError where one is broken; without a pattern a value
 * looks as its toText gives it. toNumber goes the other way and gives nullopt unless the whole
 * text is a number that fits the type.
 */
#include "engine/text/format.h"
#include "engine/text/numbers.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(FormatTest, NumbersFollowTheirPattern) {
  // A comma between digits groups by thousands, while one just before the point divides by 1,000:
  // 12345 gives 12.345 and then 12.3K. Semicolons part the patterns for positive, negative and
  // zero; 0.2 rounds to zero and so takes the third. Halves round away from zero, as 2.5 to 3, and
  // a result of zero loses its minus.
  struct {
    const char* pattern;
    FormatArg value;
    const char* text;
  } cases[] = {
      {"{0:0000}", 7, "0007"},
      {"{0:0000}", -12, "-0012"},
      {"{0:0000}", 123456, "123456"},
      {"{0:00}", int64_t{-9223372036854775807 - 1}, "-9223372036854775808"},
      {"{0:0.##}", 1.5f, "1.5"},
      {"{0:0.##}", 3, "3"},
      {"{0:0.##}", -0.001, "0"},
      {"{0:0.}", 2.5, "3"},
      {"{0:0.00}", 0.125, "0.13"},
      {"{0:0.00}", 9.999f, "10.00"},
      {"{0:.0}", 12.34, "12.3"},
      {"{0:#}", 0, ""},
      {"{0:0,0}", 5, "05"},
      {"{0:0,0}", 1234567, "1,234,567"},
      {"{0:#,##0.0}", 1234.56, "1,234.6"},
      {"{0:0,.0K}", 12345, "12.3K"},
      {"{0:0%}", 0.256f, "26%"},
      {"{0:000-0000}", 1234567, "123-4567"},
      {"{0:+0;-0;none}", 4, "+4"},
      {"{0:+0;(0);none}", -4, "(4)"},
      {"{0:+0;-0;none}", 0.2, "none"},
      {"{0:0 'pt'}", 3, "3 pt"},
      {"{0:D2}", 5, "05"},
      {"{0:D3}", -5, "-005"},
      {"{0:X}", 255, "FF"},
      {"{0:x4}", 255, "00ff"},
      {"{0:X}", -1, "FFFFFFFF"},
      {"{0:N0}", 1234567.5, "1,234,568"},
      {"{0:N}", -1234, "-1,234.00"},
      {"{0:F2}", 3.14159f, "3.14"},
      {"{0:F0}", -0.4, "0"},
      {"{0:P1}", 0.1234, "12.3 %"},
  };
  for (auto& [pattern, value, text] : cases)
    EXPECT_EQ(formatText(pattern, value), text) << pattern << " " << value.toText();
}

TEST(FormatTest, NumbersAreShownWithTheDigitsOfTheirType) {
  // Floats show up to seven digits and doubles up to fifteen. 16777216 has eight, so as a float it
  // turns to the form with an exponent, whereas 0.1 + 0.2 loses its error in the digits that are
  // cut.
  struct {
    FormatArg value;
    const char* text;
  } cases[] = {
      {0.1f, "0.1"},
      {1.0f / 3, "0.3333333"},
      {16777216.0f, "1.677722E+07"},
      {1234567.0f, "1234567"},
      {0.0001, "0.0001"},
      {0.00001234, "1.234E-05"},
      {0.1 + 0.2, "0.3"},
      {1e15, "1E+15"},
      {-0.0, "0"},
      {123456789012345.0, "123456789012345"},
      {100.0f, "100"},
      {true, "True"},
      {NAN, "NaN"},
      {-INFINITY, "-Infinity"},
      {uint64_t(-1), "18446744073709551615"},
  };
  for (auto& [value, text] : cases) EXPECT_EQ(value.toText(), text);
}

TEST(FormatTest, PlaceholdersTakeWidthsAndArgumentsInAnyOrder) {
  // Double braces stand for one: {{{0}}} is a brace, the 5 and a brace. A positive width fills up
  // on the left, a negative one on the right.
  EXPECT_EQ(formatText("{1}{{{0}}} {0,4}|{0,-4}|{1,3}", 5, "ab"), "ab{5}    5|5   | ab");
  // Width counts characters, not bytes: あ has three bytes but is filled up with two spaces.
  EXPECT_EQ(formatText("<{0,3}>", "あ"), "<  あ>");
  EXPECT_EQ(formatText("[{0}]", static_cast<const char*>(nullptr)), "[]");
  EXPECT_EQ(formatText("{0:HH:mm}", DateTime(2024, 2, 29, 7, 5)), "07:05");
  // With one argument, {1} points past the end and throws like the malformed ones.
  for (const char* broken : {"{1}", "{", "}", "{a}", "{0", "{-1}", "{0:Q}"})
    EXPECT_THROW(formatText(broken, 5), FormatError) << broken;
}

TEST(FormatTest, TextsAreReadAsNumbersOnlyIfTheyAreOnes) {
  EXPECT_EQ(toNumber<int>(" -12 "), -12);
  EXPECT_EQ(toNumber<int>("+7"), 7);
  EXPECT_EQ(toNumber<uint8_t>("256"), std::nullopt);
  EXPECT_EQ(toNumber<float>("1,234.5"), 1234.5f);
  EXPECT_EQ(toNumber<double>("1E-5"), 1e-5);
  for (const char* text : {"", "abc", "1 2", "1.5", "--1", "+-1", "-+1", "0x1"})
    EXPECT_EQ(toNumber<int64_t>(text), std::nullopt) << text;
  // Words for special values, and numbers too large for a double, are refused instead of becoming
  // infinity.
  for (const char* text : {"nan", "inf", "1e999", "1.2.3"})
    EXPECT_EQ(toNumber<double>(text), std::nullopt) << text;
}

}  // namespace
