// AES over whole byte strings. The key and the initialisation vector are fixed; every call starts afresh from
// them, so one cipher may serve many threads.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// A text that was not made with this key, or was damaged since.
class CipherError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class Aes {
 public:
  static constexpr size_t block = 16;
  enum class Mode { CBC = 1, ECB = 2 };
  // What fills the last block: nothing (the length must fit), the count in every byte, or random bytes with
  // the count in the last one.
  enum class Padding { none = 1, PKCS7 = 2, ISO10126 = 5 };

  // The key has 16, 24 or 32 bytes, the initialisation vector 16; throws std::invalid_argument otherwise.
  Aes(std::string_view key, std::string_view iv, Padding padding = Padding::PKCS7, Mode mode = Mode::CBC);

  std::string encrypt(std::string_view plain) const;
  std::string decrypt(std::string_view encrypted) const;  // throws CipherError

 private:
  void run(std::string& bytes, bool encrypting) const;  // in place, whole blocks

  std::string key_, iv_;
  Padding padding_;
  Mode mode_;
};

}  // namespace engine
