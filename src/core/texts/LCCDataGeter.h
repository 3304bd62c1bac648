// Runs the queries of expression texts: see LCCEXP.
//
// A query starts from a source and goes on in steps. A step reads a member or applies a function, and its
// filters choose from the result: `[ID=7]` keeps the rows whose ID shows as 7. Asking for what is not there
// is no failure: a list then loses the elements without that member, and anything else ends the query as it
// is.
#pragma once

#include "core/texts/LCCEXPTerms.h"

class LCCDataGeter {
 public:
  static Value LCCDataQuery(LCCEXP& LCCRoot, const Value& ThisObj, const LCCEXP_Attr& exp,
                            const SolvedSymbols& solvedSymbol);

  // The elements that pass all filters.
  static Value::List SourceSelecter(const Value& sourceObject,
                                    const std::vector<ExpressionFilter>& attrSelect,
                                    const SolvedSymbols& solvedSymbol);
  // Whether a value shows as the filter says. What is not there passes.
  static bool singleValMatch(const Value& sourceObject, const std::string& text) {
    return sourceObject.isNull() || sourceObject.toText() == text;
  }
  // A filter's value: that of a symbol if it is nothing but its marker, else the text itself.
  static Value getValResolved(const std::string& val, const SolvedSymbols& solvedSymbol);
  static Value resolveGlobalClass(LCCEXP& LCCRoot, const std::string& name);

  // Arguments of functions and look-ups are filters in the order of their names.
  static std::vector<ExpressionFilter> inNameOrder(std::vector<ExpressionFilter> filters);
};
