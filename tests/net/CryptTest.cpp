/*
 * Checks the cipher, the zip helper and the two scene components that encrypt with a key from
 * their settings. Wrong keys and malformed hex throw, whereas unreadable cipher text and a missing
 * component give an empty string.
 */
#include "engine/core/Engine.h"
#include "net/crypt/AESCryptService.h"
#include "net/crypt/AESCryptUtil.h"
#include "net/crypt/GZipUtil.h"

namespace {

constexpr auto CBC = AESCrypt::Mode::CBC;
constexpr auto PKCS7 = AESCrypt::Padding::PKCS7;

// Returns the text of the exception, or an empty string where key and IV are accepted.
std::string complaint(const std::string& key, const std::string& iv) {
  try {
    AESCrypt(128, CBC, PKCS7, key, iv);
  } catch (const std::invalid_argument& error) {
    return error.what();
  }
  return "";
}

TEST(Crypt, ACipherIsStrictWithItsKeyAndForgivingWithItsInput) {
  const std::string key(16, 'k');
  EXPECT_EQ(complaint(std::string(15, 'k'), key), "Key must be exactly 16 bytes long!");
  EXPECT_EQ(complaint(key, std::string(8, 'v')), "IV must be exactly 16 bytes long!");
  const AESCrypt cipher(128, CBC, PKCS7, key, key);
  EXPECT_EQ(cipher.Decrypt(cipher.Encrypt("hello")), "hello");
  EXPECT_EQ(cipher.Decrypt("no cipher text"), "");
}

TEST(Crypt, AnEmptyByteArrayStaysEmptyWhenZipped) {
  EXPECT_EQ(GZipUtil::Compress(""), "");
  EXPECT_EQ(GZipUtil::Decompress(""), "");
  EXPECT_EQ(GZipUtil::Decompress(GZipUtil::Compress("x")), "x");
}

TEST(Crypt, AScenesCipherTakesItsKeyFromItsSettings) {
  engine::Engine engine(CONTENT_DIR);
  EXPECT_EQ(AESCryptUtil::EncryptBytes("hello"), "");
  // Both components get the same 32 hex digits, in mixed case, which make 16 bytes; so one can
  // read what the other has written.
  engine.templates.assemble(engine::Json::parse(R"({"name": "AESCryptServiceSingleton", "components": [
      {"is": "AESCryptService", "md5Key": "000102030405060708090a0B0c0D0e0f"},
      {"is": "AESCryptUtil", "md5Key": "000102030405060708090a0B0c0D0e0f"}]})"));
  const std::string encrypted = AESCryptService::Instance()->Encrypt("hello");
  EXPECT_EQ(AESCryptUtil::DecryptText(encrypted), "hello");
  // Three digits leave half a byte over.
  EXPECT_THROW(AESCryptUtil::HexToByteArray("0a1"), std::invalid_argument);
}

}  // namespace
