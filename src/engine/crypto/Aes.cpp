/*
 * Encrypts and decrypts through OpenSSL, but adds and checks the padding itself. `encrypt` fills
 * up the text before `run`, `decrypt` runs first and then cuts the filler off, and `run` sees
 * whole blocks only. The cipher table is shared by all threads and read-only once built, while
 * each thread has its own working context.
 */
#include "engine/crypto/Aes.h"

#include <limits>
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace engine {
namespace {

// Looking a cipher up costs more than a short text, so each one is looked up once and kept for the whole run.
const EVP_CIPHER* cipherFor(Aes::Mode mode, size_t keyBytes) {
  using Ciphers = std::map<std::pair<Aes::Mode, size_t>, const EVP_CIPHER*>;
  // Never freed, so ciphers can still be used while static objects are being destroyed at the end
  // of the program.
  static const Ciphers& ciphers = *[] {
    auto* found = new Ciphers;
    for (size_t bytes : {16, 24, 32}) {
      const std::string name = "AES-" + std::to_string(bytes * 8);
      (*found)[{Aes::Mode::CBC, bytes}] = EVP_CIPHER_fetch(nullptr, (name + "-CBC").c_str(), nullptr);
      (*found)[{Aes::Mode::ECB, bytes}] = EVP_CIPHER_fetch(nullptr, (name + "-ECB").c_str(), nullptr);
    }
    return found;
  }();
  const auto found = ciphers.find({mode, keyBytes});
  if (found == ciphers.end()) throw std::invalid_argument("an AES key has 16, 24 or 32 bytes");
  return found->second;
}

unsigned char* data(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }
const unsigned char* data(const std::string& bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.data());
}

}  // namespace

Aes::Aes(std::string_view key, std::string_view iv, Padding padding, Mode mode)
    : key_(key), iv_(iv), padding_(padding), mode_(mode) {
  // Called only for its exception, so that a key of the wrong length fails here and not at the
  // first text.
  cipherFor(mode, key.size());
  if (iv.size() != block) throw std::invalid_argument("an AES initialisation vector has 16 bytes");
}

std::string Aes::encrypt(std::string_view plain) const {
  // From 1 to 16 bytes, so there is always a count to read back: 20 bytes get 12 more, and 16
  // bytes get a whole block of 16. Without padding, a length that does not fit is refused by
  // `run`.
  const size_t filler = padding_ == Padding::none ? 0 : block - plain.size() % block;
  std::string bytes;
  bytes.reserve(plain.size() + filler);
  bytes.append(plain).append(filler, static_cast<char>(filler));
  if (padding_ == Padding::ISO10126) RAND_bytes(data(bytes) + plain.size(), static_cast<int>(filler) - 1);
  run(bytes, true);
  return bytes;
}

std::string Aes::decrypt(std::string_view encrypted) const {
  std::string bytes(encrypted);
  run(bytes, false);
  if (padding_ == Padding::none) return bytes;
  const size_t filler = bytes.empty() ? 0 : static_cast<unsigned char>(bytes.back());
  // An empty text counts as filler 0 and is refused here too. After `run` any other text has at
  // least 16 bytes, so the subtraction below cannot wrap.
  if (filler < 1 || filler > block) throw CipherError("wrong key or damaged cipher text");
  const size_t plain = bytes.size() - filler;
  // With 32 bytes ending in a 4, the bytes from 28 on must all be 4. ISO10126 has random filler,
  // so there only the count can be checked.
  if (padding_ == Padding::PKCS7 && bytes.find_first_not_of(static_cast<char>(filler), plain) != bytes.npos)
    throw CipherError("wrong key or damaged cipher text");
  bytes.erase(plain);
  return bytes;
}

void Aes::run(std::string& bytes, bool encrypting) const {
  if (bytes.size() % block) throw CipherError("not a whole number of cipher blocks");
  if (bytes.size() > static_cast<size_t>(std::numeric_limits<int>::max()))
    throw CipherError("too long for one cipher text");
  // One for each thread, reused between calls; the initialisation below sets cipher, key and
  // vector anew, so nothing carries over from the text before.
  thread_local const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                                        EVP_CIPHER_CTX_free);
  int written = 0;
  // The library's own padding check would refuse random filler.
  const bool done =
      context &&
      EVP_CipherInit_ex2(context.get(), cipherFor(mode_, key_.size()), data(key_), data(iv_), encrypting,
                         nullptr) &&
      EVP_CIPHER_CTX_set_padding(context.get(), 0) &&
      EVP_CipherUpdate(context.get(), data(bytes), &written, data(bytes), static_cast<int>(bytes.size()));
  // No final call is needed: with padding off, the update writes out every whole block, where it
  // would otherwise hold back the last one when decrypting.
  if (!done) throw CipherError("the cipher failed");
}

}  // namespace engine
