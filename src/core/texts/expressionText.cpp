/*
 * Takes expression lines apart by byte offsets. A run grows one byte at a time, and a callback
 * says whether what follows it matches. In readQuery these nest: the symbol's callback reads the
 * step, whose own callback reads the filters, so the first combination that fits wins. An offset
 * of 0 means no match, which is unambiguous because a run holds at least one byte. Results are
 * copies and outlive the text they came from.
 */
#include "core/texts/expressionText.h"

#include "engine/text/text.h"

#include <stdexcept>

namespace {

bool isAt(std::string_view text, size_t at, char mark) { return at < text.size() && text[at] == mark; }

// `at` may equal the size, which counts as not blank; beyond that substr throws std::out_of_range,
// so callers step past a character only after isAt has found it.
bool isBlank(std::string_view text, size_t at) {
  std::string_view rest = text.substr(at);
  return !rest.empty() && engine::isWhiteSpace(engine::takeCodePoint(rest));
}

size_t skipBlanks(std::string_view text, size_t at) {
  while (isBlank(text, at)) {
    std::string_view rest = text.substr(at);
    engine::takeCodePoint(rest);
    at = text.size() - rest.size();
  }
  return at;
}

// Where the shortest run without white space ends that begins at `begin` and leads to a match; 0 if none
// does. Who asks again from further on hands over `tried`: what leads nowhere is then tried only once.
template <class Leads>
size_t shortestRun(std::string_view text, size_t begin, Leads leads, size_t& tried) {
  // `leads` is asked about the offset after the run: in "$id={0}" from 1 it gets 2, then 3, where
  // the "=" stands, and 3 is returned. Starting at `tried` is right only if the answer depends on
  // the end alone and later calls begin further on.
  for (size_t end = std::max(begin, tried); end < text.size() && !isBlank(text, end);) {
    if (leads(++end)) return end;
    tried = end;
  }
  return 0;
}
template <class Leads>
size_t shortestRun(std::string_view text, size_t begin, Leads leads) {
  size_t tried = 0;
  return shortestRun(text, begin, leads, tried);
}

// How far the search for the names of steps and filters has come without success.
struct Tried {
  size_t steps = 0, filters = 0;
};

// Reads "[name=value]" and returns where it ends, or 0.
size_t readFilter(std::string_view text, size_t at, ExpressionFilter& filter, Tried& tried) {
  // Traced on "[ID=($id)]" from 0: the name runs from 1 to 3, the "=" is at 3 and the "]" at 9,
  // which gives "ID", "($id)" and the return value 10.
  if (!isAt(text, at, '[')) return 0;
  auto leads = [&](size_t end) { return isAt(text, skipBlanks(text, end), '='); };
  size_t begin = at + 1, end = begin;
  // A name may be missing, as in "[=]"; a run cannot be empty, so this case is tried first.
  if (!leads(begin)) {
    begin = skipBlanks(text, begin);
    end = shortestRun(text, begin, leads, tried.filters);
  }
  // Without an end this is npos, from which the search for "]" finds nothing either, so one test
  // covers both failures.
  const size_t equals = end ? skipBlanks(text, end) : text.npos;
  const size_t close = text.find(']', equals);
  if (close == text.npos) return 0;
  filter.name = text.substr(begin, equals - begin);  // white space before the "=" included
  filter.value = text.substr(equals + 1, close - equals - 1);
  return close + 1;
}

bool readFilters(std::string_view text, size_t at, ExpressionStep& step, Tried& tried) {
  size_t end = at;
  ExpressionFilter filter;
  while (const size_t next = readFilter(text, end, filter, tried)) {
    // A filter without a name still counts towards the match: "DS[=]" is a filtered step with an
    // empty filter list.
    if (!filter.name.empty()) step.filters.push_back(filter);
    end = next;
  }
  // The step is changed only when at least one filter was read, so a failed attempt leaves nothing
  // behind for the next one.
  if (end == at) return false;
  if (isAt(text, end, '.')) {
    const size_t begin = skipBlanks(text, end + 1);
    for (end = begin; end < text.size() && !isBlank(text, end);) ++end;
    step.rest = text.substr(begin, end - begin);
  }
  return true;
}

bool readFilteredStep(std::string_view text, size_t begin, ExpressionStep& step, Tried& tried) {
  const auto leads = [&](size_t end) { return readFilters(text, skipBlanks(text, end), step, tried); };
  const size_t end = shortestRun(text, begin, leads, tried.steps);
  if (end) step.name = text.substr(begin, end - begin);
  return end;
}

}  // namespace

