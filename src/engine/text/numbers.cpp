/*
 * Writes numbers by .NET-like patterns and reads them back, without regard to the device's
 * language. Integers and reals become a `Decimal`, a string of digits with a scale, so that
 * rounding and shifting work on decimal digits and not on binary fractions. `standardOf` then
 * decides between a letter with a count, which `decimalText` serves, and a picture, which
 * `pictureText` splits into sections, measures and fills. The forms D and X exist for integers
 * only and are handled before any Decimal is made.
 */
#include "engine/text/numbers.h"

#include "engine/text/format.h"
#include "engine/text/text.h"

#include <charconv>

namespace engine {
namespace {

// A number as decimal digits: 0.d1d2d3... × 10^scale, without zeros at either end. Zero has no digits.
struct Decimal {
  // 1234.5 is "12345" with scale 4, and 0.05 is "5" with scale -1.
  std::string digits;
  int scale = 0;
  bool isNegative = false;

  bool isZero() const { return digits.empty(); }

  // The digit at 10^place; places beyond the known digits hold 0.
  char at(int place) const {
    // For 1234.5, place 3 gives index 4 - 1 - 3 = 0, the "1", and place -1 gives index 4, the "5".
    int index = scale - 1 - place;
    return index >= 0 && index < static_cast<int>(digits.size()) ? digits[index] : '0';
  }

  // Rounds to `decimals` places after the point, halves away from zero.
  void round(int decimals) { keep(scale + decimals); }

  // Keeps the first `count` digits, which may be none or fewer. At 0 the first digit still
  // decides: 0.5 rounded to whole numbers becomes 1. Below 0 the number is too small to round up,
  // and 0.05 becomes zero.
  void keep(int count) {
    if (count < static_cast<int>(digits.size())) {
      bool isUp = count >= 0 && digits[count] >= '5';
      digits.resize(std::max(count, 0));
      if (isUp) increment(count);
    }
    // Restores the rule that no zero stands at the end, and that zero has scale 0.
    digits.erase(digits.find_last_not_of('0') + 1);
    if (digits.empty()) scale = 0;
  }

