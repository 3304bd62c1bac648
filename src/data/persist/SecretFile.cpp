/*
 * Reads and writes one short text, encrypted under a key derived from the key text, and gives an
 * empty string wherever no usable text comes out.
 */
#include "data/persist/SecretFile.h"

#include "data/persist/SaveKeys.h"
#include "engine/crypto/Aes.h"
#include "engine/crypto/digest.h"
#include "engine/system/files.h"
#include "engine/text/text.h"

#include <filesystem>

namespace {

engine::Aes cipherOf(const std::string& keyText) {
  const std::string digest = engine::md5(keyText);
  return engine::Aes(digest, digest);
}

}  // namespace

std::string SecretFile::read() const {
  const auto content = engine::readFile(path_);
  // A stored empty secret and a failed read look alike to the caller; `exists` can only tell
  // whether there is a file.
  if (!content || content->empty()) return {};
  try {
    // One wrong key in 256 gives what looks like a sound end, but no readable text.
    const std::string secret = cipherOf(keyText_).decrypt(*content);
    return engine::isUtf8(secret) ? secret : std::string();
  } catch (const engine::CipherError&) {
    return {};
  }
}

bool SecretFile::exists() const {
  std::error_code failure;
  // The left side runs first and fills `failure`, which the right side then tests.
  return std::filesystem::exists(path_, failure) || failure;  // one that cannot be looked at is there
}

std::string SecretFile::readPlain() const {
  const std::string content = engine::readFile(path_).value_or("");
  return engine::isUtf8(content) ? content : std::string();
}

std::error_code SecretFile::write(const std::string& secret) const {
  // With made-up keys the file is left untouched, and the caller gets an error instead of a silent
  // loss.
  if (SaveKeys::get().areMadeUp) return std::make_error_code(std::errc::operation_not_permitted);
  return engine::writeFile(path_, cipherOf(keyText_).encrypt(secret), 0600);
}

std::error_code SecretFile::remove() const {
  std::error_code failure;
  // A file that is already gone is no failure: the call then leaves the error code clear.
  std::filesystem::remove(path_, failure);
  return failure;
}
