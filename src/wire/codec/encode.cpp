/*
 * Turns a record into tagged wire bytes, guided by the field table of its RecordType. encode gives
 * one Writer to writeRecord, which visits the fields last to first, and FieldWriter chooses the
 * form by the type of the value. Nested records recurse into the same Writer. As output grows
 * towards the front, each payload is put before its length and key, and text() joins the pieces at
 * the end.
 */
#include "engine/fields/RecordType.h"
#include "wire/codec.h"
#include "wire/codec/WireType.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <memory>

using engine::Field;
using engine::Handle;
using engine::Handles;
using engine::RecordType;
using enum WireType;

namespace {

// Writes from the back to the front, so that the length of a nested record is known when it is written.
class Writer {
 public:
  size_t size() const { return fullSize_ + static_cast<size_t>(end_ - at_); }
  std::string text() const {
    std::string whole;
    whole.reserve(size());
    whole.append(at_, end_);
    // Later pieces hold earlier bytes, so the current one comes first, then the full ones from
    // newest to oldest.
    for (auto piece = full_.rbegin(); piece != full_.rend(); ++piece) whole.append(piece->text);
    return whole;
  }

  void putVarints(uint64_t first, uint64_t second) {
    require(20);
    // The second goes in first, so that it ends up behind the first.
    fill(second);
    fill(first);
  }
  void putVarint(uint64_t value) {
    require(10);
    fill(value);
  }
  void put(const void* bytes, size_t count) {
    require(count);
    at_ -= count;
    if (count) std::memcpy(at_, bytes, count);
  }

 private:
  void fill(uint64_t value) {
    if (value < 0x80) {
      *--at_ = static_cast<char>(value);
      return;
    }
    // One byte per started 7 bits: 300 has 9 bits, so (9 + 6) / 7 = 2 bytes, AC 02, filled
    // forwards from the new at_.
    at_ -= (std::bit_width(value) + 6) / 7;
    char* at = at_;
    for (; value >= 0x80; value >>= 7) *at++ = static_cast<char>(value | 0x80);
    *at = static_cast<char>(value);
  }

  struct Piece {
    std::unique_ptr<char[]> memory;
    std::string_view text;
  };

  void require(size_t count) {
    if (static_cast<size_t>(at_ - memory_.get()) < count) [[unlikely]]
      beginPiece(count);
  }
  [[gnu::noinline]] void beginPiece(size_t count) {
    // At least as large as all output so far, so the number of pieces grows only logarithmically.
    const size_t capacity = std::max<size_t>(256, size() + count);
    // Must precede the change of at_ and end_, from which size() counts.
    fullSize_ = size();
    full_.push_back({std::move(memory_), {at_, end_}});
    memory_.reset(new char[capacity]);
    at_ = end_ = memory_.get() + capacity;
  }

  std::vector<Piece> full_;
  size_t fullSize_ = 0;
  std::unique_ptr<char[]> memory_;
  char* at_ = nullptr;
  char* end_ = nullptr;
};

void writeRecord(const RecordType& type, const void* record, Writer& out);

// Writes a field unless it is absent or 0. The elements of a list are written whatever they are.
struct FieldWriter {
  Writer& out;
  const Field& field;

  template <class T>
  requires std::is_arithmetic_v<T>
  void operator()(T number) const {
    if (number != T{}) write(number);
  }
  void operator()(const Text& text) const {
    if (!text.isNull()) write(text);
  }
  void operator()(const Handle& record) const {
    if (record) write(record);
  }
  template <class T>
  void operator()(const std::vector<T>& list) const {
    // Calls write directly, so zeros and null texts keep their place in the list.
    for (auto element = list.rbegin(); element != list.rend(); ++element) write(*element);
  }
  void operator()(const Handles& rows) const {
    for (size_t i = rows.size(); i-- > 0;) write(rows.row(i));
  }

 private:
  template <class T>
  requires std::is_arithmetic_v<T>
  void write(T number) const {
    if constexpr (std::is_floating_point_v<T>) {
      out.put(&number, sizeof number);
      out.putVarint(key(sizeof number == 4 ? fixed32 : fixed64));
    } else {
      // Sign extension makes a negative number take ten bytes, even an int32_t of -1.
      out.putVarints(key(varint), static_cast<uint64_t>(int64_t{number}));
    }
  }
  void write(const Text& text) const {
    out.put(text.data(), text.size());
    out.putVarints(key(delimited), text.size());
  }
  void write(const Handle& record) const {
    const size_t before = out.size();
    writeRecord(field.record(), record.address(), out);
    // size() counts full pieces too, so the difference holds even if the nested record began new
    // ones.
    out.putVarints(key(delimited), out.size() - before);
  }
  uint32_t key(WireType wire) const { return uint32_t{field.number} << 3 | static_cast<uint32_t>(wire); }
};

void writeRecord(const RecordType& type, const void* record, Writer& out) {
  if (!record) throw WireError("there is no " + std::string(type.name) + " to write");
  for (auto field = type.fields.rbegin(); field != type.fields.rend(); ++field)
    field->visit(record, FieldWriter{out, *field});
}

}  // namespace

std::string encode(const RecordType& type, const void* record) {
  Writer out;
  writeRecord(type, record, out);
  return out.text();
}
