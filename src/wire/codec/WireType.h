// How a value stands in a message; the low three bits of each field's key say it.
#pragma once

#include <cstdint>

enum class WireType : uint32_t {
  varint = 0,
  fixed64 = 1,
  delimited = 2,
  groupStart = 3,
  groupEnd = 4,
  fixed32 = 5
};
