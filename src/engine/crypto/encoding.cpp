/*
 * Turns bytes into hexadecimal, percent codes and base64, and back. The decoders for hexadecimal
 * and base64 look each letter up in a table that valuesOf fills, where -1 marks a letter that
 * makes them return nothing. Percent codes go through the hexadecimal functions for their two
 * digits. No state is kept between calls.
 */
#include "engine/crypto/encoding.h"

namespace engine {
namespace {

constexpr std::string_view base64Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Bytes are read as unsigned, so those above 127 give an index from 8 to 15 and not a negative
// one.
std::string hexBy(std::string_view digits, std::string_view bytes) {
  std::string text;
  text.reserve(bytes.size() * 2);
  for (unsigned char byte : bytes) {
    text += digits[byte >> 4];
    text += digits[byte & 15];
  }
  return text;
}

// The number that each letter stands for, -1 for letters outside the alphabet.
constexpr std::array<int8_t, 256> valuesOf(std::string_view letters) {
  std::array<int8_t, 256> values{};
  values.fill(-1);
  for (size_t i = 0; i < letters.size(); ++i)
    values[static_cast<unsigned char>(letters[i])] = static_cast<int8_t>(i);
  return values;
}

}  // namespace

std::string toHex(std::string_view bytes) { return hexBy("0123456789abcdef", bytes); }
std::string toUpperHex(std::string_view bytes) { return hexBy("0123456789ABCDEF", bytes); }

std::optional<std::string> fromHex(std::string_view text) {
  static constexpr auto values = [] {
    auto made = valuesOf("0123456789abcdef");
    // Capitals share the values of the small letters: "4a" and "4A" both give 4 << 4 | 10 = 74.
    for (char letter = 'A'; letter <= 'F'; ++letter) made[letter] = static_cast<int8_t>(letter - 'A' + 10);
    return made;
  }();
  // Empty text passes this test and gives an empty string, which is not the same as nothing.
  if (text.size() % 2) return {};
  std::string bytes;
  bytes.reserve(text.size() / 2);
  for (size_t i = 0; i < text.size(); i += 2) {
    int high = values[static_cast<unsigned char>(text[i])],
        low = values[static_cast<unsigned char>(text[i + 1])];
    if (high < 0 || low < 0) return {};
    bytes += static_cast<char>(high << 4 | low);
  }
  return bytes;
}

std::string percentEncode(std::string_view text, std::string_view plain) {
  std::string result;
  for (const char letter : text) {
    // Setting the bit 0x20 turns a capital into its small letter, so one range covers both cases.
    const bool isPlain = (letter >= '0' && letter <= '9') ||
                         ((letter | 0x20) >= 'a' && (letter | 0x20) <= 'z') ||
                         plain.find(letter) != plain.npos;
    result += isPlain ? std::string(1, letter) : "%" + toUpperHex({&letter, 1});
  }
  return result;
}

std::string percentDecode(std::string_view text) {
  std::string bytes;
  for (size_t i = 0; i < text.size(); ++i) {
    // A "%" without two hexadecimal digits behind it is copied as it is, and the letters after it
    // are read on their own.
    const auto letter = text[i] == '%' && i + 2 < text.size() ? fromHex(text.substr(i + 1, 2)) : std::nullopt;
    bytes += letter ? letter->front() : text[i];
    if (letter) i += 2;
  }
  return bytes;
}

std::string toBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    // Bytes past the end count as zero. The single byte 65 makes the group 65 << 16, whose first
    // two letters both have the value 16, so the text is "QQ==".
    auto byte = [&](size_t at) { return at < bytes.size() ? static_cast<unsigned char>(bytes[at]) : 0u; };
    uint32_t group = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
    text += base64Letters[group >> 18];
    text += base64Letters[group >> 12 & 63];
    text += i + 1 < bytes.size() ? base64Letters[group >> 6 & 63] : '=';
    text += i + 2 < bytes.size() ? base64Letters[group & 63] : '=';
  }
  return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
  static constexpr auto values = valuesOf(base64Letters);
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t group = 0;
  size_t letters = 0, padding = 0;
  for (char letter : text) {
    if (letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n') continue;
    int value = letter == '=' ? 0 : values[static_cast<unsigned char>(letter)];
    if (value < 0 || (padding > 0 && letter != '=')) return {};
    if (letter == '=') ++padding;
    // Bits of earlier groups move up beyond the lowest 24 and are never read, so the group needs
    // no reset.
    group = group << 6 | static_cast<uint32_t>(value);
    if (++letters % 4) continue;
    for (int shift : {16, 8, 0}) bytes += static_cast<char>(group >> shift);
  }
  if (letters % 4 || padding > 2) return {};
  // Each "=" was decoded as six zero bits; for each one a byte comes off the end again, so "QQ=="
  // leaves one byte of three.
  bytes.erase(bytes.size() - std::min(padding, bytes.size()));
  return bytes;
}

}  // namespace engine
