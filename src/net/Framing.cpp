/*
 * Builds records from counted fields, each a four-byte length and then its bytes, and encrypts
 * them with the session key. Opening decrypts first and takes the fields off in the order they
 * were written. A length that does not fit marks the whole record as bad, so the openers take all
 * fields and ask once at the end.
 */
#include "net/Framing.h"

#include "engine/crypto/compression.h"
#include "engine/crypto/encoding.h"

namespace {

// Takes fields off the front of a record. Once one does not fit, `fits` stays false.
class Fields {
 public:
  explicit Fields(std::string_view bytes) : rest_(bytes) {}
  bool fits() const { return fits_; }
  std::string_view take(int64_t length) {
    // Refuses negative lengths before the unsigned comparison, where they would look huge. After
    // one failure every further take gives an empty view.
    fits_ = fits_ && length >= 0 && static_cast<uint64_t>(length) <= rest_.size();
    if (!fits_) return {};
    const std::string_view taken = rest_.substr(0, static_cast<size_t>(length));
    rest_.remove_prefix(taken.size());
    return taken;
  }
  // The bytes 0, 0, 0, 2, h, i give "hi". The check between the two takes is needed, as BytesToInt
  // throws when it has fewer than four bytes.
  std::string_view takeCounted() {
    const std::string_view length = take(4);
    return fits_ ? take(Framing::BytesToInt(length, 0)) : std::string_view();
  }

 private:
  std::string_view rest_;
  bool fits_ = true;
};

std::string counted(std::string_view bytes) {
  return Framing::IntToBytes(static_cast<int32_t>(bytes.size())).append(bytes);
}

}  // namespace

std::string Framing::greeting(std::string_view sessionKey) { return counted(sessionKey); }

std::optional<std::string> Framing::readGreeting(std::string_view message) {
  Fields fields(message);
  const std::string_view key = fields.takeCounted();
  // Bytes after the key are ignored.
  if (!fields.fits() || key.size() > longestKey) return {};
  return std::string(key);
}

std::string Framing::sealRequest(std::string_view name, std::string_view body, std::string_view sessionKey) {
  return Encrypt(counted(name) + counted(body), sessionKey);
}

std::optional<WireRecord> Framing::openRequest(std::string_view cipherText, std::string_view sessionKey) {
  const std::string plain = Decrypt(cipherText, sessionKey);
  Fields fields(plain);
  // These are views into the decrypted text, so they are copied into the record before that text
  // goes.
  const std::string_view name = fields.takeCounted(), body = fields.takeCounted();
  if (!fields.fits()) return {};
  return WireRecord{std::string(name), std::string(body)};
}

std::string Framing::sealReply(std::string_view key, std::string_view payload, bool compressed,
                               std::string_view sessionKey) {
  // The flag is a byte of 0 or 1. For a compressed payload the length in front counts the
  // compressed bytes.
  const std::string record =
      counted(key) + static_cast<char>(compressed) +
      (compressed ? counted(engine::compress(payload, engine::Packing::zlib)) : counted(payload));
  return Encrypt(record, sessionKey);
}

std::optional<WireRecord> Framing::openReply(std::string_view cipherText, std::string_view sessionKey) {
  const std::string plain = Decrypt(cipherText, sessionKey);
  Fields fields(plain);
  const std::string_view key = fields.takeCounted(), flag = fields.take(1), payload = fields.takeCounted();
  // Must come before flag[0] is read, because the flag is empty when the record was too short.
  if (!fields.fits()) return {};
  return WireRecord{std::string(key), flag[0]
                                          ? engine::decompress(payload, engine::Packing::zlib, longestPayload)
                                          : std::string(payload)};
}

std::string Framing::cipherFrame(std::string_view cipherText) { return counted(cipherText); }

std::string Framing::IntToBytes(int32_t num) {
  // Shifted as unsigned, so negative numbers keep their bits. 258 becomes 0, 0, 1, 2.
  const auto bits = static_cast<uint32_t>(num);
  return {static_cast<char>(bits >> 24), static_cast<char>(bits >> 16), static_cast<char>(bits >> 8),
          static_cast<char>(bits)};
}

int32_t Framing::BytesToInt(std::string_view data, size_t offset) {
  uint32_t bits = 0;
  // Without the cast to unsigned char, a byte above 127 could be extended with ones and spoil the
  // higher bytes.
  for (size_t i = 0; i < 4; ++i) bits = bits << 8 | static_cast<unsigned char>(data.at(offset + i));
  // A set top bit gives a negative number, which Fields refuses as a length.
  return static_cast<int32_t>(bits);
}

engine::Aes Framing::GetRijndaelManaged(std::string_view secretKey) {
  std::string material(secretKey.substr(0, engine::Aes::block));
  material.resize(engine::Aes::block);
  return {material, material, engine::Aes::Padding::ISO10126};
}

std::string Framing::Encrypt(std::string_view plainBytes, const engine::Aes& rijndaelManaged) {
  return rijndaelManaged.encrypt(plainBytes);
}

std::string Framing::Decrypt(std::string_view encryptedData, const engine::Aes& rijndaelManaged) {
  return rijndaelManaged.decrypt(encryptedData);
}

std::string Framing::Encrypt(std::string_view plainBytes, std::string_view key) {
  return Encrypt(plainBytes, GetRijndaelManaged(key));
}

std::string Framing::Decrypt(std::string_view encryptedBytes, std::string_view key) {
  return Decrypt(encryptedBytes, GetRijndaelManaged(key));
}

std::string Framing::EncryptText(std::string_view plainText, std::string_view key) {
  return engine::toBase64(Encrypt(plainText, key));
}

std::string Framing::DecryptText(std::string_view encryptedText, std::string_view key) {
  const auto cipherText = engine::fromBase64(encryptedText);
  // Bad base64 raises the same error type as a bad cipher text, so callers can handle both alike.
  if (!cipherText) throw engine::CipherError("the cipher text is no base64");
  return Decrypt(*cipherText, key);
}
