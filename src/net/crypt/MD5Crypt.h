/*
 * Gives the MD5 digest of a text as raw bytes, not as hexadecimal digits.
 */
#pragma once

#include "engine/crypto/digest.h"

struct MD5Crypt {
  static std::string MD5(std::string_view text) { return engine::md5(text); }  // 16 bytes
};
