#include "engine/fields/RecordType.h"
#include "engine/fields/sizeOf.h"
#include "engine/text/text.h"
#include "wire/codec.h"
#include "wire/codec/WireType.h"

#include <cstring>

using engine::Field;
using engine::Handle;
using engine::Handles;
using engine::Kind;
using engine::RecordType;
using enum WireType;

namespace {

// Sub-records and skipped groups; the game's own messages stay below ten.
constexpr int deepest = 64;

WireType wireOf(uint64_t key) { return static_cast<WireType>(key & 7); }

// One field as it stands in the message.
struct Given {
  WireType wire;
  uint64_t number;         // of a varint or a fixed number
  std::string_view bytes;  // of a delimited field

  std::string_view text() const {
    if (wire != delimited) throw WireError("a text or record has another wire type");
    return bytes;
  }
};

// Takes a message apart. Its rare cases are static and take the reader by value, so that the usual ones run
// in registers.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : at_(bytes.data()), end_(bytes.data() + bytes.size()) {}

  bool atEnd() const { return at_ == end_; }

  uint64_t takeVarint() {
    if (end_ - at_ >= 2) {  // one byte or two, as nearly all have
      const uint64_t first = static_cast<uint8_t>(at_[0]);
      if (first < 0x80) return ++at_, first;
      const uint64_t second = static_cast<uint8_t>(at_[1]);
      if (second < 0x80) return at_ += 2, (first & 0x7F) | second << 7;
    }
    const auto [value, rest] = longVarint(*this);
    *this = rest;
    return value;
  }

  uint32_t takeKey() {
    const uint64_t key = takeVarint();
    if (key < 8 || key > UINT32_MAX) throw WireError("a field has no valid number");
    return static_cast<uint32_t>(key);
  }

  Given takeField(uint32_t key, int depth) {
    const WireType wire = wireOf(key);
    if (wire == varint) return {wire, takeVarint(), {}};
    if (wire == delimited) return {wire, 0, take(takeVarint())};
    if (wire == fixed32) return {wire, static_cast<uint64_t>(int64_t{takeFixed<int32_t>()}), {}};
    if (wire == fixed64) return {wire, takeFixed<uint64_t>(), {}};
    if (wire != groupStart) throw WireError("a field has no known wire type");
    *this = afterGroup(*this, key >> 3, depth + 1);
    return {wire, 0, {}};
  }

  template <class T>
  T takeFixed() {
    T value;
    std::memcpy(&value, take(sizeof value).data(), sizeof value);
    return value;
  }

  std::string_view take(uint64_t count) {
    if (count > static_cast<uint64_t>(end_ - at_)) throw WireError("a field is longer than its message");
    const char* from = at_;
    at_ += count;
    return {from, count};
  }

 private:
  [[gnu::noinline]] static std::pair<uint64_t, Reader> longVarint(Reader in) {
    uint64_t value = 0;
    for (int shift = 0; shift < 70 && !in.atEnd(); shift += 7) {
      const auto byte = static_cast<uint8_t>(*in.at_++);
      value |= static_cast<uint64_t>(byte & 0x7F) << shift;
      if (byte < 0x80) return {value, in};
    }
    throw WireError(in.atEnd() ? "a message ends inside a number" : "a number has more than ten bytes");
  }

  [[gnu::noinline]] static Reader afterGroup(Reader in, uint32_t number, int depth) {
    if (depth > deepest) throw WireError("a message is nested too deep");
    for (;;) {
      const uint32_t key = in.takeKey();
      if (wireOf(key) != groupEnd)
        in.takeField(key, depth);
      else if (key >> 3 == number)
        return in;
      else
        throw WireError("a group ends that was not open");
    }
  }

  const char* at_;
  const char* end_;
};

void readRecord(const RecordType& type, void* record, std::string_view bytes, int depth);

// An empty row takes two bytes of a message and some hundred of memory, so a small message could fill all
// there is. All tables at once take a small part of this.
constexpr size_t mostMemory = 256 << 20;
thread_local size_t memoryTaken = 0;  // by the message that is being read

void claimMemory(size_t bytes) {
  memoryTaken += bytes;
  if (memoryTaken > mostMemory) throw WireError("a message would take too much memory");
}

