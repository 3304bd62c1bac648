/*
 * Decodes, checks, repairs and compares UTF-8 texts. sequenceAt judges the bytes at the front;
 * takeCodePoint turns its verdict into a step forward, on which mapped, trim, codePoints and
 * equalIgnoringCase are built. That step drops at least one byte even from broken input, so their
 * loops come to an end. split and replaceAll search the bytes without decoding, since in
 * well-formed UTF-8 one character's bytes never turn up inside another's.
 */
#include "engine/text/text.h"

#include <cstring>
#include <unicode/coll.h>
#include <unicode/uchar.h>

namespace engine {
namespace {

constexpr char32_t replacement = 0xFFFD;

// Length of the well-formed sequence at the front of `text` and its code point; length 0 if it is broken.
struct Sequence {
  size_t length;
  char32_t codePoint;
};

inline Sequence sequenceAt(std::string_view text) {
  // Bytes past the end read as 0, which is no continuation byte, so a sequence cut off by the end
  // counts as broken.
  auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
  auto follows = [&](size_t i) { return (byte(i) & 0xC0) == 0x80; };
  unsigned first = byte(0);
  if (first < 0x80) return {1, first};
  // 0xC0 and 0xC1 are left out because they could only spell values below 0x80 in two bytes. C3 A9
  // gives 3 << 6 | 0x29 = 0xE9.
  if (first >= 0xC2 && first < 0xE0 && follows(1)) return {2, (first & 0x1F) << 6 | (byte(1) & 0x3F)};
  if (first >= 0xE0 && first < 0xF0 && follows(1) && follows(2)) {
    char32_t value = (first & 0x0F) << 12 | (byte(1) & 0x3F) << 6 | (byte(2) & 0x3F);
    // Refuses values that fit in two bytes and the surrogates, which UTF-8 does not allow.
    if (value >= 0x800 && (value < 0xD800 || value > 0xDFFF)) return {3, value};
  }
  if (first >= 0xF0 && first < 0xF5 && follows(1) && follows(2) && follows(3)) {
    char32_t value = (first & 0x07) << 18 | (byte(1) & 0x3F) << 12 | (byte(2) & 0x3F) << 6 | (byte(3) & 0x3F);
    if (value >= 0x10000 && value <= 0x10FFFF) return {4, value};
  }
  return {0, replacement};
}

// The reserved size is only a guess: a mapped letter may need more bytes, and a broken byte grows
// from one to three.
template <class Map>
std::string mapped(std::string_view text, Map map) {
  std::string result;
  result.reserve(text.size());
  while (!text.empty()) appendCodePoint(result, map(takeCodePoint(text)));
  return result;
}

const icu::Collator& collator() {
  // Made on the first call and kept; if that throws, the next call tries again.
  static const std::unique_ptr<icu::Collator> shared = [] {
    // A machine without a language has the POSIX locale, whose order is that of the bytes.
    icu::Locale locale = icu::Locale::getDefault();
    if (locale.getVariant() == std::string_view("POSIX")) locale = icu::Locale::getRoot();
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::Collator> made(icu::Collator::createInstance(locale, status));
    if (U_FAILURE(status)) throw std::runtime_error(std::string("no text order: ") + u_errorName(status));
    return made;
  }();
  return *shared;
}

}  // namespace

// Told eight bytes at a time; the last eight may overlap those before them.
static bool isAscii(std::string_view text) {
  uint64_t seen = 0, eight;
  const size_t step = sizeof eight;
  if (text.size() < step) {
    for (char byte : text) seen |= static_cast<unsigned char>(byte);
  } else {
    // Stops before the last full step, which is read from the end instead: 12 bytes are read as 0
    // to 7 and then 4 to 11.
    for (size_t i = 0; i + step < text.size(); i += step) {
      std::memcpy(&eight, text.data() + i, step);
      seen |= eight;
    }
    std::memcpy(&eight, text.data() + text.size() - step, step);
    seen |= eight;
  }
  // A byte outside ASCII has its top bit set, and the ORs above have kept it.
  return (seen & 0x8080808080808080u) == 0;
}

bool isUtf8(std::string_view text) {
  if (isAscii(text)) return true;
  while (!text.empty()) {
    const size_t length = sequenceAt(text).length;
    if (length == 0) return false;
    text.remove_prefix(length);
  }
  return true;
}

std::string repairUtf8(std::string_view text) {
  // The mark is itself well-formed, so it has to go before the check, which would otherwise let it
  // through.
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (isUtf8(text)) return std::string(text);
  return mapped(text, [](char32_t codePoint) { return codePoint; });
}

char32_t takeCodePoint(std::string_view& rest) {
  auto [length, codePoint] = sequenceAt(rest);
  // A broken sequence costs one byte, so E2 82 at the end of a text reads as two U+FFFD.
  rest.remove_prefix(std::max<size_t>(length, 1));
  return codePoint;
}

void appendCodePoint(std::string& text, char32_t value) {
  if (value < 0x80) {
    text += static_cast<char>(value);
    return;
  }
  // Surrogates and values beyond Unicode have no UTF-8 form; without this the result would be
  // broken.
  if (value > 0x10FFFF || (value >= 0xD800 && value <= 0xDFFF)) value = replacement;
  if (value < 0x800) {
    text += static_cast<char>(0xC0 | value >> 6);
  } else {
    if (value < 0x10000) {
      text += static_cast<char>(0xE0 | value >> 12);
    } else {
      text += static_cast<char>(0xF0 | value >> 18);
      text += static_cast<char>(0x80 | (value >> 12 & 0x3F));
    }
    // For U+20AC the lead byte is E2, this one 82 and the last AC.
    text += static_cast<char>(0x80 | (value >> 6 & 0x3F));
  }
  text += static_cast<char>(0x80 | (value & 0x3F));
}

size_t codePoints(std::string_view text) {
  size_t count = 0;
  for (; !text.empty(); ++count) takeCodePoint(text);
  return count;
}

bool isWhiteSpace(char32_t codePoint) { return u_isUWhiteSpace(static_cast<UChar32>(codePoint)); }

std::string_view trim(std::string_view text) {
  // Takes its view by value, so testing a letter does not move the caller's.
  auto isBlank = [](std::string_view rest) { return isWhiteSpace(takeCodePoint(rest)); };
  while (!text.empty() && isBlank(text)) takeCodePoint(text);
  while (!text.empty()) {
    // Goes back over continuation bytes to the lead byte, so that U+3000, E3 80 80, is tested as a
    // whole.
    size_t start = text.size() - 1;
    while (start > 0 && (text[start] & 0xC0) == 0x80) --start;
    if (!isBlank(text.substr(start))) break;
    text.remove_suffix(text.size() - start);
  }
  return text;
}

std::vector<std::string> split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  // "a,,b" gives "a", "" and "b"; an empty text gives one empty piece.
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    pieces.emplace_back(text.substr(0, end));
  pieces.emplace_back(text);
  return pieces;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with) {
  std::string result;
  // An empty `what` would be found at 0 for ever, so the text is then returned unchanged.
  if (!what.empty()) {
    // The search goes on behind each match and never looks into `with`: "aaa" with "aa" replaced
    // by "b" becomes "ba".
    for (size_t found; (found = text.find(what)) != text.npos; text.remove_prefix(found + what.size())) {
      result += text.substr(0, found);
      result += with;
    }
  }
  result += text;
  return result;
}

std::string toLower(std::string_view text) {
  return mapped(text, [](char32_t codePoint) { return u_tolower(static_cast<UChar32>(codePoint)); });
}

// One code point becomes exactly one, so "ß" stays as it is and does not become "SS".
std::string toUpper(std::string_view text) {
  return mapped(text, [](char32_t codePoint) { return u_toupper(static_cast<UChar32>(codePoint)); });
}

bool equalIgnoringCase(std::string_view a, std::string_view b) {
  auto folded = [](std::string_view& rest) {
    return u_foldCase(static_cast<UChar32>(takeCodePoint(rest)), U_FOLD_CASE_DEFAULT);
  };
  while (!a.empty() && !b.empty())
    if (folded(a) != folded(b)) return false;
  // The loop ends with the shorter text; what is left of the longer one makes them differ.
  return a.empty() && b.empty();
}

int compareForReaders(std::string_view a, std::string_view b) {
  UErrorCode status = U_ZERO_ERROR;
  return collator().compareUTF8(icu::StringPiece(a.data(), static_cast<int32_t>(a.size())),
                                icu::StringPiece(b.data(), static_cast<int32_t>(b.size())), status);
}

}  // namespace engine
