/*
 * Turns text into coloured quads that show glyphs from the font's texture. `read` resolves the
 * colour codes into one colour per letter. The constructor of `Layout` then breaks the letters
 * into lines, shrinks the size if asked to and cuts what has no room, in this order, since each
 * step needs the lines of the one before. `block` draws the lines that are left, while `extent`
 * only measures them. The first line starts at y 0 and the others lie below, at negative y.
 */
#include "engine/draw/text.h"

#include "engine/text/text.h"

namespace engine {
namespace {

// The length of the colour code that `text` starts with, 0 when it starts with none. `color` keeps its alpha.
size_t colorCode(std::string_view text, Color& color) {
  constexpr size_t length = 8;  // [RRGGBB]
  if (text.size() < length || text[0] != '[' || text[length - 1] != ']') return 0;
  int digits[6];
  for (int i = 0; i < 6; ++i) {
    const char letter = text[i + 1];
    if (!std::isxdigit(static_cast<unsigned char>(letter))) return 0;
    // Setting bit 32 makes capitals small: F becomes f, which gives 15.
    digits[i] = letter <= '9' ? letter - '0' : (letter | 32) - 'a' + 10;
  }
  // Two digits make one part: [FF8000] gives 1, 128 / 255 and 0.
  const auto part = [&](int i) { return static_cast<float>(digits[i] * 16 + digits[i + 1]) / 255; };
  color = {part(0), part(2), part(4), color.a};
  return length;
}

constexpr std::string_view endCode = "[-]";

struct Letter {
  char32_t code;
  Color color;
};

std::vector<Letter> read(std::string_view text, Color base, bool colorCodes) {
  std::vector<Letter> letters;
  letters.reserve(text.size());
  // Codes nest: each one pushes its colour and the end code pops it. The base colour stays at the
  // bottom, so a surplus end code vanishes without effect.
  std::vector<Color> colors{base};
  while (!text.empty()) {
    Color color = base;
    if (const size_t length = colorCodes ? colorCode(text, color) : 0) {
      colors.push_back(color);
      text.remove_prefix(length);
    } else if (colorCodes && text.starts_with(endCode)) {
      if (colors.size() > 1) colors.pop_back();
      text.remove_prefix(endCode.size());
    } else {
      const char32_t code = takeCodePoint(text);
      // As blanks, tabs allow line breaks and stretch in justified lines.
      letters.push_back({code == '\t' ? U' ' : code, colors.back()});
    }
  }
  return letters;
}

// Scripts without blanks break anywhere, though not before a closing mark.
bool isIdeograph(char32_t code) { return code >= 0x2E80 && code < 0xFB00; }
bool startsNoLine(char32_t code) {
  return std::u32string_view(U"、。，．！？）」』】〉》ー").find(code) != std::u32string_view::npos;
}

class Layout {
 public:
  Layout(std::string_view text, const TextStyle& style)
      : style_(style),
        font_(style.font ? *style.font : *Font::standard()),
        letters_(read(text, style.color, style.colorCodes)) {
    // These floors keep the divisions by size and by density from meeting 0.
    style_.size = std::max(1.0f, style.size);
    style_.pixelsPerUnit = std::max(0.01f, style.pixelsPerUnit);
    setSize(style_.size);
    if (style.fit == TextStyle::Fit::shrink && !fits()) shrink();
    cut();
  }

  TextBlock block() const {
    TextBlock block;
    block.size = extent();
    block.fontSize = size_;
    for (const Line& line : lines_) {
      std::string& shown = block.lines.emplace_back();
      for (size_t i = line.begin; i < line.end; ++i) appendCodePoint(shown, letters_[i].code);
    }
    // Fetching glyphs may change the version of the font's texture, and quads made before that
    // would show the wrong places. A second change is accepted; the block then carries an older
    // version than the font.
    do {  // once more when the letters have overrun their texture on the way
      block.atlasVersion = Font::atlasVersion();
      block.quads.clear();
      draw(block.quads);
    } while (block.atlasVersion != Font::atlasVersion() && !std::exchange(overrun_, true));
    return block;
  }

  Vec2 extent() const {
    Vec2 extent{0, 0};
    for (const Line& line : lines_) extent.x = std::max(extent.x, line.width);
    // The last line has no spacing below it: three lines of 20 with a spacing of 4 take 3 * 24 - 4
    // = 68.
    if (!lines_.empty()) extent.y = static_cast<float>(lines_.size()) * lineStep() - spacing().y;
    return extent;
  }

 private:
  struct Line {
    size_t begin, end;
    float width;
    bool endsParagraph;
  };

