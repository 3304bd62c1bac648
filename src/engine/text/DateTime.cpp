/*
 * Converts between the tick count that a DateTime holds and the fields of a calendar, and between
 * both and text. Writing goes from `toText` through `field`, once for each run of one letter.
 * Reading goes from `parse` through a `Scanner`, which `readDate`, `readTime` and `readOffset`
 * consume in that order while they fill a `Parts`. `parse` then joins the parts and lets
 * `fromOffset` bring a time with an offset to the device's zone. Text that does not fit gives
 * nothing, while numbers out of range make the constructors throw.
 */
#include "engine/text/DateTime.h"

#include "engine/text/deviceTime.h"
#include "engine/text/text.h"

#include <cstdio>
#include <stdexcept>

namespace engine {
namespace {

constexpr const char* monthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                      "July",    "August",   "September", "October", "November", "December"};
constexpr const char* dayNames[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                    "Thursday", "Friday", "Saturday"};

// Days since 0001-01-01. Years are counted from March, so that a leap day ends them.
int64_t daysBefore(int year, int month, int day) {
  if (month <= 2) --year;
  int64_t century = year / 100;
  // March is 0 and February 11. (153 * m + 2) / 5 is then the number of days before month m: 0,
  // 31, 61, 92 and so on.
  int64_t monthFromMarch = (month + 9) % 12;
  // The 307 makes 0001-01-01 day 0: it counts as year 0, month 10, so the sum is 306 + 1 - 307.
  return 365 * int64_t{year} + year / 4 - century + century / 4 + (153 * monthFromMarch + 2) / 5 + day - 307;
}

std::string padded(int64_t number, size_t width) {
  std::string digits = std::to_string(number);
  return digits.size() < width ? std::string(width - digits.size(), '0') + digits : digits;
}

std::string offsetText(TimeSpan offset) {
  // The sign is written apart, because both parts of a negative offset would carry one: -210
  // minutes become "-03:30".
  auto minutes = std::abs(offset.ticks() / TimeSpan::ticksPerSecond / 60);
  return (offset < TimeSpan() ? "-" : "+") + padded(minutes / 60, 2) + ":" + padded(minutes % 60, 2);
}

std::string name(const char* full, size_t width) {
  return std::string(full).substr(0, width > 3 ? std::string::npos : 3);
}

// One run of the same letter, such as "yyyy"; nothing if the letter stands for itself.
std::optional<std::string> field(const DateTime& time, char letter, size_t width) {
  int hour = time.hour();
  switch (letter) {
    case 'y':
      // Up to two letters give the year within its century, 2024 as "24"; more give the whole
      // year, filled up with zeros.
      return width <= 2 ? padded(time.year() % 100, width) : padded(time.year(), width);
    case 'M':
      return width <= 2 ? padded(time.month(), width) : name(monthNames[time.month() - 1], width);
    case 'd':
      return width <= 2 ? padded(time.day(), width) : name(dayNames[time.dayOfWeek()], width);
    case 'H':
      return padded(hour, std::min<size_t>(width, 2));
    case 'h':
      // Hours run 12, 1, 2 to 11: 0 gives 11 % 12 + 1 = 12, and 13 gives 24 % 12 + 1 = 1.
      return padded((hour + 11) % 12 + 1, std::min<size_t>(width, 2));
    case 'm':
      return padded(time.minute(), std::min<size_t>(width, 2));
    case 's':
      return padded(time.second(), std::min<size_t>(width, 2));
    case 't':
      return std::string(hour < 12 ? "AM" : "PM").substr(0, width);
    case 'z':
      // "z" and "zz" keep the sign and the hours only, "+05" of "+05:30".
      return offsetText(offsetFromUtc(time)).substr(0, width > 2 ? std::string::npos : 3);
    case 'f':
    case 'F': {
      // The ticks within the second are seven digits. They are cut, not rounded, so that a time
      // never shows a second it has not reached.
      std::string digits = padded(time.ticks() % TimeSpan::ticksPerSecond, 7).substr(0, width);
      // If only zeros are left, nothing is found, npos + 1 wraps to 0 and the whole text goes.
      if (letter == 'F') digits.erase(digits.find_last_not_of('0') + 1);
      return digits;
    }
    default:
      return {};
  }
}

// Reads a text from the front.
class Scanner {
 public:
  explicit Scanner(std::string_view text) : rest_(trim(text)) {}

