// A cipher that a scene brings along: its key is a setting of the component, as hexadecimal digits.
#pragma once

#include "core/async/Registered.h"
#include "net/crypt/AESCrypt.h"

#include <optional>

class AESCryptService : public Registered<AESCryptService> {
 public:
  // The one that registered itself, else that of the scene's object "AESCryptServiceSingleton".
  static Ref<AESCryptService> Instance();

  std::string Encrypt(const std::string& plainText) const { return _crypt.value().Encrypt(plainText); }
  std::string DecryptText(const std::string& cipherTextBytes) const {
    return _crypt.value().Decrypt(cipherTextBytes);
  }

  bool isSingleton = false;  // registers itself and survives scene changes; a second one removes its object
  int32_t keySize = 128;
  AESCrypt::Mode mode = AESCrypt::Mode::CBC;
  AESCrypt::Padding padding = AESCrypt::Padding::PKCS7;
  std::string md5Key;

  void onCreated() override;

 private:
  std::optional<AESCrypt> _crypt;
};
