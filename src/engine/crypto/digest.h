// Digests and checksums of byte strings. A digest is the bytes themselves; toHex writes them as text.
#pragma once

#include "engine/crypto/encoding.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

std::string md5(std::string_view bytes);     // 16 bytes
std::string sha256(std::string_view bytes);  // 32 bytes
std::string sha512(std::string_view bytes);  // 64 bytes

// The CRC-32 of zlib and gzip. `before` is the checksum of what comes before these bytes.
uint32_t crc32(std::string_view bytes, uint32_t before = 0);

std::string randomBytes(size_t count);  // fit for keys

}  // namespace engine
