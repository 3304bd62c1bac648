/*
 * Sends empty, tiny, irregular and highly repetitive data through zlib and gzip and back, then
 * checks that damaged or overlong streams throw.
 */
#include "engine/crypto/compression.h"

namespace engine {
namespace {

std::string noise(size_t length) {
  std::string bytes;
  // The fixed start gives the same bytes in every run. The top byte is taken because the low bits
  // of such a generator repeat after a few steps.
  for (uint32_t x = 1; bytes.size() < length; x = x * 1664525 + 1013904223)
    bytes += static_cast<char>(x >> 24);
  return bytes;
}

TEST(Compression, GivesBackWhatWentIn) {
  for (const Packing packing : {Packing::zlib, Packing::gzip})
    for (const std::string& bytes :
         {std::string(), std::string("a"), noise(70'000), std::string(1 << 20, 'a')}) {
      const std::string packed = compress(bytes, packing);
      EXPECT_EQ(decompress(packed, packing), bytes);
      EXPECT_EQ(decompress(packed + "more", packing), bytes);
      // A limit of exactly the unpacked size is enough; one byte less is refused below.
      EXPECT_EQ(decompress(packed, packing, bytes.size()), bytes);
    }
}

TEST(Compression, RefusesDamagedAndOverlongStreams) {
  const std::string packed = compress(std::string(1 << 20, 'a'), Packing::zlib);
  EXPECT_THROW(decompress(packed, Packing::zlib, (1 << 20) - 1), CompressionError);
  EXPECT_THROW(decompress(packed, Packing::gzip), CompressionError);
  EXPECT_THROW(decompress("", Packing::zlib), CompressionError);
  EXPECT_THROW(decompress(packed.substr(0, packed.size() - 1), Packing::zlib), CompressionError);
  std::string wrongSum = packed;
  // A zlib stream ends with its checksum, so the data still unpacks but no longer matches.
  wrongSum.back() = static_cast<char>(wrongSum.back() ^ 1);
  EXPECT_THROW(decompress(wrongSum, Packing::zlib), CompressionError);
}

}  // namespace
}  // namespace engine
