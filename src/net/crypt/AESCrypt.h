// One configured AES cipher for byte arrays, forgiving where it reads: what does not decrypt gives an empty
// text, and its owner finds out by that.
#pragma once

#include "engine/crypto/Aes.h"

class AESCrypt {
 public:
  using Mode = engine::Aes::Mode;
  using Padding = engine::Aes::Padding;

  // Throws std::invalid_argument for a key that does not have `keySize` bits, or another vector than of 16
  // bytes.
  AESCrypt(int keySize, Mode mode, Padding padding, const std::string& key, const std::string& iv);

  std::string Encrypt(const std::string& plainTextBytes) const { return _aesAlgo.encrypt(plainTextBytes); }
  std::string Decrypt(const std::string& cipherTextBytes) const;

 private:
  engine::Aes _aesAlgo;
};
