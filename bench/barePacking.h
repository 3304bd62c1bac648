// Packing and encrypting with the bare libraries, beside which saves are measured.
#pragma once

#include <openssl/evp.h>
#include <string>
#include <string_view>
#include <zlib.h>

// Encrypts or decrypts with AES-128 in CBC mode and packs or unpacks in gzip format, by direct
// calls to OpenSSL and zlib on whole strings in memory. To save, the result of barePack goes into
// bareCipher; to load, the order is reversed. Key and iv are the same in each call, so one call
// can decrypt what another has encrypted.
inline std::string bareCipher(std::string_view bytes, bool encrypting) {
  const unsigned char key[16] = {1}, iv[16] = {2};
  // Padding adds 1 to 16 bytes: 20 bytes become 32, and the buffer has 36.
  std::string out(bytes.size() + 16, '\0');
  int written = 0, rest = 0;
  EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
  EVP_CipherInit_ex(context, EVP_aes_128_cbc(), nullptr, key, iv, encrypting);
  EVP_CipherUpdate(context, reinterpret_cast<unsigned char*>(out.data()), &written,
                   reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
  EVP_CipherFinal_ex(context, reinterpret_cast<unsigned char*>(out.data()) + written, &rest);
  EVP_CIPHER_CTX_free(context);
  out.resize(static_cast<size_t>(written + rest));
  return out;
}

inline std::string barePack(const std::string& text) {
  // The 18 bytes are gzip's header of 10 and trailer of 8, so that one call of deflate can finish.
  std::string packed(compressBound(text.size()) + 18, '\0');
  z_stream stream{};
  deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, MAX_WBITS + 16, 8, Z_DEFAULT_STRATEGY);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
  stream.avail_in = static_cast<uInt>(text.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

inline std::string bareUnpack(const std::string& packed, size_t size) {
  // The text is not cut afterwards, so size must be its exact length; a larger one leaves zero
  // bytes at the end.
  std::string text(size, '\0');
  z_stream stream{};
  inflateInit2(&stream, MAX_WBITS + 16);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
  stream.avail_in = static_cast<uInt>(packed.size());
  stream.next_out = reinterpret_cast<Bytef*>(text.data());
  stream.avail_out = static_cast<uInt>(size);
  inflate(&stream, Z_FINISH);
  inflateEnd(&stream);
  return text;
}
