/*
 * Keeps the text and its presence mark in step: whatever sets a text, even an empty one, marks it
 * present, and only a null pointer leaves it absent.
 */
#include "engine/fields/Text.h"

#include <ostream>

namespace engine {

Text::Text(const Text& other) = default;
Text::Text(Text&& other) noexcept = default;
Text& Text::operator=(const Text& other) = default;
Text& Text::operator=(Text&& other) noexcept = default;
Text::~Text() = default;

// A null pointer gives an absent text, "" a present empty one.
Text::Text(const char* text) : std::string(text ? text : ""), present_(text) {}
Text::Text(std::string text) noexcept : std::string(std::move(text)), present_(true) {}
Text::Text(std::string_view text) : std::string(text), present_(true) {}

void Text::set(std::string_view text) {
  if (text.size() > capacity())
    std::string::operator=(std::string(text));  // cheaper than to let the old one grow
  else
    assign(text);
  // Needed for set(""), which would otherwise leave an absent text absent.
  present_ = true;
}

void PrintTo(const Text& text, std::ostream* out) {
  if (text.isNull())
    *out << "no text";
  else
    *out << '"' << static_cast<const std::string&>(text) << '"';
}

}  // namespace engine
