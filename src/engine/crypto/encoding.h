// Bytes written as letters: hexadecimal and base64.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string toHex(std::string_view bytes);  // in lower case
std::string toUpperHex(std::string_view bytes);
std::optional<std::string> fromHex(std::string_view text);  // either case; nothing if it is broken

// All but letters, digits and the plain signs as "%2F". These are the ones that may stand anywhere in an
// address.
std::string percentEncode(std::string_view text, std::string_view plain = "-._~");
std::string percentDecode(std::string_view text);  // what is no code stays as it is

std::string toBase64(std::string_view bytes);  // the standard alphabet, padded
std::optional<std::string> fromBase64(
    std::string_view text);  // white space is skipped; nothing if it is broken

}  // namespace engine
