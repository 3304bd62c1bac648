// Reads the assignments and markers of expression texts: see LCCEXP.
//
//   $name=DS[=].PilotDSDataList[ID=($id)].Name     a query: a symbol, a source, filters, further steps
//   $id={0}                                        a value
//   ($name)                                        a marker, which stands for a symbol's value
//
// Texts written for the game count on the exact reading of odd lines, so each function follows one pattern,
// in which a run is the shortest that lets the rest match, and white space may stand only where it says.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct ExpressionFilter {
  std::string name, value;
};

// `name[filter]...[filter].rest`
struct ExpressionStep {
  std::string name;
  std::vector<ExpressionFilter> filters;  // those that have a name
  std::string rest;                       // the steps after the dot, up to the first white space
};

struct ExpressionQuery {
  std::string symbol;
  ExpressionStep first;
};

struct ExpressionValue {
  std::string symbol, value;
};

std::optional<ExpressionQuery> readQuery(std::string_view text);
std::optional<ExpressionValue> readValue(std::string_view text);
ExpressionStep readStep(std::string_view text);  // a text without filters is one step's name

std::vector<std::string> symbolsIn(std::string_view text);  // of its markers
std::string markerOf(std::string_view symbol);
// Puts the value in the place of the symbol's markers. Throws once the text grows beyond `longestText`: a few
// assignments that double each other would fill the memory.
std::string fillIn(std::string text, std::string_view symbol, const std::string& value);
constexpr size_t longestText = 1 << 16;
std::optional<std::string> soleSymbol(std::string_view text);  // of a text that is nothing but a marker
