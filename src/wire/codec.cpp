/*
 * Turns records into Protocol Buffers bytes and back, driven by the field tables of RecordType
 * instead of code for each message. When reading, readRecord takes keys from a Reader and has each
 * known field visited by a FieldReader, which calls readRecord again for nested records; unknown
 * fields are skipped by wire type. Writing mirrors this with writeRecord and FieldWriter, but runs
 * from the last field to the first, since Writer fills its buffer backwards. Malformed input, or a
 * null record to write, ends in a WireError.
 */
#include "wire/codec.h"

#include "engine/fields/RecordType.h"
#include "engine/text/text.h"

#include <cstring>

using engine::Field;
using engine::Handle;
using engine::Handles;
using engine::Kind;
using engine::RecordType;

namespace {

enum Wire : uint32_t { varint = 0, fixed64 = 1, delimited = 2, groupStart = 3, groupEnd = 4, fixed32 = 5 };

// Sub-records and skipped groups; the game's own messages stay below ten.
constexpr int deepest = 64;

// ---- Reading

class Reader {
 public:
  explicit Reader(std::string_view bytes) : at_(bytes.data()), end_(bytes.data() + bytes.size()) {}

  bool atEnd() const { return at_ == end_; }

  // Each byte holds seven bits, lowest first, and has its high bit set unless it is the last: AC
  // 02 gives 0x2C | 2 << 7 = 300. The loop allows ten bytes, enough for 64 bits; the first test is
  // a short cut for values below 128.
  uint64_t takeVarint() {
    if (at_ != end_ && static_cast<uint8_t>(*at_) < 0x80) return static_cast<uint8_t>(*at_++);
    uint64_t value = 0;
    for (int shift = 0; shift < 70 && at_ != end_; shift += 7) {
      const auto byte = static_cast<uint8_t>(*at_++);
      value |= static_cast<uint64_t>(byte & 0x7F) << shift;
      if (byte < 0x80) return value;
    }
    throw WireError(at_ == end_ ? "a message ends inside a number" : "a number has more than ten bytes");
  }

  template <class T>
  T takeFixed() {
    T value;
    std::memcpy(&value, take(sizeof value).data(), sizeof value);
    return value;
  }

  std::string_view takeDelimited() { return take(takeVarint()); }

  std::string_view take(uint64_t count) {
    // Compares with what is left before at_ moves, so that a huge length cannot carry the pointer
    // past end_. The result points into the message and copies nothing.
    if (count > static_cast<uint64_t>(end_ - at_)) throw WireError("a field is longer than its message");
    const char* from = at_;
    at_ += count;
    return {from, count};
  }

  void skip(uint32_t key, int depth) {
    switch (key & 7) {
      case varint:
        takeVarint();
        return;
      case fixed64:
        take(8);
        return;
      case delimited:
        takeDelimited();
        return;
      case fixed32:
        take(4);
        return;
      case groupStart:
        return skipGroup(key >> 3, depth + 1);
      default:
        throw WireError("a field has no known wire type");
    }
  }

  uint32_t takeKey() {
    const uint64_t key = takeVarint();
    // A key is the field number times eight plus the wire type, so one below 8 would mean field 0.
    if (key < 8 || key > UINT32_MAX) throw WireError("a field has no valid number");
    return static_cast<uint32_t>(key);
  }

 private:
  // A group has no length, so its fields are skipped one by one up to the end key with the same
  // number. Groups inside it come back here through skip with a greater depth, which bounds the
  // recursion.
  void skipGroup(uint32_t number, int depth) {
    if (depth > deepest) throw WireError("a message is nested too deep");
    for (;;) {
      const uint32_t key = takeKey();
      if ((key & 7) != groupEnd)
        skip(key, depth);
      else if (key >> 3 == number)
        return;
      else
        throw WireError("a group ends that was not open");
    }
  }

