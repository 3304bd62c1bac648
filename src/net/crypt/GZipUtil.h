// Byte arrays as gzip streams. An empty one stays empty, without any stream.
#pragma once

#include "engine/crypto/compression.h"

struct GZipUtil {
  static std::string Compress(std::string_view bytes) {
    return bytes.empty() ? std::string() : engine::compress(bytes, engine::Packing::gzip);
  }
  // Throws engine::CompressionError for a damaged stream.
  static std::string Decompress(std::string_view bytes) {
    return bytes.empty() ? std::string() : engine::decompress(bytes, engine::Packing::gzip);
  }
};
