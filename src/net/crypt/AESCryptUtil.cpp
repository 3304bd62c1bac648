/*
 * Static access to the cipher of the one component, which SingletonAwake() builds from its
 * settings, and the decoding of hexadecimal keys that AESCryptService uses too.
 */
#include "net/crypt/AESCryptUtil.h"

#include "engine/crypto/encoding.h"

COMPONENT(AESCryptUtil, keySize, md5Key, mode, padding)

void AESCryptUtil::SingletonAwake() {
  const std::string key = HexToByteArray(md5Key);
  _crypt.emplace(keySize, mode, padding, key, key);
}

std::string AESCryptUtil::EncryptBytes(const std::string& bytes) {
  // Empty, too, while the component exists but its cipher does not, as after a key that
  // SingletonAwake() could not decode.
  return Instance() && Instance()->_crypt ? Instance()->_crypt->Encrypt(bytes) : std::string();
}

std::string AESCryptUtil::DecryptBytes(const std::string& cipherTextBytes) {
  return Instance() && Instance()->_crypt ? Instance()->_crypt->Decrypt(cipherTextBytes) : std::string();
}

std::string AESCryptUtil::HexToByteArray(const std::string& hexString) {
  if (const auto bytes = engine::fromHex(hexString)) return *bytes;
  throw std::invalid_argument("a key is no text of hexadecimal digits");  // without the key itself
}
