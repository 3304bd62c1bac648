/*
 * Turns a record's JSON into the save container and back, and moves containers to and from the
 * disk. Saving compresses, encrypts and then splits the cipher text around the digest of the plain
 * text; loading undoes this in reverse and accepts the text only if its digest matches. `SaveText`
 * does all of it at once, while `SavingText` gathers what it needs and returns the rest as a
 * function. While the installation's keys are made up, nothing is written or removed.
 */
#include "data/persist/SaveWorkBase.h"

#include "core/Debug.h"
#include "core/texts/JsonFormatter.h"
#include "data/persist/SaveKeys.h"
#include "engine/core/SideWork.h"
#include "engine/crypto/compression.h"
#include "engine/crypto/digest.h"
#include "engine/math/Random.h"

#include <algorithm>
#include <filesystem>

namespace {

constexpr size_t indexSize = 4;

// Writes the lowest byte first on every machine: 300, which is 0x12C, becomes 2C 01 00 00.
std::string littleEndian(int32_t value) {
  const auto bits = static_cast<uint32_t>(value);
  std::string bytes;
  for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(bits >> shift);
  return bytes;
}

// Needs at least four bytes, which the caller checks. Without the cast to `unsigned char`, a byte
// from 0x80 up could turn negative and spill ones into the higher bits.
int32_t fromLittleEndian(std::string_view bytes) {
  uint32_t bits = 0;
  for (size_t i = 0; i < indexSize; ++i) bits |= uint32_t{static_cast<unsigned char>(bytes[i])} << (8 * i);
  return static_cast<int32_t>(bits);
}

// Empty when it cannot be unpacked: the digest then tells.
std::string unpack(const engine::Aes& crypt, std::string_view encrypted) {
  try {
    if (encrypted.empty()) return {};
    return engine::decompress(crypt.decrypt(encrypted), engine::Packing::gzip);
  } catch (const engine::CipherError&) {
    return {};
  } catch (const std::runtime_error& failure) {
    Debug::LogError("Decompress fail:", failure.what());
    return {};
  }
}

// Battles draw from the same generator, and each save moves it on by one: keep this draw.
float draw() { return engine::Random::game().value(); }

// `part` of the cipher text stands before the digest.
std::string pack(const engine::Aes& crypt, std::string_view plain, float part) {
  // Beside the compression, which takes ten times as long, the digest of a large table costs nothing.
  constexpr size_t large = 100'000;
  // The side work holds only a view of `plain`, so its result has to be taken before this function
  // returns and the caller's text may go.
  engine::SideWork<std::string> digest;
  if (plain.size() >= large) digest = engine::SideWork([=] { return engine::sha512(plain); });
  std::string encrypted;
  if (!plain.empty()) encrypted = crypt.encrypt(engine::compress(plain, engine::Packing::gzip));
  // For 1000 bytes of cipher text and a part of 0.25 the cut is 250, and the body has 4 + 250 + 64
  // + 750 = 1068 bytes. The minimum guards against a float that rounds a large size upwards. An
  // empty text has no cipher text, which leaves 68 bytes.
  const auto cut =
      std::min(encrypted.size(), static_cast<size_t>(part * static_cast<float>(encrypted.size())));
  std::string body = littleEndian(static_cast<int32_t>(cut));
  body.reserve(indexSize + SaveWorkBase::HashSize + encrypted.size());
  return body.append(encrypted, 0, cut)
      .append(digest ? digest.take() : engine::sha512(plain))
      .append(encrypted, cut);
}

bool write(const std::string& path, const std::string& content, engine::Flush flush) {
  const auto failure = engine::writeFile(path, content, 0600, flush);
  if (failure) engine::logError("A save could not be written: " + path + ": " + failure.message());
  return !failure;
}

}  // namespace

