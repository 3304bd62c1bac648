// Like AESCryptService, for callers that want no handle: without the component, or for what does not decrypt,
// the answer is empty.
#pragma once

#include "core/async/KilnbehaviourSingleton.h"
#include "net/crypt/AESCrypt.h"

#include <optional>

class AESCryptUtil : public KilnbehaviourSingleton<AESCryptUtil> {
 public:
  static std::string EncryptBytes(const std::string& bytes);
  static std::string DecryptBytes(const std::string& cipherTextBytes);
  static std::string DecryptText(const std::string& cipherTextBytes) { return DecryptBytes(cipherTextBytes); }

  static std::string HexToByteArray(const std::string& hexString);  // throws std::invalid_argument

  int32_t keySize = 128;
  std::string md5Key;
  AESCrypt::Mode mode = AESCrypt::Mode::CBC;
  AESCrypt::Padding padding = AESCrypt::Padding::PKCS7;

  void SingletonAwake() override;

 private:
  std::optional<AESCrypt> _crypt;
};
