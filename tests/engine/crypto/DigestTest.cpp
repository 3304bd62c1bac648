/*
 * Compares digests with known values and sends bytes through hex and Base64 and back, including
 * text that must be refused with nullopt.
 */
#include "engine/crypto/digest.h"
#include "engine/crypto/encoding.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(DigestTest, KnownDigests) {
  EXPECT_EQ(toHex(md5("")), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(toUpperHex(md5("abc")), "900150983CD24FB0D6963F7D28E17F72");
  EXPECT_EQ(toHex(sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(toHex(sha512("abc")).substr(0, 32), "ddaf35a193617abacc417349ae204131");
  EXPECT_EQ(crc32("123456789"), 0xCBF43926u);
  // The second argument is the sum of what came before, so data can be summed in pieces.
  EXPECT_EQ(crc32("6789", crc32("12345")), crc32("123456789"));
  // The sum of "a" has its top bit set; compared as signed numbers, the order would be reversed.
  EXPECT_LT(crc32("b"), crc32("a"));
  EXPECT_NE(randomBytes(16), randomBytes(16));
}

TEST(DigestTest, BytesAsLetters) {
  std::string all;
  for (int i = 0; i < 256; ++i) all += static_cast<char>(i);
  for (size_t length : {0, 1, 2, 3, 255, 256}) {
    // Takes the last bytes, so 3 gives FD FE FF, and 0 starts at the very end, which substr
    // allows. Lengths 0 to 3 cover each remainder that Base64 has to pad.
    std::string bytes = all.substr(256 - length);
    EXPECT_EQ(fromHex(toHex(bytes)), bytes);
    EXPECT_EQ(fromHex(toUpperHex(bytes)), bytes);
    EXPECT_EQ(fromBase64(toBase64(bytes)), bytes);
  }
  EXPECT_EQ(toBase64("ab\xFF"), "YWL/");
  EXPECT_EQ(toBase64("a"), "YQ==");
  EXPECT_EQ(fromBase64("YW\r\nL/"), "ab\xFF");
  for (const char* broken : {"0", "0g", " 0"}) EXPECT_EQ(fromHex(broken), std::nullopt) << broken;
  for (const char* broken : {"YQ", "YQ=", "Y===", "YQ==YQ==", "Y-==", "=YQ="})
    EXPECT_EQ(fromBase64(broken), std::nullopt) << broken;
}

}  // namespace
