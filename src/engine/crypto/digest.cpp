/*
 * Computes digests with OpenSSL, checksums with zlib, and draws random bytes. Each digest function
 * keeps its own looked-up algorithm from its first call on, and all of them share one working
 * context per thread. Results are raw bytes, not hexadecimal text.
 */
#include "engine/crypto/digest.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>
#include <zlib.h>

namespace engine {
namespace {

// Looking an algorithm up by name costs more than digesting a short text, so each is looked up once.
class Algorithm {
 public:
  // If this throws, the static object that was being made counts as not made, and the next call
  // tries again.
  explicit Algorithm(const char* name) : method_(EVP_MD_fetch(nullptr, name, nullptr)) {
    if (!method_) throw std::runtime_error(std::string("no digest ") + name);
  }

  std::string of(std::string_view bytes) const {
    thread_local const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(),
                                                                                  EVP_MD_CTX_free);
    std::string digest(static_cast<size_t>(EVP_MD_get_size(method_)), '\0');
    // The initialisation names the method each time, so one context can serve MD5 and then SHA256.
    // The output has the size that the method reports, such as 16 bytes for MD5.
    bool isDone = context && EVP_DigestInit_ex2(context.get(), method_, nullptr) &&
                  EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()) &&
                  EVP_DigestFinal_ex(context.get(), reinterpret_cast<unsigned char*>(digest.data()), nullptr);
    if (!isDone) throw std::runtime_error("the digest failed");
    return digest;
  }

 private:
  EVP_MD* method_;  // kept for the whole run
};

}  // namespace

std::string md5(std::string_view bytes) {
  static const Algorithm algorithm("MD5");
  return algorithm.of(bytes);
}

std::string sha256(std::string_view bytes) {
  static const Algorithm algorithm("SHA256");
  return algorithm.of(bytes);
}

std::string sha512(std::string_view bytes) {
  static const Algorithm algorithm("SHA512");
  return algorithm.of(bytes);
}

// `before` is the checksum of what came earlier, so long data can be taken in pieces: the sum of
// "ab" equals that of "b" with the sum of "a" as `before`. A start is 0.
uint32_t crc32(std::string_view bytes, uint32_t before) {
  return static_cast<uint32_t>(::crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string randomBytes(size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
    throw std::runtime_error("the system gives no random bytes");
  return bytes;
}

}  // namespace engine