  // Shrinks along with the letters: 4 at size 20 becomes 2 at size 10.
  Vec2 spacing() const { return style_.spacing * (size_ / style_.size); }
  float lineStep() const { return font_.lineHeight() * size_ + spacing().y; }
  // No width means no limit. The thousandth of the size absorbs rounding errors.
  bool isOver(float width) const { return style_.room.x > 0 && width > style_.room.x + size_ * 1e-3f; }

  // From one letter's pen to the next one's.
  float step(size_t i, bool startsLine) const {
    const char32_t code = letters_[i].code;
    const float kerning = startsLine ? 0 : font_.kerning(letters_[i - 1].code, code);
    return (font_.advance(code) + kerning) * size_ + spacing().x;
  }

  bool canBreakBefore(size_t i) const {
    const char32_t last = letters_[i - 1].code, next = letters_[i].code;
    return last == ' ' || ((isIdeograph(last) || isIdeograph(next)) && !startsNoLine(next));
  }

  void setSize(float size) {
    size_ = size;
    lines_.clear();
    breaksWord_ = false;
    if (letters_.empty()) return;
    // The loop also runs with `begin` at the very end, so a text that ends in a line break gets an
    // empty last line.
    size_t begin = 0;
    while (begin <= letters_.size()) begin = addLine(begin);
  }

  // Returns where the next line begins; beyond the text after the last one.
  size_t addLine(size_t begin) {
    // `pen` counts blanks and `width` stops at the last letter that is none. With letters and
    // blanks 10 wide and room for 35, "ab cd" gets over at c: the first line ends after the blank,
    // with a width of 20, and the next begins at c.
    size_t wordStart = begin;
    float pen = 0, width = 0, widthBeforeWord = 0;
    for (size_t i = begin; i < letters_.size(); ++i) {
      if (letters_[i].code == '\n') return lines_.push_back({begin, i, width, true}), i + 1;
      if (i > begin && canBreakBefore(i)) {
        wordStart = i;
        widthBeforeWord = width;
      }
      pen += step(i, i == begin);
      if (letters_[i].code == ' ') continue;  // blanks at the end of a line take no room
      // The first letter stays however narrow the room is, so each line moves on by at least one.
      if (i > begin && isOver(pen - spacing().x)) {
        const bool inWord = wordStart == begin;
        // Makes `fits` fail, so shrinking prefers a size at which words stay whole.
        breaksWord_ |= inWord;
        const size_t end = inWord ? i : wordStart;
        lines_.push_back({begin, end, inWord ? width : widthBeforeWord, false});
        return end;
      }
      width = pen - spacing().x;
    }
    lines_.push_back({begin, letters_.size(), width, true});
    return letters_.size() + 1;
  }

  size_t linesWithRoom() const {
    size_t count = style_.maxLines > 0 ? static_cast<size_t>(style_.maxLines) : SIZE_MAX;
    // The spacing is added since the last line needs none: room for 68 with steps of 24 and a
    // spacing of 4 gives 72 / 24 = 3 lines.
    if (style_.fit != TextStyle::Fit::none && style_.room.y > 0)
      count = std::min(count, static_cast<size_t>((style_.room.y + spacing().y) / lineStep() + 1e-3f));
    return count;
  }

  bool fits() const { return !breaksWord_ && lines_.size() <= linesWithRoom() && !isOver(extent().x); }

  // To the largest of the sizes one, two, three ... below the one asked for.
  void shrink() {
    // Halves the range of steps down from the size asked for. 0 is known to fail, and the largest
    // step is taken without a test. From size 20 it tries 11 first, then 16 if that fits.
    int fitting = static_cast<int>(style_.size) - 1, failing = 0;
    while (fitting - failing > 1) {
      const int middle = (fitting + failing) / 2;
      setSize(style_.size - static_cast<float>(middle));
      (fits() ? fitting : failing) = middle;
    }
    // Needed because the last size tried may have been one that fails.
    setSize(std::max(1.0f, style_.size - static_cast<float>(fitting)));
  }

  // Leaves out the lines without room. The last one shown then goes on, in the middle of a word if need be.
  void cut() {
    // One line stays even when the room is too low for it.
    const size_t count = std::max<size_t>(1, linesWithRoom());
    if (lines_.size() <= count) return;
    lines_.resize(count);
    Line& last = lines_.back();
    if (last.endsParagraph) return;
    float pen = 0;
    // Measures the line again from its start and adds letters from the lines left out, until the
    // room or the paragraph ends.
    for (size_t i = last.begin; i < letters_.size() && letters_[i].code != '\n'; ++i) {
      pen += step(i, i == last.begin);
      if (isOver(pen - spacing().x)) break;
      last.end = std::max(last.end, i + 1);
      last.width = std::max(last.width, pen - spacing().x);
    }
  }