  const char* at_;
  const char* end_;
};

void readRecord(const RecordType& type, const Handle& record, std::string_view bytes, int depth);

// Reads one occurrence of a field.
struct FieldReader {
  Reader& in;
  const Field& field;
  const uint32_t wire;
  const int depth;

  template <class T>
  void operator()(T& number) const {
    number = takeNumber<T>(in, wire);
  }
  template <class T>
  void operator()(std::vector<T>& numbers) const {
    // Numbers may come one to a field or packed in a delimited one; both forms append to the list.
    if (wire != delimited) return numbers.push_back(takeNumber<T>(in, wire));
    for (Reader packed(in.takeDelimited()); !packed.atEnd();)
      numbers.push_back(takeNumber<T>(packed, packedWire<T>));
  }

  void operator()(Text& text) const {
    const std::string_view bytes = takeDelimited();
    text.set(engine::isUtf8(bytes) ? bytes : engine::repairUtf8(bytes));
  }
  void operator()(std::vector<Text>& texts) const { (*this)(texts.emplace_back()); }

  void operator()(Bytes& bytes) const {  // the second part of a value that comes in two
    const std::string_view more = takeDelimited();
    bytes.set(bytes.append(more));
  }
  void operator()(std::vector<Bytes>& list) const { (*this)(list.emplace_back()); }

  void operator()(Handle& record) const {
    // A record that is there already is filled further, so one that comes in two occurrences is
    // merged.
    if (!record) record = field.record().make();
    readRecord(field.record(), record, takeDelimited(), depth + 1);
  }
  // The row starts empty, so the Handle overload makes a new record for each occurrence.
  void operator()(Handles& rows) const { (*this)(rows.add({})); }

 private:
  std::string_view takeDelimited() const {
    if (wire != delimited) throw WireError("a text or record has another wire type");
    return in.takeDelimited();
  }

  template <class T>
  static constexpr uint32_t packedWire = !std::is_floating_point_v<T> ? varint
                                         : sizeof(T) == 4             ? fixed32
                                                                      : fixed64;

  template <class T>
  static T takeNumber(Reader& in, uint32_t wire) {
    if constexpr (std::is_floating_point_v<T>) {
      if (wire == packedWire<T>) return in.takeFixed<T>();
    } else {
      if (wire == varint) return narrow<T>(in.takeVarint());
      // The sign is extended to 64 bits, so that a fixed32 of -1 reaches the range check of a
      // short as -1 and not as 4294967295.
      if (wire == fixed32) return narrow<T>(static_cast<uint64_t>(int64_t{in.takeFixed<int32_t>()}));
      if (wire == fixed64) return narrow<T>(in.takeFixed<uint64_t>());
    }
    throw WireError("a number has another wire type");
  }

  // An int keeps the low half of a longer number; a byte or short that does not fit is an error.
  template <class T>
  static T narrow(uint64_t value) {
    // A byte given 300 would become 44, which differs from 300 and throws.
    if constexpr (std::is_same_v<T, uint8_t> || std::is_same_v<T, int16_t>)
      if (static_cast<int64_t>(value) != static_cast<T>(value)) throw WireError("a number is out of range");
    return static_cast<T>(value);
  }
};

void readRecord(const RecordType& type, void* record, std::string_view bytes, int depth) {
  if (depth > deepest) throw WireError("a message is nested too deep");
  for (Reader in(bytes); !in.atEnd();) {
    const uint32_t key = in.takeKey();
    // An unknown field must still be consumed, or its value would be read as the next key.
    if (const Field* field = type.field(key >> 3))
      field->visit(record, FieldReader{in, *field, key & 7, depth});
    else
      in.skip(key, depth);
  }
}
void readRecord(const RecordType& type, const Handle& record, std::string_view bytes, int depth) {
  readRecord(type, record.address(), bytes, depth);
}

// ---- Writing

// Fills its buffer from the back, so that the length of a nested record is known when it is written.
class Writer {
 public:
  size_t size() const { return buffer_.get() + capacity_ - at_; }
  std::string text() const { return {at_, size()}; }

