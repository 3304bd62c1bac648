/*
 * Holds the two kinds of assignment, plain text and query, and finds which symbols each waits for.
 * reSolve calls solve once all of them have values; until then EXPS_Parse keeps the term and
 * offers it again. A query is a chain of steps linked by DestExp: gathering symbols and replacing
 * markers run down the whole chain before LCCDataQuery walks it.
 */
#include "core/texts/LCCEXPTerms.h"

#include "core/texts/LCCDataGeter.h"
#include "engine/text/numbers.h"

namespace {

std::string replaceMarkers(std::string text, const SolvedSymbols& solvedSymbol) {
  for (const std::string& symbol : symbolsIn(text))
    if (const Value* value = solvedSymbol.find(symbol))
      text = fillIn(std::move(text), symbol, value->toText());
  return text;
}

std::string replaceMarkersUnlessSole(const std::string& text, const SolvedSymbols& solvedSymbol) {
  // LCCDataGeter later exchanges a sole marker for the symbol's whole value, such as a list, which
  // text could not carry.
  return soleSymbol(text) ? text : replaceMarkers(text, solvedSymbol);
}

// Texts that read as numbers are filled in as such: "007" as 7.
engine::FormatArg asNumber(const engine::FormatArg& arg) {
  if (!arg.isText()) return arg;
  const std::string text = arg.toText();
  // Whole numbers are tried first, so "7" becomes an integer and "1.5" falls through to the
  // fraction.
  if (auto whole = engine::toNumber<int64_t>(text)) return *whole;
  if (auto fraction = engine::toNumber<double>(text)) return *fraction;
  return arg;
}

}  // namespace

bool LCCEXPBase::reSolve(const Value& thisObj, const SolvedSymbols& solvedSymbol) {
  for (const std::string& symbol : existingSymbol())
    if (!solvedSymbol.contains(symbol)) return false;
  SolvedList = solve(thisObj, solvedSymbol);
  return true;
}

std::unique_ptr<LCCEXP_Val> LCCEXP_Val::tryMatch(LCCEXP& parent, std::string_view text,
                                                 const std::vector<engine::FormatArg>& paras) {
  auto line = readValue(text);
  if (!line) return nullptr;
  auto term = std::make_unique<LCCEXP_Val>(parent, line->symbol);
  term->Val = line->value;
  // Without arguments the text is not formatted at all, so its braces stay as written.
  if (!paras.empty()) {
    std::vector<engine::FormatArg> args;
    for (const engine::FormatArg& para : paras) args.push_back(asNumber(para));
    term->Val = engine::formatTextWith(line->value, args);
  }
  return term;
}

std::set<std::string> LCCEXP_Val::existingSymbol() const {
  const auto symbols = symbolsIn(Val);
  return {symbols.begin(), symbols.end()};
}

Value LCCEXP_Val::solve(const Value&, const SolvedSymbols& solvedSymbol) {
  return Value::List{replaceMarkers(Val, solvedSymbol)};
}

std::unique_ptr<LCCEXP_Attr> LCCEXP_Attr::tryMatch(LCCEXP& parent, std::string_view text) {
  auto line = readQuery(text);
  return line ? std::make_unique<LCCEXP_Attr>(parent, line->symbol, std::move(line->first)) : nullptr;
}

LCCEXP_Attr::LCCEXP_Attr(LCCEXP& parent, std::string symbol, ExpressionStep step)
    : LCCEXPBase(parent, std::move(symbol)), Src(std::move(step.name)), Attr(std::move(step.filters)) {
  // Each step builds the next from what is left of the text, until nothing is: DS, then
  // PilotDSDataList, then Name.
  if (!step.rest.empty()) DestExp = std::make_unique<LCCEXP_Get_Attr>(parent, step.rest);
}

std::set<std::string> LCCEXP_Attr::existingSymbol() const {
  std::set<std::string> symbols;
  auto gather = [&](const std::string& text) {
    for (std::string& symbol : symbolsIn(text)) symbols.insert(std::move(symbol));
  };
  gather(Src);
  for (const ExpressionFilter& filter : Attr) {
    gather(filter.name);
    gather(filter.value);
  }
  // The first step waits for the symbols of all later ones, since the query runs through in one
  // go.
  if (DestExp) symbols.merge(DestExp->existingSymbol());
  return symbols;
}

void LCCEXP_Attr::replaceSymbol(const SolvedSymbols& solvedSymbol) {
  Src = replaceMarkersUnlessSole(Src, solvedSymbol);
  replaceInFilters(solvedSymbol);
}

void LCCEXP_Get_Attr::replaceSymbol(const SolvedSymbols& solvedSymbol) {
  // LCCDataQuery takes a later step's name as it stands, without resolving it, so even a sole
  // marker is replaced here.
  Src = replaceMarkers(Src, solvedSymbol);
  replaceInFilters(solvedSymbol);
}

void LCCEXP_Attr::replaceInFilters(const SolvedSymbols& solvedSymbol) {
  for (ExpressionFilter& filter : Attr) {
    filter.name = replaceMarkers(filter.name, solvedSymbol);
    filter.value = replaceMarkersUnlessSole(filter.value, solvedSymbol);
  }
  if (DestExp) DestExp->replaceSymbol(solvedSymbol);
}

Value LCCEXP_Attr::solve(const Value& thisObj, const SolvedSymbols& solvedSymbol) {
  // This overwrites the markers in the term itself, so a solved term cannot be solved again with
  // other values.
  replaceSymbol(solvedSymbol);
  return LCCDataGeter::LCCDataQuery(LCCparent, thisObj, *this, solvedSymbol);
}
