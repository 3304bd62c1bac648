/*
 * Splits a program text into its template and assignments, turns each assignment into a term,
 * solves the terms in rounds until none is left or none can go further, and fills the values into
 * the template. A term sees the symbols solved so far and waits while one is missing, so the order
 * of writing does not matter. An assignment that cannot be read is logged and skipped, while texts
 * over the length limits throw.
 */
#include "core/texts/LCCEXP.h"

#include "core/Debug.h"
#include "core/texts/fgCSVReader.h"

#include <stdexcept>

COMPONENT(LCCEXP)

namespace {

constexpr std::string_view programMark = "[LCCEXP]";
constexpr size_t longestAssignment = 1024;  // each step of a query reads all that follow
constexpr size_t longestProgram = 1 << 14;  // room for many of them

std::unique_ptr<LCCEXPBase> readTerm(LCCEXP& parent, const std::string& text, const LCCEXP::Args& paras) {
  if (text.size() > longestAssignment) throw std::length_error("an assignment is too long");
  // Only the value form receives the arguments, so {0} reaches a query by way of a symbol, as with
  // $id={0}.
  if (auto query = LCCEXP_Attr::tryMatch(parent, text)) return query;
  return LCCEXP_Val::tryMatch(parent, text, paras);
}

}  // namespace

bool LCCEXP::isLCCEXP(std::string_view fulltext) { return fulltext.starts_with(programMark); }

std::string LCCEXP::ParseOrFullText(const Value& thisobj, const std::string& fulltext, const Args& paras) {
  return Parse(thisobj, fulltext, fulltext, paras);
}

std::string LCCEXP::Parse(const Value& thisobj, std::string_view fulltext, const std::string& def,
                          const Args& paras) {
  if (!isLCCEXP(fulltext)) return def;
  if (fulltext.size() > longestProgram) throw std::length_error("the expression is too long");
  std::string text;
  std::vector<std::string> assignments;
  fgCSVReader::LoadFromString(fulltext.substr(programMark.size()),
                              [&](int lineIndex, std::vector<std::string>& line) {
                                if (lineIndex > 0)
                                  return Debug::LogError("LCCEXP::Parse not support multiline EXP");
                                text = line.front();
                                assignments.assign(line.begin() + 1, line.end());
                              });
  for (const auto& [symbol, value] : EXPS_Parse(thisobj, assignments, paras))
    text = fillIn(std::move(text), symbol, value.toText());
  return text;
}

SolvedSymbols LCCEXP::EXPS_Parse(const Value& thisobj, const std::vector<std::string>& strExp,
                                 const Args& paras) {
  std::vector<std::unique_ptr<LCCEXPBase>> pending;
  for (const std::string& text : strExp) {
    if (auto term = readTerm(*this, text, paras))
      pending.push_back(std::move(term));
    else
      Debug::LogError("LCCEXP::Parse on unrecognized EXP", text);
  }

  SolvedSymbols solved;
  std::vector<std::string> solvedNow;
  auto solve = [&](const std::unique_ptr<LCCEXPBase>& term) {
    if (!term->reSolve(thisobj, solved)) return false;
    // A second assignment to a symbol is logged, but its value is still set.
    if (solved.contains(term->SymbolName))
      Debug::LogError("LCCEXP::Parse multiple EXP assigning the same value");
    solved.set(term->SymbolName, term->SolvedList);
    solvedNow.push_back(term->SymbolName);
    return true;
  };
  // If name needs id but is written before it, name is passed over, id is solved, and the inner
  // loop then solves name in the same round. That loop runs over a copy of solvedNow because solve
  // appends to it meanwhile.
  while (!pending.empty()) {
    const size_t before = pending.size();
    solvedNow.clear();
    std::erase_if(pending, solve);
    // Those that waited for these symbols come next, in the order of the symbols.
    for (const std::string& symbol : std::vector(solvedNow))
      std::erase_if(pending,
                    [&](const auto& term) { return term->existingSymbol().contains(symbol) && solve(term); });
    // A whole round without progress means that the rest wait for each other or for a symbol that
    // never gets a value; they are given up, or the loop would not end.
    if (pending.size() == before) {
      Debug::LogError("LCCEXP::Parse cannot resolve any more Exp");
      break;
    }
  }
  return solved;
}