 private:
  // Nines that overflow would become zeros at the end, so they are simply dropped.
  void increment(int count) {
    while (!digits.empty() && digits.back() == '9') digits.pop_back();
    if (!digits.empty()) {
      ++digits.back();
      return;
    }
    // Only nines were left, so the number gains a place: 9.97 kept to two digits is "99", then "1"
    // with scale 2, which is 10.
    digits = "1";
    if (count >= 0) ++scale;
  }
};

Decimal decimalOf(uint64_t magnitude, bool isNegative) {
  Decimal decimal;
  if (magnitude == 0) return decimal;
  decimal.digits = std::to_string(magnitude);
  decimal.scale = static_cast<int>(decimal.digits.size());
  decimal.isNegative = isNegative;
  // Nothing is rounded here, only zeros at the end go: 1200 becomes "12" with scale 4.
  decimal.keep(decimal.scale);
  return decimal;
}

// A real number is first cut to the digits that its type is shown with; only then is anything rounded
// further.
Decimal decimalOf(double value, int precision) {
  // The last byte stays free for the NUL that `atoi` needs below. NaN and infinity have no
  // exponent to find, so `realText` keeps them away.
  char text[64];
  char* end = std::to_chars(text, text + sizeof text - 1, std::abs(value), std::chars_format::scientific,
                            precision - 1)
                  .ptr;
  *end = '\0';
  char* exponent = std::find(text, end, 'e');
  Decimal decimal;
  decimal.digits = std::string(text, exponent);
  std::erase(decimal.digits, '.');
  // Scientific form has one digit before the point, a Decimal none, hence the 1: 1.2345e+03 has
  // scale 4.
  decimal.scale = std::atoi(exponent + 1) + 1;
  decimal.isNegative = value < 0;
  decimal.keep(precision);
  return decimal;
}

std::string grouped(std::string whole) {
  // Goes from right to left, so that a comma put in does not move the places still to come.
  // 1234567 gets one at 4, then at 1. The text must not carry a sign yet.
  for (int at = static_cast<int>(whole.size()) - 3; at > 0; at -= 3) whole.insert(at, ",");
  return whole;
}

std::string wholePart(const Decimal& number, int atLeast) {
  std::string text;
  // `atLeast` gives 0.5 its "0" before the point, and `at` supplies the zeros that 1200 does not
  // store.
  for (int place = std::max(number.scale, atLeast) - 1; place >= 0; --place) text += number.at(place);
  return text;
}

std::string fixedText(Decimal number, int decimals, bool isGrouped) {
  // Rounding comes first because it can add a whole place: 9.995 with two decimals is "10.00".
  number.round(decimals);
  std::string text = wholePart(number, 1);
  if (isGrouped) text = grouped(text);
  if (decimals > 0) text += '.';
  for (int i = 1; i <= decimals; ++i) text += number.at(-i);
  // A negative number that rounds to zero loses its sign: -0.004 with two decimals is "0.00".
  return (number.isNegative && !number.isZero() ? "-" : "") + text;
}

// The shortest of plain and scientific form, as numbers are shown by default.
std::string generalText(Decimal number, int precision) {
  number.keep(precision);
  if (number.isZero()) return "0";
  std::string sign = number.isNegative ? "-" : "";
  int exponent = number.scale - 1;
  // Plain form serves from 0.0001 up to as many whole places as the precision has digits. 0.00001
  // becomes "1E-05", and 123456 with three digits "1.23E+05". The decimals passed on are those the
  // number has, so nothing more is rounded.
  if (exponent > -5 && exponent < precision)
    return fixedText(number, std::max(0, static_cast<int>(number.digits.size()) - number.scale), false);
  std::string text = number.digits.substr(0, 1);
  if (number.digits.size() > 1) text += "." + number.digits.substr(1);
  std::string power = std::to_string(std::abs(exponent));
  return sign + text + (exponent < 0 ? "E-" : "E+") + (power.size() < 2 ? "0" : "") + power;
}

// One of the up to three sections of a picture, split into the characters that it holds.
struct Picture {
  struct Mark {
    char character;
    bool isLiteral;
  };
  std::vector<Mark> marks;
  int wholePlaces = 0, decimals = 0;      // digit places before and after the point
  int leastWhole = 0, leastDecimals = 0;  // of which zeros are always written
  bool isGrouped = false;
  int shift = 0;  // powers of ten by which the number is multiplied first
};

std::vector<std::vector<Picture::Mark>> sectionsOf(std::string_view pattern) {
  // There is at least one section, even for an empty pattern, so `back` has something to return.
  std::vector<std::vector<Picture::Mark>> sections(1);
  char quote = 0;
  for (size_t i = 0; i < pattern.size(); ++i) {
    char c = pattern[i];
    // Within quotes nothing but the same quote has a meaning, so semicolons and backslashes are
    // plain characters there.
    if (quote) {
      if (c == quote)
        quote = 0;
      else
        sections.back().push_back({c, true});
    } else if (c == '\'' || c == '"') {
      quote = c;
    } else if (c == '\\' && i + 1 < pattern.size()) {
      sections.back().push_back({pattern[++i], true});
    } else if (c == ';') {
      sections.emplace_back();
    } else {
      // Letters are literals too: a picture has no scientific form.
      sections.back().push_back({c, std::string_view("0#.,%").find(c) == std::string_view::npos});
    }
  }
  return sections;
}

Picture pictureOf(std::vector<Picture::Mark> marks) {
  Picture picture;
  bool isAfterPoint = false;
  int firstZero = -1, lastZero = 0, commas = 0;
  for (auto [c, isLiteral] : marks) {
    if (isLiteral) continue;
    if (c == '0' || c == '#') {
      if (isAfterPoint) {
        ++picture.decimals;
        if (c == '0') lastZero = picture.decimals;
      } else {
        // A comma groups only if another digit place follows before the point. Those still counted
        // at the end scale the number: "#,##0," groups by its first comma, divides by its second
        // and writes 1234567 as "1,235".
        if (commas > 0) picture.isGrouped = true;
        commas = 0;
        if (c == '0' && firstZero < 0) firstZero = picture.wholePlaces;
        ++picture.wholePlaces;
      }
    } else if (c == '.') {
      isAfterPoint = true;
    } else if (c == ',') {
      if (!isAfterPoint && picture.wholePlaces > 0) ++commas;
    } else {
      picture.shift += 2;
    }
  }
  picture.shift -= 3 * commas;  // commas right before the point each divide by a thousand
  // Places from the first zero on are always written: "#0##" has four places, of which at least
  // three appear.
  picture.leastWhole = firstZero < 0 ? 0 : picture.wholePlaces - firstZero;
  picture.leastDecimals = lastZero;
  picture.marks = std::move(marks);
  return picture;
}

// Writes the digits into the places of the picture; digits that have no place go before the first one.
std::string fill(const Picture& picture, const Decimal& number) {
  std::string text;
  // Starts above the picture if the number is longer, and the first mark then writes the surplus
  // as well: 12345 by "00-00" gives "123-45".
  int place = std::max(picture.wholePlaces, number.scale);
  int placesLeft = picture.wholePlaces;
  int decimal = 0;
  // After rounding, the decimals still stored are the ones worth showing; zeros in the picture can
  // ask for more. By "0.0#", 1.5 stays "1.5" and 1 becomes "1.0".
  int knownDecimals = std::max(static_cast<int>(number.digits.size()) - number.scale, picture.leastDecimals);
  bool isPointWritten = false;
  auto whole = [&](int until) {
    for (; place > until; --place) {
      // A place above both the number and the zeros of the picture belongs to a "#" and writes
      // nothing.
      if (place > std::max(number.scale, picture.leastWhole)) continue;
      text += number.at(place - 1);
      // Places are counted from 1 at the units, so a comma follows places 4, 7, 10 and so on.
      if (picture.isGrouped && place > 1 && place % 3 == 1) text += ',';
    }
  };
  for (auto [c, isLiteral] : picture.marks) {
    if (isLiteral || c == '%') {
      text += c;
    } else if (c == '.') {
      // Needed for a picture without whole places, where no mark has written the digits before the
      // point: 12.5 by ".00" gives "12.50".
      whole(0);
      // No decimals, no point: 3 by "#.##" is "3".
      if (!isPointWritten && knownDecimals > 0) text += '.';
      isPointWritten = true;
    } else if (c != ',' && !isPointWritten) {
      whole(--placesLeft);
    } else if (c != ',' && ++decimal <= knownDecimals) {
      text += number.at(-decimal);
    }
  }
  return text;
}

std::string pictureText(Decimal number, std::string_view pattern) {
  auto sections = sectionsOf(pattern);
  auto prepare = [&](size_t section) {
    Picture picture = pictureOf(sections[section]);
    Decimal shifted = number;
    // Zero must keep scale 0, or places that it does not have would be written.
    if (!shifted.isZero()) shifted.scale += picture.shift;
    shifted.round(picture.decimals);
    return std::pair(std::move(picture), std::move(shifted));
  };
  // An empty second section counts as a missing one.
  size_t section = number.isNegative && sections.size() > 1 && !sections[1].empty() ? 1 : 0;
  auto [picture, rounded] = prepare(section);
  // Whether a number is zero shows only after rounding by its section. It then takes the third
  // section, or else the first, and is rounded anew from the full number: -0.3 by "0;(0)" gives
  // "0", not "(0)".
  if (rounded.isZero() && section != 2) {
    section = sections.size() > 2 && !sections[2].empty() ? 2 : 0;
    std::tie(picture, rounded) = prepare(section);
  }
  // The second section brings its own sign: -5 is "(5)" by "0;(0)" but "-5" by "0".
  bool isSigned = number.isNegative && section == 0 && !rounded.isZero();
  return (isSigned ? "-" : "") + fill(picture, rounded);
}

// A letter and its count of digits: "D4", "N0", "X". Anything else is a picture.
struct Standard {
  char letter;
  int count;  // -1 if none is given
};

std::optional<Standard> standardOf(std::string_view pattern) {
  if (pattern.empty()) return Standard{'G', -1};
  char letter = pattern.front();
  // At most two digits can follow the letter; a longer pattern is a picture. Setting the bit 0x20
  // turns capitals into small letters for the comparison.
  if (pattern.size() > 3 || !((letter | 0x20) >= 'a' && (letter | 0x20) <= 'z')) return {};
  int count = -1;
  auto [end, error] = std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), count);
  // The rest must be digits to its end. A letter alone has nothing to read, and `count` stays -1.
  if (end != pattern.data() + pattern.size() || count < -1) return {};
  return Standard{letter, count};
}

