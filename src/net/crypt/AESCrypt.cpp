/*
 * Checks the length of key and vector before the cipher is built from them, and turns a cipher
 * error while decrypting into an empty text.
 */
#include "net/crypt/AESCrypt.h"

namespace {

const std::string& checked(const char* what, const std::string& bytes, size_t length) {
  if (bytes.size() == length) return bytes;
  throw std::invalid_argument(std::string(what) + " must be exactly " + std::to_string(length) +
                              " bytes long!");
}

}  // namespace

// A keySize of 128 asks for 128 / 8 = 16 key bytes.
AESCrypt::AESCrypt(int keySize, Mode mode, Padding padding, const std::string& key, const std::string& iv)
    : _aesAlgo(checked("Key", key, static_cast<size_t>(keySize) / 8), checked("IV", iv, engine::Aes::block),
               padding, mode) {}

std::string AESCrypt::Decrypt(const std::string& cipherTextBytes) const {
  try {
    // Only a CipherError ends as an empty text; anything else thrown passes on to the caller.
    return _aesAlgo.decrypt(cipherTextBytes);
  } catch (const engine::CipherError&) {
    return {};
  }
}
