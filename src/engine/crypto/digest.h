// Digests and check sums of byte strings.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

std::string md5(std::string_view bytes);                      // 16 bytes
std::string sha512(std::string_view bytes);                   // 64 bytes
uint32_t crc32(std::string_view bytes, uint32_t before = 0);  // `before`: the sum of what stands before them

std::string toHex(std::string_view bytes);  // lower case, two digits a byte

}  // namespace engine