std::string decimalText(const Decimal& number, std::string_view pattern, int precision) {
  auto standard = standardOf(pattern);
  if (!standard) return pictureText(number, pattern);
  int decimals = standard->count < 0 ? 2 : standard->count;
  switch (standard->letter) {
    case 'G':
    case 'g':
      // A count of 0 means the same as none here: the precision of the type.
      return generalText(number, standard->count > 0 ? standard->count : precision);
    case 'F':
    case 'f':
      return fixedText(number, decimals, false);
    case 'N':
    case 'n':
      return fixedText(number, decimals, true);
    case 'P':
    case 'p': {
      Decimal percent = number;
      // Moving the scale by two multiplies by 100 without any error of its own: 0.256 by "P0" is
      // "26 %".
      if (!percent.isZero()) percent.scale += 2;
      return fixedText(percent, decimals, true) + " %";
    }
    default:
      throw FormatError("a number has no form \"" + std::string(pattern) + "\"");
  }
}

template <class T>
std::string integerText(T value, std::string_view pattern) {
  auto standard = standardOf(pattern);
  // Negated as an unsigned number, because the lowest value of a signed type has no positive
  // counterpart in it.
  uint64_t magnitude = value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
  size_t width = standard && standard->count > 0 ? standard->count : 0;
  auto zeros = [&](const std::string& digits) {
    return std::string(width - std::min(width, digits.size()), '0');
  };
  if (standard && (standard->letter == 'D' || standard->letter == 'd')) {
    std::string digits = std::to_string(magnitude);
    // The sign does not count towards the width: -5 by "D3" is "-005".
    return (value < 0 ? "-" : "") + zeros(digits) + digits;
  }
  if (standard && (standard->letter == 'X' || standard->letter == 'x')) {
    char text[16];
    // The unsigned type of the same size keeps a negative number to its own bits: -1 as int32_t is
    // "FFFFFFFF". 16 characters hold the longest, of 64 bits.
    auto end = std::to_chars(text, text + sizeof text, static_cast<std::make_unsigned_t<T>>(value), 16).ptr;
    std::string digits(text, end);
    if (standard->letter == 'X') digits = toUpper(digits);
    return zeros(digits) + digits;
  }
  // No 64-bit integer has more than 20 digits, so the default form neither rounds it nor turns it
  // into scientific form.
  return decimalText(decimalOf(magnitude, value < 0), pattern, 20);
}