  bool atEnd() const { return rest_.empty(); }
  // The NUL at the end matches no digit and no separator, so callers can peek without asking
  // `atEnd` first.
  char peek() const { return rest_.empty() ? '\0' : rest_.front(); }
  bool take(char wanted) {
    if (peek() != wanted) return false;
    rest_.remove_prefix(1);
    return true;
  }
  bool take(std::string_view wanted) {
    if (!equalIgnoringCase(rest_.substr(0, wanted.size()), wanted)) return false;
    rest_.remove_prefix(wanted.size());
    return true;
  }
  void skipBlanks() {
    while (take(' ')) continue;
  }
  // Up to `limit` digits; their count is kept in `length`.
  std::optional<int> number(size_t limit) {
    // The limits that callers give, at most 7 digits, keep the value far below what an int holds.
    int value = 0;
    for (length = 0; length < limit && peek() >= '0' && peek() <= '9'; ++length) {
      value = value * 10 + (peek() - '0');
      rest_.remove_prefix(1);
    }
    return length ? std::optional(value) : std::nullopt;
  }
  std::string_view rest() const { return rest_; }
  size_t length = 0;

 private:
  std::string_view rest_;
};

// What a text may say; anything it leaves out is today, or 0.
struct Parts {
  std::optional<DateTime> date;
  int64_t ticks = 0;  // of the day
  std::optional<TimeSpan> offset;
};

bool readDate(Scanner& text, Parts& parts) {
  int numbers[3];
  size_t firstLength = 0;
  char separator = 0;
  for (int i = 0; i < 3; ++i) {
    auto number = text.number(4);
    if (!number) return false;
    numbers[i] = *number;
    if (i == 0) firstLength = text.length;
    // The separator after the first number must come again after the second: "2024-03/05" is
    // refused.
    if (i == 0) separator = text.peek();
    if (i < 2 && !((separator == '/' || separator == '-' || separator == '.') && text.take(separator)))
      return false;
  }
  auto [year, month, day] = numbers;
  // A first number of one or two digits is a month, so "3/5/24" is March 5, 2024. `text.length`
  // still belongs to the last number here; two-digit years below 30 fall into the 2000s, the
  // others into the 1900s.
  if (firstLength <= 2) {
    std::tie(month, day, year) = std::tuple(numbers[0], numbers[1], numbers[2]);
    if (text.length <= 2) year += year < 30 ? 2000 : 1900;
  }
  // The day is checked last, since `daysInMonth` needs a valid month. The year needs no upper
  // bound: four digits end at 9999.
  if (year < 1 || month < 1 || month > 12 || day < 1 || day > daysInMonth(year, month)) return false;
  parts.date = DateTime(year, month, day);
  return true;
}

bool readTime(Scanner& text, Parts& parts) {
  auto hour = text.number(2);
  if (!hour || !text.take(':')) return false;
  auto minute = text.number(2);
  int second = 0;
  int64_t fraction = 0;
  if (text.take(':')) {
    // A colon without digits after it becomes 60, which the range check below refuses.
    second = text.number(2).value_or(60);
    if (text.take('.')) {
      fraction = text.number(7).value_or(0);
      // Scales the digits to ticks: ".5" reads 5 with length 1 and becomes 5,000,000. Digits
      // beyond the seventh are read and dropped.
      for (size_t i = text.length; i < 7; ++i) fraction *= 10;
      while (text.number(1)) continue;
    }
  }
  text.skipBlanks();
  bool isMorning = text.take("AM"), isEvening = !isMorning && text.take("PM");
  if (isMorning || isEvening) {
    if (*hour < 1 || *hour > 12) return false;
    // 12 AM becomes 0 and 12 PM stays 12, since 12 % 12 is 0 before the half day is added.
    hour = *hour % 12 + (isEvening ? 12 : 0);
  }
  if (*hour > 23 || minute.value_or(60) > 59 || second > 59) return false;
  parts.ticks = TimeSpan(*hour, *minute, second).ticks() + fraction;
  return true;
}

bool readOffset(Scanner& text, Parts& parts) {
  if (text.take('Z')) {
    parts.offset = TimeSpan();
    return true;
  }
  bool isWest = text.take('-');
  if (!isWest && !text.take('+')) return false;
  auto hours = text.number(2);
  // The colon and the minutes may be missing: "+05:30", "+0530" and "+05" are all read.
  text.take(':');
  int minutes = text.number(2).value_or(0);
  if (!hours || *hours > 14 || minutes > 59) return false;
  TimeSpan east(*hours, minutes, 0);
  parts.offset = isWest ? -east : east;
  return true;
}

// The local reading of a time given with its offset. Where UTC would leave the calendar, as for the earliest
// time written in the east, only the two offsets are set against each other.
DateTime fromOffset(DateTime time, TimeSpan offset) {
  // Checked on bare ticks, because the constructor of DateTime throws outside the calendar.
  auto isInside = [](int64_t ticks) { return ticks >= 0 && ticks <= DateTime::max().ticks(); };
  int64_t utc = time.ticks() - offset.ticks();
  if (isInside(utc)) return toLocal(DateTime(utc));
  int64_t local = utc + offsetFromUtc(time).ticks();
  return isInside(local) ? DateTime(local) : time;
}

// A colon at the second or third character at the latest means that the text begins with an hour.
// Without a colon `find` gives npos, the largest value, so the text is read as a date.
bool isClock(std::string_view text) { return text.find(':') <= 2; }

}  // namespace