  // The bytes are gathered front to back and copied as one block, because room hands out space in
  // front of what is written: 300 gives AC 02.
  void putVarint(uint64_t value) {
    if (value < 0x80) {
      *room(1) = static_cast<char>(value);
      return;
    }
    char bytes[10];
    size_t count = 0;
    for (; value >= 0x80; value >>= 7) bytes[count++] = static_cast<char>(value | 0x80);
    bytes[count++] = static_cast<char>(value);
    std::memcpy(room(count), bytes, count);
  }
  void put(const void* bytes, size_t count) {
    if (count) std::memcpy(room(count), bytes, count);
  }

 private:
  char* room(size_t count) {
    if (static_cast<size_t>(at_ - buffer_.get()) < count) grow(count);
    return at_ -= count;
  }
  // Keeps the written bytes at the end and the free space in front: with 200 used and 100 wanted,
  // the capacity becomes 600 and at_ stands at 400. The copy must come before buffer_ is replaced,
  // which frees the old bytes.
  void grow(size_t count) {
    const size_t used = size();
    const size_t capacity = std::max<size_t>(256, 2 * (used + count));
    std::unique_ptr<char[]> larger(new char[capacity]);
    char* at = larger.get() + capacity - used;
    if (used) std::memcpy(at, at_, used);
    buffer_ = std::move(larger);
    capacity_ = capacity;
    at_ = at;
  }

  std::unique_ptr<char[]> buffer_;
  size_t capacity_ = 0;
  char* at_ = nullptr;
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
    // Only null counts as absent; an empty text that is not null is written with length 0.
    if (!text.isNull()) write(text);
  }
  void operator()(const Handle& record) const {
    if (record) write(record);
  }
  template <class T>
  void operator()(const std::vector<T>& list) const {
    // Going from last to first leaves the elements in list order in the finished bytes. Each gets
    // its own key; numbers are not packed.
    for (auto element = list.rbegin(); element != list.rend(); ++element) write(*element);
  }
  void operator()(const Handles& rows) const {
    for (size_t i = rows.size(); i-- > 0;) write(rows.row(i));
  }

 private:
  // The value is put before its key, since what is put later stands further forward. Integers are
  // widened with their sign, so -1 takes ten bytes.
  template <class T>
  requires std::is_arithmetic_v<T>
  void write(T number) const {
    if constexpr (std::is_floating_point_v<T>) {
      out.put(&number, sizeof number);
      putKey(sizeof number == 4 ? fixed32 : fixed64);
    } else {
      out.putVarint(static_cast<uint64_t>(int64_t{number}));
      putKey(varint);
    }
  }
  void write(const Text& text) const {
    out.put(text.data(), text.size());
    out.putVarint(text.size());
    putKey(delimited);
  }
  // The growth of out is the length of the nested record: 20 bytes before and 27 after put a 7 in
  // front of it, and then the key.
  void write(const Handle& record) const {
    const size_t before = out.size();
    writeRecord(field.record(), record.address(), out);
    out.putVarint(out.size() - before);
    putKey(delimited);
  }
  void putKey(Wire wire) const { out.putVarint(uint32_t{field.number} << 3 | wire); }
};

void writeRecord(const RecordType& type, const void* record, Writer& out) {
  // A single nested record that is null is left out earlier; the outermost record and the rows of
  // a list are first tested here.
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

Handle decode(const RecordType& type, std::string_view bytes) {
  Handle record = type.make();
  readRecord(type, record, bytes, 0);
  return record;
}

void decode(const RecordType& type, std::string_view bytes, void* record) {
  // The record made by this pass is dropped; it only shows that the bytes can be read before the
  // next pass writes to the caller's record.
  decode(type, bytes);  // throws before anything is changed
  readRecord(type, record, bytes, 0);
}