std::string realText(double value, std::string_view pattern, int precision) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  return decimalText(decimalOf(value, precision), pattern, precision);
}

}  // namespace

std::string toText(bool value) { return value ? "True" : "False"; }
std::string toText(int32_t value) { return std::to_string(value); }
std::string toText(uint32_t value) { return std::to_string(value); }
std::string toText(int64_t value) { return std::to_string(value); }
std::string toText(uint64_t value) { return std::to_string(value); }
// Seven digits hide what a float adds when it is widened: 0.1f is shown as "0.1". The 15 for a
// double do the same for 0.1 + 0.2, shown as "0.3".
std::string toText(float value) { return realText(value, {}, 7); }
std::string toText(double value) { return realText(value, {}, 15); }

std::string toText(int32_t value, std::string_view pattern) { return integerText(value, pattern); }
std::string toText(uint32_t value, std::string_view pattern) { return integerText(value, pattern); }
std::string toText(int64_t value, std::string_view pattern) { return integerText(value, pattern); }
std::string toText(uint64_t value, std::string_view pattern) { return integerText(value, pattern); }
std::string toText(float value, std::string_view pattern) { return realText(value, pattern, 7); }
std::string toText(double value, std::string_view pattern) { return realText(value, pattern, 15); }

template <class T>
std::optional<T> toNumber(std::string_view text) {
  text = trim(text);
  // Declared out here because `text` may point into it until the end.
  std::string plain;
  if constexpr (std::is_floating_point_v<T>) {
    if (text.find(',') != text.npos) {
      // Groups stand before the point only.
      size_t point = std::min(text.find('.'), text.size());
      // Commas behind the point stay and make the reading fail below. Integers get no such
      // treatment, so "1,000" is no integer.
      plain = replaceAll(text.substr(0, point), ",", "") + std::string(text.substr(point));
      text = plain;
    }
  }
  if (text.starts_with('+')) {
    text.remove_prefix(1);
    // `from_chars` knows no plus sign, so it was removed; without this test "+-5" would then pass
    // as -5.
    if (text.starts_with('-')) return {};
  }
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole text must be used up, and a value beyond the type is an error too: "300" as int8_t
  // gives nothing.
  if (error != std::errc() || end != text.data() + text.size()) return {};
  if constexpr (std::is_floating_point_v<T>)
    if (!std::isfinite(value)) return {};
  return value;
}

// The template's body is visible in this file only, so a further type needs a line here.
template std::optional<int8_t> toNumber(std::string_view);
template std::optional<uint8_t> toNumber(std::string_view);
template std::optional<int16_t> toNumber(std::string_view);
template std::optional<uint16_t> toNumber(std::string_view);
template std::optional<int32_t> toNumber(std::string_view);
template std::optional<uint32_t> toNumber(std::string_view);
template std::optional<int64_t> toNumber(std::string_view);
template std::optional<uint64_t> toNumber(std::string_view);
template std::optional<float> toNumber(std::string_view);
template std::optional<double> toNumber(std::string_view);

}  // namespace engine
