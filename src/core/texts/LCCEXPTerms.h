// The assignments of an expression text: see LCCEXP. Each belongs to one evaluation.
#pragma once

#include "core/containers/Value.h"
#include "core/texts/expressionText.h"
#include "engine/core/OrderedMap.h"
#include "engine/text/format.h"

#include <set>

class LCCEXP;

using SolvedSymbols = engine::OrderedMap<std::string, Value>;  // in the order in which they were solved

class LCCEXPBase {
 public:
  LCCEXPBase(LCCEXP& parent, std::string symbol) : LCCparent(parent), SymbolName(std::move(symbol)) {}
  virtual ~LCCEXPBase() = default;

  virtual std::set<std::string> existingSymbol() const = 0;  // those whose values it needs
  // Finds the value, which is in SolvedList then. False while a symbol is missing.
  bool reSolve(const Value& thisObj, const SolvedSymbols& solvedSymbol);

  LCCEXP& LCCparent;
  std::string SymbolName;
  Value SolvedList;

 protected:
  virtual Value solve(const Value& thisObj, const SolvedSymbols& solvedSymbol) = 0;
};

// `$id={0}`
class LCCEXP_Val : public LCCEXPBase {
 public:
  static std::unique_ptr<LCCEXP_Val> tryMatch(LCCEXP& parent, std::string_view text,
                                              const std::vector<engine::FormatArg>& paras);
  using LCCEXPBase::LCCEXPBase;
  std::set<std::string> existingSymbol() const override;

  std::string Val;

 protected:
  Value solve(const Value& thisObj, const SolvedSymbols& solvedSymbol) override;
};

// `$name=DS[=].PilotDSDataList[ID=($id)].Name`: a source with its filters, and the steps that follow.
class LCCEXP_Attr : public LCCEXPBase {
 public:
  static std::unique_ptr<LCCEXP_Attr> tryMatch(LCCEXP& parent, std::string_view text);
  LCCEXP_Attr(LCCEXP& parent, std::string symbol, ExpressionStep step);
  std::set<std::string> existingSymbol() const override;
  // Puts the values in the place of markers. A filter value or source that is nothing but a marker stays, so
  // that the query can reach the whole value and not only its text.
  virtual void replaceSymbol(const SolvedSymbols& solvedSymbol);

  std::string Src;
  std::vector<ExpressionFilter> Attr;
  std::unique_ptr<LCCEXP_Attr> DestExp;  // the next step, or none

 protected:
  Value solve(const Value& thisObj, const SolvedSymbols& solvedSymbol) override;
  void replaceInFilters(const SolvedSymbols& solvedSymbol);
};

// A later step: the name of a member or function, with its filters.
class LCCEXP_Get_Attr : public LCCEXP_Attr {
 public:
  LCCEXP_Get_Attr(LCCEXP& parent, std::string_view text) : LCCEXP_Attr(parent, {}, readStep(text)) {}
  void replaceSymbol(const SolvedSymbols& solvedSymbol) override;
};
