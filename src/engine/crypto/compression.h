// Deflate compression in its two wrappings.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// A stream that is damaged, cut short, or longer than its reader allows.
class CompressionError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

enum class Packing { zlib, gzip };

std::string compress(std::string_view bytes, Packing packing);
// Bytes after the end of the stream are ignored. Throws CompressionError.
std::string decompress(std::string_view packed, Packing packing, size_t limit = SIZE_MAX);

}  // namespace engine
