/*
 * Copies the text character by character and, outside quoted strings, adds indented line breaks
 * after opening brackets and commas and before closing brackets.
 */
#include "core/texts/JsonFormatter.h"

std::string JsonFormatter::FormatJson(std::string_view str) {
  std::string out;
  int depth = 0;
  bool inText = false, escaped = false;
  const auto breakLine = [&](int change) {
    depth += change;
    out += '\n';
    for (int i = 0; i < depth; ++i) out += INDENT_STRING;
  };
  for (const char c : str) {
    if (c == '"' && !escaped) inText = !inText;
    // An escaped backslash escapes nothing, so a quote after two backslashes ends the string.
    escaped = c == '\\' && !escaped;
    if (!inText && (c == '}' || c == ']')) breakLine(-1);
    out += c;
    if (inText) continue;
    if (c == '{' || c == '[') breakLine(+1);
    if (c == ',') breakLine(0);
    if (c == ':') out += ' ';
  }
  return out;
}