  void draw(std::vector<Quad>& quads) const {
    using Effect = TextStyle::Effect;
    const Color rim = style_.effectColor;
    // The effect comes first so that the letters lie over it. Its y is turned round: a positive
    // distance moves the shadow down.
    if (style_.effect == Effect::shadow)
      drawLetters(quads, Vec2(style_.effectDistance.x, -style_.effectDistance.y), 0, &rim);
    if (style_.effect == Effect::outline) drawLetters(quads, Vec2(0), style_.effectDistance.x, &rim);
    drawLetters(quads, Vec2(0), 0, nullptr);
  }

  void drawLetters(std::vector<Quad>& quads, Vec2 shift, float outline, const Color* color) const {
    const float density = style_.pixelsPerUnit;
    // With a density of 2, a place of 3.3 becomes 7 / 2 = 3.5.
    const auto onPixel = [=](float place) { return std::round(place * density) / density; };
    // Glyphs exist in whole pixel sizes only: size 10.2 at density 2 takes those of 20 pixels, and
    // `scale` of 0.51 brings them back to size.
    const int pixels = std::max(1, static_cast<int>(std::lround(size_ * density)));
    const float scale = size_ / static_cast<float>(pixels);  // of the letters as drawn in the texture
    float top = 0;
    for (const Line& line : lines_) {
      const float base = onPixel(top - font_.ascent() * size_);
      const float stretch = blankStretch(line);
      float pen = lineStart(line);
      for (size_t i = line.begin; i < line.end; ++i) {
        const Letter& letter = letters_[i];
        const float kerning = i == line.begin ? 0 : font_.kerning(letters_[i - 1].code, letter.code) * size_;
        const Font::Glyph glyph = font_.glyph(letter.code, pixels, outline * density);
        // Glyphs without a picture, such as blanks, get no quad but still move the pen.
        if (glyph.uv.width > 0) {
          const Rect place(onPixel(pen + kerning) + shift.x + glyph.box.x * scale,
                           base + shift.y + glyph.box.y * scale, glyph.box.width * scale,
                           glyph.box.height * scale);
          // An effect has its own colour but fades with its letter.
          const Color paint =
              color ? Color{color->r, color->g, color->b, color->a * letter.color.a} : letter.color;
          quads.push_back(makeQuad(place, glyph.uv, paint));
          if (!color && style_.hasGradient) shade(quads.back(), top, letter.color);
        }
        pen += step(i, i == line.begin) + (letter.code == ' ' ? stretch : 0);
      }
      top -= lineStep();
    }
  }

  float lineStart(const Line& line) const {
    // Without a given room, lines are aligned within the widest one.
    const float free = (style_.room.x > 0 ? style_.room.x : extent().x) - line.width;
    if (style_.align == TextStyle::Align::center) return free / 2;
    return style_.align == TextStyle::Align::right ? free : 0;
  }

  // What a blank of a justified line gets on top of its width.
  float blankStretch(const Line& line) const {
    if (style_.align != TextStyle::Align::justified || line.endsParagraph || style_.room.x <= 0) return 0;
    // Blanks at the end are left out, as `line.width` does not hold them either. A width of 90 in
    // a room of 100 with two blanks inside gives each 5 more.
    size_t end = line.end, blanks = 0;
    while (end > line.begin && letters_[end - 1].code == ' ') --end;
    for (size_t i = line.begin; i < end; ++i) blanks += letters_[i].code == ' ';
    return blanks ? (style_.room.x - line.width) / static_cast<float>(blanks) : 0;
  }

  void shade(Quad& quad, float top, Color color) const {
    for (Corner& corner : quad) {
      // Measured from the top of the line, not of the letter, so the gradient runs evenly through
      // small and tall ones.
      const float down = std::clamp((top - corner.at.y) / (font_.lineHeight() * size_), 0.0f, 1.0f);
      corner.color = packed(mix(style_.gradientTop, style_.gradientBottom, down) * color);
    }
  }

  TextStyle style_;
  Font& font_;
  const std::vector<Letter> letters_;
  float size_ = 0;
  std::vector<Line> lines_;
  bool breaksWord_ = false;
  mutable bool overrun_ = false;
};

}  // namespace

TextBlock layOut(std::string_view text, const TextStyle& style) { return Layout(text, style).block(); }
Vec2 measure(std::string_view text, const TextStyle& style) { return Layout(text, style).extent(); }

std::string withoutColorCodes(std::string_view text) {
  std::string plain;
  // Reads the codes as the layout does, so tabs come out as blanks here, too.
  for (const Letter& letter : read(text, {}, true)) appendCodePoint(plain, letter.code);
  return plain;
}

}  // namespace engine