std::optional<ExpressionQuery> readQuery(std::string_view text) {
  if (!isAt(text, 0, '$')) return std::nullopt;
  ExpressionQuery query;
  // Shared by the attempts for longer symbols, so a line with many "=" is not searched from the
  // start for each of them.
  Tried tried;
  const size_t end = shortestRun(text, 1, [&](size_t symbolEnd) {
    const size_t equals = skipBlanks(text, symbolEnd);
    return isAt(text, equals, '=') &&
           readFilteredStep(text, skipBlanks(text, equals + 1), query.first, tried);
  });
  if (!end) return std::nullopt;
  query.symbol = text.substr(1, end - 1);
  return query;
}

// White space may follow the "$" here, though not in readQuery. The value is the rest of the line
// as it stands, leading blanks included, and must not be empty: "$id=" gives nothing.
std::optional<ExpressionValue> readValue(std::string_view text) {
  if (!isAt(text, 0, '$')) return std::nullopt;
  const size_t begin = skipBlanks(text, 1);
  size_t equals = 0;
  const size_t end = shortestRun(text, begin, [&](size_t symbolEnd) {
    equals = skipBlanks(text, symbolEnd);
    return isAt(text, equals, '=') && equals + 1 < text.size();
  });
  if (!end) return std::nullopt;
  return ExpressionValue{std::string(text.substr(begin, end - begin)), std::string(text.substr(equals + 1))};
}

ExpressionStep readStep(std::string_view text) {
  ExpressionStep step;
  Tried tried;
  if (!readFilteredStep(text, 0, step, tried)) step.name = text;
  return step;
}

std::vector<std::string> symbolsIn(std::string_view text) {
  std::vector<std::string> symbols;
  size_t tried = 0;
  for (size_t at = 0; (at = text.find("($", at)) != text.npos; ++at) {
    // The run takes at least one byte before it may close, so "($)" holds no symbol.
    const auto closes = [&](size_t symbolEnd) { return isAt(text, symbolEnd, ')'); };
    const size_t end = shortestRun(text, at + 2, closes, tried);
    if (!end) continue;
    symbols.emplace_back(text.substr(at + 2, end - at - 2));
    at = end;
  }
  return symbols;
}

std::string markerOf(std::string_view symbol) { return "($" + std::string(symbol) + ")"; }

std::string fillIn(std::string text, std::string_view symbol, const std::string& value) {
  const std::string marker = markerOf(symbol);
  // Going on behind the inserted value keeps markers inside it from being filled in, and lets a
  // value that contains its own marker come to an end.
  for (size_t at = 0; (at = text.find(marker, at)) != text.npos; at += value.size()) {
    if (text.size() + value.size() > longestText) throw std::length_error("the text grows too long");
    text.replace(at, marker.size(), value);
  }
  return text;
}

std::optional<std::string> soleSymbol(std::string_view text) {
  if (!text.starts_with("($") || !text.ends_with(")")) return std::nullopt;
  const size_t end = text.size() - 1;
  // White space inside the brackets ends the run before the last bracket, and "($)" has no run
  // that ends there; both give nothing.
  if (shortestRun(text, 2, [&](size_t symbolEnd) { return symbolEnd == end; }) == 0) return std::nullopt;
  return std::string(text.substr(2, end - 2));
}