TimeSpan TimeSpan::fromSeconds(double seconds) {
  double milliseconds = std::round(seconds * 1000);
  // Written as a negation so that NaN, which compares false, throws too. The limit leaves room for
  // the factor 10,000 below: 9.2e18 ticks still fit into 64 bits.
  if (!(std::abs(milliseconds) < 9.2e14)) throw std::out_of_range("a time span is too long");
  return TimeSpan(static_cast<int64_t>(milliseconds) * (ticksPerSecond / 1000));
}

DateTime::DateTime(int64_t ticks) : ticks_(ticks) {
  if (ticks < 0 || ticks > max().ticks_) throw std::out_of_range("a time outside the years 1 to 9999");
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond) {
  if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > daysInMonth(year, month) ||
      hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59 || millisecond < 0 ||
      millisecond > 999)
    throw std::out_of_range("no such date and time");
  ticks_ = daysBefore(year, month, day) * ticksPerDay + TimeSpan(hour, minute, second).ticks() +
           int64_t{millisecond} * (TimeSpan::ticksPerSecond / 1000);
}

DateTime DateTime::max() {
  DateTime latest;
  // The last tick before the year 10000. It is set directly, since the constructor that takes
  // ticks calls `max` itself.
  latest.ticks_ = 3'155'378'975'999'999'999;
  return latest;
}

DateTime DateTime::fromUnixSeconds(int64_t seconds) {
  constexpr int64_t limit = 400'000'000'000;  // far outside, yet safe to multiply
  // A clamped value still lies outside the calendar, so the constructor throws instead of the
  // product overflowing.
  return DateTime(unixEpochTicks + std::clamp(seconds, -limit, limit) * TimeSpan::ticksPerSecond);
}

int64_t DateTime::toUnixSeconds() const {
  // Both sides are divided before the subtraction, so that times before 1970 round down as well:
  // half a second before it gives -1, where dividing the difference would give 0.
  return ticks_ / TimeSpan::ticksPerSecond - unixEpochTicks / TimeSpan::ticksPerSecond;
}

