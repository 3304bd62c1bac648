/*
 * Lays out text and checks its lines, sizes, colours and letter positions, then draws one letter
 * to look at its pixels. Layout needs no display, so only the drawing test uses the offscreen
 * fixture. Expected widths are measured with the same font instead of being written down, which
 * keeps the cases independent of its metrics. Layouts refer to a letter texture shared by all
 * fonts, whose version tells whether they are still good.
 */
#include "engine/draw/text.h"
#include "offscreen.h"

namespace engine {
namespace {

using Fit = TextStyle::Fit;
using Align = TextStyle::Align;
using Lines = std::vector<std::string>;

float width(std::string_view text) { return measure(text, {}).x; }

// A width or line count of 0 means no limit. A space at a break stays in its line but does not
// count towards its width, and a word is cut only when it is wider than a whole line or when the
// last permitted line takes what fits. The Japanese comma may not begin a line, so 本 moves down
// with it. A line takes at least one letter, however narrow the room.
TEST(Text, BreaksLines) {
  const float narrow = width("the lazy") + 0.5f;
  const struct {
    const char* text;
    float width;
    int maxLines;
    Lines lines;
  } cases[] = {
      {"", 0, 0, {}},
      {"one\ntwo\n", 0, 0, {"one", "two", ""}},
      {"the lazy dog", narrow, 0, {"the lazy ", "dog"}},
      {"the  lazy dog", width("the  lazy"), 0, {"the  lazy ", "dog"}},
      {"the lazydog", narrow, 0, {"the ", "lazydog"}},
      {"mmmmmmmm", width("mmm"), 0, {"mmm", "mmm", "mm"}},
      {"the lazy dog sleeps", narrow, 2, {"the lazy ", "dog sle"}},
      {"日本、日本", width("日本"), 0, {"日", "本、", "日本"}},
      {"x", 1, 0, {"x"}},
  };
  for (const auto& expected : cases) {
    TextStyle style;
    style.room.x = expected.width;
    style.maxLines = expected.maxLines;
    const TextBlock block = layOut(expected.text, style);
    EXPECT_EQ(expected.lines, block.lines) << expected.text;
    // One letter may be wider than its room, hence the maximum; the 1000 lifts the bound where no
    // width is set.
    EXPECT_LE(block.size.x, std::max(expected.width, width("x")) + 0.1f + (expected.width == 0 ? 1000 : 0));
    const auto count = static_cast<float>(block.lines.size());
    EXPECT_FLOAT_EQ(count * Font::standard()->lineHeight() * style.size, block.size.y);
  }
}

TEST(Text, FitsIntoItsRoom) {
  const std::string text = "Seven robots stand in a row";
  TextStyle style;
  style.size = 30;
  style.room = {200, 80};
  // Clamping keeps the size and gives up the lines that do not fit; shrinking below keeps the
  // whole text and gives up size.
  style.fit = Fit::clamp;
  const TextBlock clamped = layOut(text, style);
  EXPECT_EQ(30, clamped.fontSize);
  EXPECT_EQ(2u, clamped.lines.size());
  EXPECT_LE(clamped.size.x, 200);

  style.fit = Fit::shrink;
  const TextBlock shrunk = layOut(text, style);
  std::string all;
  for (const std::string& line : shrunk.lines) all += line;
  EXPECT_EQ(text, all);
  EXPECT_LT(shrunk.fontSize, 30);
  EXPECT_LE(shrunk.size.y, 80);
  // One size more would not have done.
  style.size = shrunk.fontSize + 1;
  style.fit = Fit::none;
  EXPECT_GT(measure(text, style).y, 80);

  style.room = {60, 0};  // no word is broken for the sake of size
  style.fit = Fit::shrink;
  // At 40 the word is wider than 60, so the size has to fall until it fits in one line.
  style.size = 40;
  EXPECT_EQ(1u, layOut("Cindergate", style).lines.size());
}

// A code in brackets sets a colour until [-] returns to the one before; a [-] too many is
// swallowed without effect. What is no complete hexadecimal code is shown as it stands.
TEST(Text, ReadsColorCodes) {
  const struct {
    const char* text;
    const char* shown;
    std::vector<uint32_t> colors;  // of each letter: alpha, blue, green, red
  } cases[] = {
      {"a[FF0000]b[00ff00]c[-]d[-]e", "abcde", {~0u, 0xFF0000FF, 0xFF00FF00, 0xFF0000FF, ~0u}},
      {"[-]a", "a", {~0u}},
      {"a\tb", "a b", {~0u, ~0u}},
      {"[GG0000]", "[GG0000]", std::vector<uint32_t>(8, ~0u)},
      {"[12345", "[12345", std::vector<uint32_t>(6, ~0u)},
  };
  for (const auto& expected : cases) {
    const TextBlock block = layOut(expected.text, {});
    EXPECT_EQ(Lines{expected.shown}, block.lines);
    std::vector<uint32_t> colors;
    // A space has no quad, so "a b" yields two colours. Red is the lowest byte: FF0000 is read
    // back as 0xFF0000FF.
    for (const Quad& quad : block.quads) colors.push_back(quad[0].color);
    EXPECT_EQ(expected.colors, colors) << expected.text;
    EXPECT_EQ(expected.shown, withoutColorCodes(expected.text));
  }
  TextStyle plain;
  plain.colorCodes = false;
  EXPECT_EQ(Lines{"[FF0000]b[-]"}, layOut("[FF0000]b[-]", plain).lines);
}

TEST(Text, StandsWhereItIsAligned) {
  TextStyle style;
  style.room.x = 300;
  const auto left = [&](Align align, const char* text) {
    style.align = align;
    return layOut(text, style).quads.front()[0].at.x;
  };
  // The first letter does not begin exactly at 0, so the other alignments are compared with its
  // place on the left: centring moves it by half the free room, right alignment by all of it.
  const float free = 300 - width("HiH"), start = left(Align::left, "HiH");
  EXPECT_NEAR(start + free / 2, left(Align::center, "HiH"), 1);
  EXPECT_NEAR(start + free, left(Align::right, "HiH"), 1);

  // Both edges of a justified line are straight, only its last line is as it comes.
  style.align = Align::justified;
  const TextBlock block = layOut("HHHHH HHHHH HHHHH HHHHH H", style);
  ASSERT_EQ(2u, block.lines.size());
  float right = 0;
  for (const Quad& quad : block.quads) right = std::max(right, quad[3].at.x);
  // H is symmetrical, so the margin on the right should equal the one on the left.
  EXPECT_NEAR(300 - start, right, 1.5f);
  EXPECT_LT(block.quads.back()[3].at.x, 150);
}

TEST(Text, TakesTheSameRoomOnEveryScreen) {
  TextStyle sharp;
  sharp.pixelsPerUnit = 3;
  const std::string text = "AVATAR 123";
  // The size in units must be exactly the same, while the quads may differ a little, as letters
  // are rendered at another resolution.
  EXPECT_EQ(measure(text, {}), layOut(text, sharp).size);
  const Quad coarse = layOut(text, {}).quads.back(), fine = layOut(text, sharp).quads.back();
  EXPECT_NEAR(coarse[0].at.x, fine[0].at.x, 1);
  EXPECT_NEAR(coarse[2].at.y, fine[2].at.y, 1.5f);
  EXPECT_LT(measure("AV", {}).x, measure("A", {}).x + measure("V", {}).x);  // kerned
}

TEST(Text, IsLaidOutAnewWhenTheLettersTextureRanFull) {
  const uint32_t version = Font::atlasVersion();
  TextStyle style;
  // Each new size brings 26 new letters into the texture until it overflows and its version
  // changes; the bound of 300 ends the loop if that never happens.
  for (style.size = 200; Font::atlasVersion() == version && style.size < 300; ++style.size)
    layOut("ABCDEFGHIJKLMNOPQRSTUVWXYZ", style);
  EXPECT_NE(version, Font::atlasVersion());
  const TextBlock block = layOut("ABC", style);
  EXPECT_EQ(Font::atlasVersion(), block.atlasVersion);
  EXPECT_EQ(3u, block.quads.size());
}

class TextOnScreenTest : public OffscreenTest {};

TEST_F(TextOnScreenTest, ShowsLettersRimAndGradient) {
  TextStyle style;
  style.size = 60;
  style.color = {1, 0, 0, 1};
  style.effect = TextStyle::Effect::outline;
  style.effectColor = {0, 0, 1, 1};
  style.effectDistance = {3, 3};
  style.hasGradient = true;
  style.gradientBottom = {0, 0, 0, 1};
  Canvas canvas;
  canvas.add({Font::atlas()}, layOut("I", style).quads);  // a single upright bar
  canvas.transform = translate(Mat4(1), Vec3(-width("I") * 1.5f, 32, 0));
  display.clear({1, 1, 1, 1});
  canvas.draw(view);

  const Image image = display.read();
  // Green is high only in the white background, so the scan from the left stops at the rim. One
  // pixel further avoids the blended edge, and five lie beyond the rim of 3, in the letter.
  int x = 0;
  while (x < side && image.at(x, 32).g > 0.5f) ++x;
  EXPECT_GT(image.at(x + 1, 32).b, 0.8f);  // the rim comes first
  EXPECT_LT(image.at(x + 1, 32).r, 0.2f);
  const Color high = image.at(x + 5, 44), low = image.at(x + 5, 20);
  EXPECT_GT(high.r, low.r + 0.2f);
  EXPECT_EQ(0, high.b);
}

TEST(Font, MissingFileIsNoFont) {
  EXPECT_EQ(nullptr, Font::open("/nowhere/font.ttf"));
  // This file exists but holds no font, and gives null just like a missing one.
  EXPECT_EQ(nullptr, Font::open(SOURCE_DIR "/CMakeLists.txt"));
}

}  // namespace
}  // namespace engine
