// Messages: any record as bytes in the Protocol Buffers wire format, and back.
//
// Numbers that are 0 and texts, byte arrays and records that are absent are not written. Unknown fields are
// skipped, so that the server may add some. Bytes that are no message of the record throw WireError.
#pragma once

#include "wire/record.h"

#include <stdexcept>
#include <string>
#include <string_view>

class WireError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

std::string encode(const engine::RecordType& type, const void* record);
inline std::string encode(const engine::RecordType& type, const engine::Handle& record) {
  return encode(type, record.address());
}
template <class T>
std::string encode(const T& record) {
  return encode(engine::recordType<T>(), &record);
}

engine::Handle decode(const engine::RecordType& type, std::string_view bytes);
template <class T>
engine::Ptr<T> decode(std::string_view bytes) {
  return engine::Ptr<T>(decode(engine::recordType<T>(), bytes));
}

// Decodes into a record that exists: later values replace its values, lists grow, nested records are filled
// further. After a WireError it is as it was.
void decode(const engine::RecordType& type, std::string_view bytes, void* record);
template <class T>
void decode(std::string_view bytes, T& record) {
  decode(engine::recordType<T>(), bytes, &record);
}
