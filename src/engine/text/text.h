// Operations on UTF-8 texts. Every text of the client is UTF-8; what comes from outside is repaired where it
// enters, and no operation here fails on a broken one.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

bool isUtf8(std::string_view text);

// The text with each broken byte sequence replaced by U+FFFD and without a leading byte-order mark.
std::string repairUtf8(std::string_view text);

// Takes the first code point off `rest`, which must not be empty; a broken sequence reads as U+FFFD.
char32_t takeCodePoint(std::string_view& rest);
void appendCodePoint(std::string& text, char32_t codePoint);

size_t codePoints(std::string_view text);  // how many there are

bool isWhiteSpace(char32_t codePoint);         // the ideographic blank U+3000 included
std::string_view trim(std::string_view text);  // without white space at both ends

// The pieces between separators; empty ones count, so there is always at least one.
std::vector<std::string> split(std::string_view text, char separator);

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

// Letter by letter, without regard to the language.
std::string toLower(std::string_view text);
std::string toUpper(std::string_view text);
bool equalIgnoringCase(std::string_view a, std::string_view b);

// Order for readers, by the rules of the device's language: negative, 0 or positive. "a" < "B" < "c".
int compareForReaders(std::string_view a, std::string_view b);

}  // namespace engine
