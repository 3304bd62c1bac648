#include "engine/crypto/digest.h"

#include <openssl/evp.h>
#include <stdexcept>
#include <zlib.h>

namespace engine {
namespace {

std::string digest(std::string_view bytes, const EVP_MD* kind) {
  std::string result(static_cast<size_t>(EVP_MD_get_size(kind)), '\0');
  if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(result.data()), nullptr, kind,
                  nullptr))
    throw std::runtime_error("the digest failed");
  return result;
}

}  // namespace

std::string md5(std::string_view bytes) { return digest(bytes, EVP_md5()); }
std::string sha512(std::string_view bytes) { return digest(bytes, EVP_sha512()); }

uint32_t crc32(std::string_view bytes, uint32_t before) {
  return static_cast<uint32_t>(crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string toHex(std::string_view bytes) {
  constexpr std::string_view digits = "0123456789abcdef";
  std::string text;
  text.reserve(2 * bytes.size());
  for (unsigned char byte : bytes) {
    text += digits[byte >> 4];
    text += digits[byte & 15];
  }
  return text;
}

}  // namespace engine