DateTime::Date DateTime::date_() const {
  // In cycles of 400 years that begin on March 1.
  int64_t days = dayNumber() + 306;
  // 400 years have 146,097 days. The 306 added above are the days from March 1 of the year 0 to
  // 0001-01-01.
  int64_t cycle = days / 146097, inCycle = days % 146097;
  // Takes out the leap days passed so far, so that dividing by 365 cannot run ahead on the last
  // day of a leap year.
  int64_t year = (inCycle - inCycle / 1460 + inCycle / 36524 - inCycle / 146096) / 365;
  int64_t inYear = inCycle - (365 * year + year / 4 - year / 100);
  // The inverse of the month formula in `daysBefore`: day 30 gives 152 / 153 = 0, still March, and
  // day 31 gives 157 / 153 = 1, April.
  int64_t fromMarch = (5 * inYear + 2) / 153;
  int month = static_cast<int>(fromMarch < 10 ? fromMarch + 3 : fromMarch - 9);
  // January and February end a year that began in March, so they belong to the next calendar year.
  // Day number 0 gives year 0, month 1 and thus the year 1.
  return {static_cast<int>(cycle * 400 + year + (month <= 2)), month,
          static_cast<int>(inYear - (153 * fromMarch + 2) / 5 + 1)};
}

std::string DateTime::toText(std::string_view pattern) const {
  std::string result;
  for (size_t i = 0; i < pattern.size();) {
    char letter = pattern[i];
    if (letter == '\'' || letter == '"') {
      // A quote that is never closed runs to the end of the pattern.
      size_t end = std::min(pattern.find(letter, i + 1), pattern.size());
      result += pattern.substr(i + 1, end - i - 1);
      i = end + 1;
      continue;
    }
    if (letter == '\\' && i + 1 < pattern.size()) {
      result += pattern[i + 1];
      i += 2;
      continue;
    }
    size_t end = std::min(pattern.find_first_not_of(letter, i), pattern.size());
    if (auto text = field(*this, letter, end - i)) {
      // A whole second leaves no digits for F, so the point written just before goes as well:
      // "ss.FFF" gives "05", not "05.".
      if (letter == 'F' && text->empty() && result.ends_with('.')) result.pop_back();
      result += *text;
    } else {
      result += pattern.substr(i, end - i);
    }
    i = end;
  }
  return result;
}

std::optional<DateTime> DateTime::parse(std::string_view text) {
  Scanner scanner(text);
  Parts parts;
  if (!isClock(scanner.rest())) {
    if (!readDate(scanner, parts)) return {};
    if (!scanner.take('T')) scanner.skipBlanks();
  }
  // A date may stand alone, but an offset needs a time before it: `readTime` refuses
  // "2024-01-01Z".
  if (!scanner.atEnd() && !readTime(scanner, parts)) return {};
  scanner.skipBlanks();
  if (!scanner.atEnd() && !readOffset(scanner, parts)) return {};
  if (!scanner.atEnd()) return {};
  DateTime time = (parts.date ? *parts.date : localNow().date()) + TimeSpan(parts.ticks);
  return parts.offset ? fromOffset(time, *parts.offset) : time;
}

int daysInMonth(int year, int month) {
  bool isLeap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
  // Months of 31 days are odd up to July and even from August on; month / 8 adds the 1 that turns
  // this round. August gives 8 + 1 = 9, odd, so 31.
  return month == 2 ? 28 + isLeap : 30 + ((month + month / 8) % 2);
}

std::optional<TimeSpan> parseClockTime(std::string_view text) {
  // Anything but a digit counts as 100, which pushes the hour or minute over its limit. It may
  // only be called once the size is known to be 5.
  auto digit = [&](size_t i) { return text[i] >= '0' && text[i] <= '9' ? text[i] - '0' : 100; };
  if (text.size() != 5 || text[2] != ':') return {};
  int hour = digit(0) * 10 + digit(1), minute = digit(3) * 10 + digit(4);
  if (hour > 23 || minute > 59) return {};
  return TimeSpan(hour, minute, 0);
}

}  // namespace engine
