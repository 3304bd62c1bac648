/*
 * Checks the binary records that client and server exchange. A record holds lengths as four bytes,
 * a name and a body, and is encrypted with the session key; a reply has a flag for compression
 * between name and body. Lengths that don't fit give no record, while a wrong cipher text or a
 * broken compressed stream throws.
 */
#include "engine/crypto/compression.h"
#include "net/Framing.h"

namespace {

const std::string sessionKey = "0123456789";

TEST(Framing, WritesIntegersWithTheHighestByteFirst) {
  // The lengths are given where a text holds zero bytes, at which a plain literal would end.
  for (auto [number, bytes] : {std::pair{1, std::string("\0\0\0\1", 4)},
                               {-2, std::string("\xFF\xFF\xFF\xFE")},
                               {INT32_MIN, std::string("\x80\0\0\0", 4)}}) {
    EXPECT_EQ(Framing::IntToBytes(number), bytes);
    // The two letters in front show that reading starts at the given offset.
    EXPECT_EQ(Framing::BytesToInt("ab" + bytes, 2), number);
  }
}

TEST(Framing, KeyMaterialIsTheFirstSixteenBytesFilledWithZeros) {
  const std::string longKey = "0123456789abcdefRESTIGNORED";
  // Ten bytes are filled up with six zeros, and 26 are cut to 16. The same material serves as key
  // and IV. The result is decrypted rather than compared, because this padding contains random
  // bytes.
  for (auto [key, material] :
       {std::pair{sessionKey, sessionKey + std::string(6, '\0')}, {longKey, longKey.substr(0, 16)}})
    EXPECT_EQ(engine::Aes(material, material, engine::Aes::Padding::ISO10126)
                  .decrypt(Framing::Encrypt("hello", key)),
              "hello");
}

TEST(Framing, SealedTextsAreBase64) {
  const std::string sealed = Framing::EncryptText("héllo", sessionKey);
  // The text has six bytes in UTF-8, which are padded to 16, and 16 bytes make 24 characters of
  // Base64.
  EXPECT_EQ(sealed.size(), 24u);  // one block
  EXPECT_EQ(Framing::DecryptText(sealed, sessionKey), "héllo");
  EXPECT_THROW(Framing::DecryptText("no base64!", sessionKey), engine::CipherError);
}

TEST(Framing, ARequestKeepsItsPublishedShape) {
  const std::string cipherText = Framing::sealRequest("RequestHeartbeat", "", sessionKey);
  // Four bytes of length (0x10 = 16), 16 of name and four zeros for the empty body make 24.
  EXPECT_EQ(Framing::Decrypt(cipherText, sessionKey), std::string("\0\0\0\x10RequestHeartbeat\0\0\0\0", 24));
  // The 24 bytes are padded to 32, and the frame puts a length of four in front.
  EXPECT_EQ(Framing::cipherFrame(cipherText).size(), 36u);
  const auto opened =
      Framing::openRequest(Framing::sealRequest("LoginRequest", "body", sessionKey), sessionKey);
  ASSERT_TRUE(opened);
  EXPECT_EQ(opened->name, "LoginRequest");
  EXPECT_EQ(opened->body, "body");
}

TEST(Framing, RepliesTravelPlainAndCompressed) {
  const std::string payload(5000, 'a');
  for (const bool compressed : {false, true}) {
    const std::string cipherText = Framing::sealReply("DSStuff", payload, compressed, sessionKey);
    // 5000 equal letters shrink to almost nothing, so the size tells whether the flag was obeyed.
    EXPECT_EQ(cipherText.size() < 200, compressed);
    const auto opened = Framing::openReply(cipherText, sessionKey);
    ASSERT_TRUE(opened);
    EXPECT_EQ(opened->name, "DSStuff");
    EXPECT_EQ(opened->body, payload);
  }
}

// A reply as a broken or hostile server might write it.
std::optional<WireRecord> open(int32_t keyLength, const std::string& rest) {
  return Framing::openReply(Framing::Encrypt(Framing::IntToBytes(keyLength) + rest, sessionKey), sessionKey);
}

TEST(Framing, ARecordWhoseLengthsDoNotFitIsNone) {
  const std::string plain = "key" + std::string(1, '\0');
  const auto length = [](int32_t value) { return Framing::IntToBytes(value); };
  EXPECT_TRUE(open(3, plain + length(2) + "ab"));
  // What follows the announced body is ignored.
  EXPECT_TRUE(open(3, plain + length(2) + "ab and more"));
  // The records break off early or announce more than they hold. INT32_MAX is there because adding
  // it to an offset would overflow, and negative lengths because they would pass a mere check
  // against the end.
  for (const auto& [keyLength, rest] : {std::pair<int32_t, std::string>{3, ""},
                                        {3, "ke"},
                                        {3, "key"},
                                        {3, plain + "\0\0"},
                                        {3, plain + length(3) + "ab"},
                                        {3, plain + length(-1) + "ab"},
                                        {3, plain + length(INT32_MAX) + "ab"},
                                        {-1, plain + length(2) + "ab"},
                                        {INT32_MIN, plain + length(2) + "ab"},
                                        {INT32_MAX, plain + length(2) + "ab"}})
    EXPECT_FALSE(open(keyLength, rest)) << keyLength << " " << rest.size();
  // Three bytes are too few even for the first length.
  EXPECT_FALSE(Framing::openReply(Framing::Encrypt("abc", sessionKey), sessionKey));
}

TEST(Framing, OtherKeysAndBrokenStreamsThrow) {
  // 17 bytes are no whole number of blocks.
  EXPECT_THROW(Framing::openReply(std::string(17, 'x'), sessionKey), engine::CipherError);
  EXPECT_THROW(Framing::openReply("", sessionKey), engine::CipherError);
  const std::string squeezed = engine::compress("payload", engine::Packing::zlib);
  const auto flagged = [&](const std::string& stream) {
    return "key\2" + Framing::IntToBytes(static_cast<int32_t>(stream.size())) + stream;
  };
  EXPECT_EQ(open(3, flagged(squeezed))->body, "payload");  // any flag but 0 means compressed
  EXPECT_THROW(open(3, flagged("payload")), engine::CompressionError);
  EXPECT_THROW(open(3, flagged(squeezed.substr(0, 9))), engine::CompressionError);
}

TEST(Framing, AGreetingIsReadOnceItIsWholeAndOfSaneLength) {
  EXPECT_EQ(Framing::readGreeting(Framing::greeting("abcde")), "abcde");
  // In turn: too short for a length, four bytes where five are announced, a negative length, and a
  // key of 1025 bytes, which is over the limit.
  for (const std::string& message :
       {std::string("\0\0\5", 3), Framing::IntToBytes(5) + "abcd", Framing::IntToBytes(-1) + "abcd",
        Framing::greeting(std::string(1025, 'k'))})
    EXPECT_FALSE(Framing::readGreeting(message));
}

}  // namespace