Handle makeRecord(const RecordType& type) {
  claimMemory(sizeOf(type));
  return type.make();
}

[[gnu::always_inline]] inline void setText(Text& text, std::string_view bytes) {
  if (engine::isUtf8(bytes))
    text.set(bytes);
  else
    text.set(engine::repairUtf8(bytes));
}

// Puts what a message gives into the field that it is for.
struct FieldReader {
  const Field& field;
  const Given& given;
  const int depth;

  template <class T>
  requires std::is_arithmetic_v<T>
  void operator()(T& number) const {
    if constexpr (std::is_floating_point_v<T>) {
      if (given.wire != fixed<T>) throw WireError("a number has another wire type");
      std::memcpy(&number, &given.number, sizeof number);
    } else {
      if (given.wire != varint && given.wire != fixed32 && given.wire != fixed64)
        throw WireError("a number has another wire type");
      number = narrow<T>(given.number);
    }
  }
  template <class T>
  void operator()(std::vector<T>& numbers) const {
    if (given.wire != delimited) return (*this)(numbers.emplace_back());
    claimMemory(given.bytes.size() * sizeof(T));
    for (Reader packed(given.bytes); !packed.atEnd();)
      if constexpr (std::is_floating_point_v<T>)
        numbers.push_back(packed.takeFixed<T>());
      else
        numbers.push_back(narrow<T>(packed.takeVarint()));
  }

  void operator()(Text& text) const { setText(text, given.text()); }
  void operator()(std::vector<Text>& texts) const {
    claimMemory(sizeof(Text));
    (*this)(texts.emplace_back());
  }

  void operator()(Bytes& bytes) const {  // may come in several parts
    bytes.set(bytes.append(given.text()));
  }
  void operator()(std::vector<Bytes>& list) const {
    claimMemory(sizeof(Bytes));
    (*this)(list.emplace_back());
  }

  void operator()(Handle& record) const {
    if (!record) record = makeRecord(field.record());
    readRecord(field.record(), record.address(), given.text(), depth + 1);
  }
  void operator()(Handles& rows) const { (*this)(rows.add(makeRecord(field.record()))); }

 private:
  template <class T>
  static constexpr WireType fixed = sizeof(T) == 4 ? fixed32 : fixed64;

  // An int keeps the low half of a longer number; a byte or short that does not fit is an error.
  template <class T>
  static T narrow(uint64_t value) {
    if constexpr (std::is_same_v<T, uint8_t> || std::is_same_v<T, int16_t>)
      if (static_cast<int64_t>(value) != static_cast<T>(value)) throw WireError("a number is out of range");
    return static_cast<T>(value);
  }
};

void readRecord(const RecordType& type, void* record, std::string_view bytes, int depth) {
  if (depth > deepest) throw WireError("a message is nested too deep");
  const std::span<const Field> fields = type.fields;
  const uint64_t first = fields.front().number;
  for (Reader in(bytes); !in.atEnd();) {
    const uint64_t key = in.takeVarint();
    const uint64_t index = (key >> 3) - first;
    if (index < fields.size()) {  // single ints and texts, nearly all there is, go a short way
      const Field& field = fields[index];
      if (wireOf(key) == varint && field.isPlain) {
        field.in<int32_t>(record) = static_cast<int32_t>(in.takeVarint());
        continue;
      }
      if (wireOf(key) == delimited && field.kind == Kind::text && !field.isList) {
        setText(field.in<Text>(record), in.take(in.takeVarint()));
        continue;
      }
    }
    if (key < 8 || key > UINT32_MAX) throw WireError("a field has no valid number");
    const Given given = in.takeField(static_cast<uint32_t>(key), depth);
    if (index < fields.size()) fields[index].visit(record, FieldReader{fields[index], given, depth});
  }
}

}  // namespace

Handle decode(const RecordType& type, std::string_view bytes) {
  Handle record = type.make();
  memoryTaken = 0;
  readRecord(type, record.address(), bytes, 0);
  return record;
}

void decode(const RecordType& type, std::string_view bytes, void* record) {
  decode(type, bytes);  // throws before anything is changed
  memoryTaken = 0;
  readRecord(type, record, bytes, 0);
}
