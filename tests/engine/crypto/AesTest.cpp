/*
 * Checks AES by round trips under each padding, against published cipher text and with input that
 * must be refused. Keys and ivs have 16 bytes. To get a block with faulty padding, the last test
 * encrypts chosen bytes without padding and decrypts them with an Aes that expects some.
 */
#include "engine/crypto/Aes.h"

namespace engine {
namespace {

// Takes ints so that values above 0x7f can be written plainly; each is converted to one char.
std::string bytes(std::initializer_list<int> values) { return std::string(values.begin(), values.end()); }

TEST(Aes, FillsTheLastBlockAsItsPaddingSays) {
  const std::string key(16, 'k'), iv(16, 'v'), whole(16, 'x');
  // Padding adds 1 to 16 bytes: 5 grow to 16, but a full block needs a whole further one and
  // becomes 32, and empty text becomes 16. Without padding the length stays as it is.
  for (auto [padding, plain, length] : {std::tuple{Aes::Padding::PKCS7, std::string(5, 'x'), 16u},
                                        {Aes::Padding::PKCS7, whole, 32u},
                                        {Aes::Padding::PKCS7, std::string(), 16u},
                                        {Aes::Padding::ISO10126, std::string(5, 'x'), 16u},
                                        {Aes::Padding::ISO10126, whole, 32u},
                                        {Aes::Padding::none, whole, 16u}}) {
    const Aes aes(key, iv, padding);
    const std::string encrypted = aes.encrypt(plain);
    EXPECT_EQ(encrypted.size(), length);
    EXPECT_EQ(aes.decrypt(encrypted), plain);
  }
}

TEST(Aes, MakesThePublishedCipherText) {  // NIST SP 800-38A, F.2.1 and F.1.1
  const std::string key = bytes({0x2b, 0x7e, 0x15, 0x16, 0x28, 0xae, 0xd2, 0xa6, 0xab, 0xf7, 0x15, 0x88, 0x09,
                                 0xcf, 0x4f, 0x3c}),
                    iv = bytes({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}),
                    plain = bytes({0x6b, 0xc1, 0xbe, 0xe2, 0x2e, 0x40, 0x9f, 0x96, 0xe9, 0x3d, 0x7e, 0x11,
                                   0x73, 0x93, 0x17, 0x2a});
  EXPECT_EQ(Aes(key, iv, Aes::Padding::none).encrypt(plain),
            bytes({0x76, 0x49, 0xab, 0xac, 0x81, 0x19, 0xb2, 0x46, 0xce, 0xe9, 0x8e, 0x9b, 0x12, 0xe9, 0x19,
                   0x7d}));
  // ECB makes no use of the iv, so the same block gives another cipher text than above.
  EXPECT_EQ(Aes(key, iv, Aes::Padding::none, Aes::Mode::ECB).encrypt(plain),
            bytes({0x3a, 0xd7, 0x7b, 0xb4, 0x0d, 0x7a, 0x36, 0x60, 0xa8, 0x9e, 0xca, 0xf3, 0x24, 0x66, 0xef,
                   0x97}));
}

TEST(Aes, RefusesWhatItDidNotMake) {
  const std::string key(16, 'k'), iv(16, 'v');
  EXPECT_THROW(Aes(std::string(15, 'k'), iv), std::invalid_argument);
  EXPECT_THROW(Aes(key, std::string(8, 'v')), std::invalid_argument);
  // Adds no padding, so that the decrypted block ends in just the bytes chosen here.
  const Aes blank(key, iv, Aes::Padding::none);
  for (const auto padding : {Aes::Padding::PKCS7, Aes::Padding::ISO10126}) {
    const Aes aes(key, iv, padding);
    EXPECT_THROW(aes.decrypt(""), CipherError);
    EXPECT_THROW(aes.decrypt(std::string(17, 'x')), CipherError);
    // The last byte gives the length of the padding, 1 to 16. 0 is too small, 17 is longer than a
    // block, and -1 is read as 255.
    for (const char last : {0, 17, -1})
      EXPECT_THROW(aes.decrypt(blank.encrypt(std::string(15, 2) + last)), CipherError) << int{last};
  }
  // The last byte claims two bytes of padding. PKCS7 wants both to be 2 and refuses the 1;
  // ISO10126 looks at the last byte only and gives back the 14 before them.
  const std::string uneven = blank.encrypt("xxxxxxxxxxxxxx\x01\x02");
  EXPECT_THROW(Aes(key, iv).decrypt(uneven), CipherError);
  EXPECT_EQ(Aes(key, iv, Aes::Padding::ISO10126).decrypt(uneven), std::string(14, 'x'));
}

}  // namespace
}  // namespace engine
