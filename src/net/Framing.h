// The byte formats that cross a game-server connection, as pure functions. Both transports and the
// development server use them.
//
//   greeting      first, in clear:         key length, session key
//   request       to the server, sealed:   name length, name, body length, body
//   reply         to the client, sealed:   key length, message key, compressed flag, payload length, payload
//   cipher frame  on TCP, around those two:  length, cipher text
//
// Lengths have 32 bits, most significant byte first; the flag is one byte. Whatever comes from the other side
// is bounded here.
#pragma once

#include "engine/crypto/Aes.h"

#include <optional>
#include <string>
#include <string_view>

// A record as it travels: requests are named after their class, replies carry the key that routes them.
struct WireRecord {
  std::string name;
  std::string body;
};

class Framing {
 public:
  static constexpr int32_t longestKey = 1024;
  static constexpr int32_t longestFrame = 64 << 20;
  static constexpr size_t longestPayload = 256 << 20;  // inflated

  static std::string greeting(std::string_view sessionKey);
  // Nothing when the message does not hold the whole key, or names an impossible length.
  static std::optional<std::string> readGreeting(std::string_view message);

  // Record to cipher text and back. Opening throws CipherError or CompressionError for what was not made with
  // this key or does not inflate, and returns nothing for a record whose lengths do not fit.
  static std::string sealRequest(std::string_view name, std::string_view body, std::string_view sessionKey);
  static std::optional<WireRecord> openRequest(std::string_view cipherText, std::string_view sessionKey);
  static std::string sealReply(std::string_view key, std::string_view payload, bool compressed,
                               std::string_view sessionKey);
  static std::optional<WireRecord> openReply(std::string_view cipherText, std::string_view sessionKey);

  static std::string cipherFrame(std::string_view cipherText);

  static std::string IntToBytes(int32_t num);
  static int32_t BytesToInt(std::string_view data, size_t offset);

  // The first 16 bytes of the session key, filled up with zeros, are the AES key and the initialisation
  // vector.
  static engine::Aes GetRijndaelManaged(std::string_view secretKey);
  static std::string Encrypt(std::string_view plainBytes, const engine::Aes& rijndaelManaged);
  static std::string Decrypt(std::string_view encryptedData, const engine::Aes& rijndaelManaged);
  static std::string Encrypt(std::string_view plainBytes, std::string_view key);
  static std::string Decrypt(std::string_view encryptedBytes, std::string_view key);
  // The same for texts, with the cipher text in base64.
  static std::string EncryptText(std::string_view plainText, std::string_view key);
  static std::string DecryptText(std::string_view encryptedText, std::string_view key);
};