// The halves of the joined text change places, so that no key stands whole anywhere.
engine::Aes SaveWorkBase::CreateCrypt(const std::string& cryptKeyPrefix, const std::string& key) {
  // With the prefix "ABCD" and the key "EF", the joined text "ABCDEF" is hashed as "DEFABC". Any
  // change to this order makes existing saves unreadable.
  const std::string joined = cryptKeyPrefix + key;
  const size_t half = joined.size() / 2;
  const std::string digest = engine::md5(joined.substr(half) + joined.substr(0, half));
  return engine::Aes(digest, digest);
}

engine::Aes SaveWorkBase::NewCrypt() const {
  return CreateCrypt(SaveKeys::get().DATA_PRE_CRYPT_KEY, SaveKeys::get().SAVE_DATA_CRYPT_KEY);
}

const engine::Aes& SaveWorkBase::GetCrypt() {
  if (!_aesCrypt) _aesCrypt = NewCrypt();
  return *_aesCrypt;
}

std::string SaveWorkBase::CreateRequestBody(std::string_view plain) {
  return pack(GetCrypt(), plain, draw());
}

std::optional<std::string> SaveWorkBase::ResponseBodyToBinary(std::string& error, std::string_view bytes) {
  error.clear();
  if (bytes.size() < indexSize) {
    error = "empty file";
    return std::nullopt;
  }
  const int32_t place = fromLittleEndian(bytes);
  bytes.remove_prefix(indexSize);
  // The order of the tests matters: the sizes are unsigned, so the subtraction is sound only once
  // there is room for the digest. In a body of 1068 bytes, 1064 remain here, and the place may be
  // 1000 at most.
  if (place < 0 || bytes.size() < HashSize || bytes.size() - HashSize < static_cast<size_t>(place)) {
    error = "small file";
    return std::nullopt;
  }
  const auto cut = static_cast<size_t>(place);
  std::string encrypted(bytes.substr(0, cut));
  encrypted += bytes.substr(cut + HashSize);
  std::string plain = unpack(GetCrypt(), encrypted);
  // This also catches what `unpack` could not read: it gives an empty text, whose digest matches
  // only if an empty text was saved.
  if (engine::sha512(plain) == bytes.substr(cut, HashSize)) return plain;
  error = "hmm";
  Debug::LogError(error);
  return std::nullopt;
}

bool SaveWorkBase::SaveText(std::string_view json, const std::string& path) {
  if (SaveKeys::get().areMadeUp) return false;
  return write(path, _debugNotEncrypt ? JsonFormatter::FormatJson(json) : CreateRequestBody(json), flush);
}

std::function<bool()> SaveWorkBase::SavingText(std::string json, std::string path) {
  if (SaveKeys::get().areMadeUp) return [] { return false; };
  // Cipher and random part are fixed here, on the calling thread, so the function needs neither
  // this object nor the game's generator when it runs. The draw is made even for readable files.
  return [=, json = std::move(json), path = std::move(path), isOpen = _debugNotEncrypt, flush = flush,
          crypt = GetCrypt(), part = draw()] {
    return write(path, isOpen ? JsonFormatter::FormatJson(json) : pack(crypt, json, part), flush);
  };
}

std::optional<std::string> SaveWorkBase::LoadText(std::string& error, const std::string& path) {
  error.clear();
  std::error_code failure;
  // Only a file that is surely absent returns without an error; if the look itself fails, the read
  // below is still tried and reports the trouble.
  if (!std::filesystem::exists(path, failure) && !failure) return std::nullopt;
  std::optional<std::string> content = engine::readFile(path);
  if (!content) error = "unreadable file";
  if (!content) return std::nullopt;
  if (_debugNotEncrypt) return content;
  std::optional<std::string> json = ResponseBodyToBinary(error, *content);
  if (!json || json->empty()) Debug::Log("JsonToObject arg json is null.");
  return json;
}

void SaveWorkBase::RemoveFile(const std::string& path) {
  if (SaveKeys::get().areMadeUp) return;
  std::error_code failure;
  std::filesystem::remove_all(path, failure);
  if (failure) engine::logError("A save could not be removed: " + path + ": " + failure.message());
}
