/*
 * Writes records as JSON text and reads them back by walking their field tables. Writing is
 * recursive: writeRecord takes one field after another, ValueWriter picks the form by the value's
 * type and comes back to writeRecord for nested records. Reading is driven by the parser, whose
 * events reach Filler; a stack of open records there says where the next value goes. An event
 * handler that returns false stops the parser, which read reports as a JsonError. Values go
 * straight into the caller's record, so after an error it keeps what was filled in until then.
 */
#include "engine/fields/json.h"

#include "engine/crypto/encoding.h"
#include "engine/fields/sizeOf.h"
#include "engine/json/Json.h"
#include "engine/json/exactNumber.h"
#include "engine/text/text.h"

#include <charconv>
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>

namespace engine {
namespace {

using Input = rapidjson::MemoryStream;

// Bounds the stack of open records and, counted apart, the nesting within a skipped value. The
// parser calls itself for each level, so without a bound a deep text would use up the call stack.
constexpr size_t deepest = 64;
// An empty row takes three letters, and some hundred bytes of memory. What is written here stays far below
// this, however long it is.
size_t mostMemory(size_t letters) { return std::max<size_t>(256 << 20, 8 * letters); }

// ---- Writing

template <class Out>
void writeRecord(Out& out, const RecordType& type, const void* record, bool withSecrets);

// Writes one value, whatever a record can hold.
template <class Out>
struct ValueWriter {
  Out& out;
  const Field& field;
  const bool withSecrets;

  void operator()(bool value) const { out.Bool(value); }
  void operator()(int32_t number) const { out.Int(number); }
  void operator()(int64_t number) const { out.Int64(number); }
  // The shortest text that reads back as the same number: 0.1 for a float, not 0.10000000149.
  template <std::floating_point T>
  void operator()(T number) const {
    char text[32];
    const char* end = std::to_chars(text, text + sizeof text, number).ptr;
    if (std::isfinite(number))
      raw({text, end});
    else  // not JSON, but one such number must not cost a whole table
      raw(std::isnan(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity");
  }
  void operator()(const Text& text) const {
    if (text.isNull())
      out.Null();
    else
      out.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
  }
  // Absent bytes become an absent Text, which the overload above writes as null.
  void operator()(const Bytes& bytes) const { (*this)(bytes.isNull() ? Text() : Text(toBase64(bytes))); }
  void operator()(const Handle& record) const {
    if (record)
      writeRecord(out, field.record(), record.address(), withSecrets);
    else
      out.Null();
  }
  template <class T>
  void operator()(const std::vector<T>& list) const {
    out.StartArray();
    for (const T& element : list) (*this)(element);
    out.EndArray();
  }
  // An empty row is written as null instead of being left out, so the rows after it keep their
  // places. Filler::Null adds an empty row for it again.
  void operator()(const Handles& rows) const {
    out.StartArray();
    for (size_t i = 0; i < rows.size(); ++i) (*this)(rows.row(i));
    out.EndArray();
  }

 private:
  // The writer copies the text unchecked, but still sets the commas around it. NaN and Infinity
  // can be read back because read sets kParseNanAndInfFlag.
  void raw(std::string_view text) const { out.RawValue(text.data(), text.size(), rapidjson::kNumberType); }
};

template <class Out>
void writeRecord(Out& out, const RecordType& type, const void* record, bool withSecrets) {
  out.StartObject();
  for (const Field& field : type.fields) {
    // The name is left out too, not only the value. The flag is handed down, so secrets of nested
    // records are hidden as well.
    if (field.isSecret && !withSecrets) continue;
    out.Key(field.name.data(), static_cast<rapidjson::SizeType>(field.name.size()));
    field.visit(record, ValueWriter<Out>{out, field, withSecrets});
  }
  out.EndObject();
}

// The two writers share no virtual functions, so write has to accept either type; that is why the
// callers pass generic lambdas.
template <class Write>
std::string written(JsonStyle style, Write write) {
  rapidjson::StringBuffer buffer;
  if (style == JsonStyle::compact) {
    rapidjson::Writer<rapidjson::StringBuffer> out(buffer);
    write(out, true);
  } else {
    rapidjson::PrettyWriter<rapidjson::StringBuffer> out(buffer);
    out.SetIndent(' ', 2);
    write(out, style != JsonStyle::shown);
  }
  return {buffer.GetString(), buffer.GetSize()};
}

// ---- Reading

// Puts the parser's events into the fields that they name.
class Filler {
 public:
  // Given a field, the lowest entry can take a value at once. Given a type, it only holds the
  // record until StartObject puts the real entry on top. The lowest entry is not popped, so
  // open_.back() is valid throughout.
  Filler(const Input& in, const Field& field, void* record) : in_(in) {
    open_.push_back({.record = record, .field = &field});
  }
  Filler(const Input& in, const RecordType& type, void* record) : in_(in), root_(&type) {
    open_.push_back({.record = record});
  }

  // Outside a list, null resets the field to an empty value. Within one it adds an empty element:
  // [1,null,3] becomes 1, 0, 3 in a list of numbers. For a whole record it is refused.
  bool Null() {
    const Open& top = open_.back();
    if (!top.field) return !root_;
    top.field->visit(top.record, [&]<class T>(T& value) {
      if (!top.inList) value = T();
      if constexpr (std::is_same_v<T, Handles>) {
        if (top.inList) value.add({});
      } else if constexpr (requires { value.emplace_back(); }) {
        if (top.inList) value.emplace_back();
      }
    });
    return true;
  }
  bool Bool(bool value) { return put(value); }
  bool Int(int value) { return put(int64_t{value}); }
  bool Uint(unsigned value) { return put(int64_t{value}); }
  bool Int64(int64_t value) { return put(value); }
  // Numbers above INT64_MAX go on as double, so a floating field takes 9223372036854775808, while
  // an integer field refuses it.
  bool Uint64(uint64_t value) {
    return value <= INT64_MAX ? put(static_cast<int64_t>(value)) : put(static_cast<double>(value));
  }
  // The parser's quick conversion can miss the last digits, so exactNumber gets the text and the
  // parser's position as well. NaN and infinities have no digits to look at.
  bool Double(double value) {
    return put(std::isfinite(value) ? exactNumber({in_.begin_, in_.size_}, in_.Tell(), value) : value);
  }
  // Comes only with kParseNumbersAsStringsFlag, which read does not set.
  bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
  bool String(const char* text, rapidjson::SizeType length, bool) {
    return put(std::string_view(text, length));
  }

  bool StartObject() {
    if (const RecordType* type = std::exchange(root_, nullptr)) {
      open_.push_back({.type = type, .record = open_.back().record});
      return true;
    }
    Open& top = open_.back();
    if (!top.field) return ++skipped_ <= deepest;
    // A list of records needs its array around the object, and a single record must not have one.
    if (top.field->kind != Kind::record || top.field->isList != top.inList || open_.size() > deepest)
      return false;
    const RecordType& type = top.field->record();
    if (!claimMemory(sizeOf(type))) return false;
    Handle& record =
        top.inList ? top.field->in<Handles>(top.record).add({}) : top.field->in<Handle>(top.record);
    // A nested record is made anew, so names missing in its JSON do not keep older values. Only
    // the record that the caller passed in does.
    record = type.make();
    open_.push_back({.type = &type, .record = record.address()});
    return true;
  }
  bool Key(const char* text, rapidjson::SizeType length, bool) {
    // Keys within a skipped value must not touch the entry on top, whose null field marks that
    // value as unwanted.
    if (skipped_) return true;
    Open& top = open_.back();
    const std::string_view name(text, length);
    const std::span<const Field> fields = top.type->fields;
    // Text from writeRecord has its names in table order, so one comparison mostly replaces the
    // search. After a gap, the search finds the field and next continues behind it.
    const bool isNext = top.next < fields.size() && fields[top.next].name == name;  // as we write them
    top.field = isNext ? &fields[top.next] : top.type->field(name);
    if (top.field) top.next = static_cast<size_t>(top.field - fields.data()) + 1;
    return true;
  }
  bool EndObject(rapidjson::SizeType) {
    if (skipped_)
      --skipped_;
    else
      open_.pop_back();
    return true;
  }

  bool StartArray() {
    Open& top = open_.back();
    if (root_) return false;
    if (!top.field) return ++skipped_ <= deepest;
    if (!top.field->isList || top.inList) return false;
    top.inList = true;
    // The list starts empty, so a name that comes twice replaces the earlier rows instead of
    // adding to them.
    top.field->visit(top.record, [](auto& list) { list = {}; });
    return true;
  }
  bool EndArray(rapidjson::SizeType) {
    if (skipped_)
      --skipped_;
    else
      open_.back().inList = false;
    return true;
  }

 private:
  struct Open {
    const RecordType* type = nullptr;
    void* record = nullptr;
    const Field* field = nullptr;  // whose value comes next; null for one that the record does not have
    size_t next = 0;               // the field after the last one
    bool inList = false;
  };

  // Puts a value where it fits: into a field, or at the end of a list. False when it does not fit.
  template <class Given>
  struct Fit {
    const Given& given;
    const bool inList;
    bool& fits;

    template <class T>
    void operator()(T& value) const {
      fits = !inList && assign(value);
    }
    template <class T>
    void operator()(std::vector<T>& list) const {
      fits = inList && assign(list.emplace_back());
    }
    // Rows take objects and nulls only; for a plain value, fits stays false as put has set it.
    void operator()(Handles&) const {}

   private:
    template <class T>
    bool assign(T& value) const {
      if constexpr (std::is_same_v<Given, std::string_view>) {
        if constexpr (std::is_same_v<T, Text>) {
          value.set(isUtf8(given) ? given : repairUtf8(given));
          return true;
        } else if constexpr (std::is_same_v<T, Bytes>) {
          const auto bytes = fromBase64(given);
          if (bytes) value.set(*bytes);
          return bytes.has_value();
        }
      } else if constexpr (std::is_arithmetic_v<T> &&
                           std::is_same_v<T, bool> == std::is_same_v<Given, bool>) {
        // A number with a point or exponent does not fit an integer field, not even 3.0.
        if constexpr (std::is_floating_point_v<Given> && !std::is_floating_point_v<T>) return false;
        value = static_cast<T>(given);
        // Casting back shows an overflow: 3000000000 in an int32_t becomes -1294967296, which
        // differs, so it is refused. Floating fields may round.
        return std::is_floating_point_v<T> || static_cast<Given>(value) == given;
      }
      return false;
    }
  };

  template <class Given>
  bool put(const Given& given) {
    const Open& top = open_.back();
    // Values of unknown names are accepted and dropped, but a bare value in place of the whole
    // record is refused.
    if (!top.field) return !root_;
    bool fits = false;
    top.field->visit(top.record, Fit<Given>{given, top.inList, fits});
    return fits && (!top.inList || claimMemory(sizeof(Text)));
  }

  // The sum only grows while a text is read. Up to 32 MiB of text the limit is 256 MiB; 100 MiB of
  // text may take 800.
  bool claimMemory(size_t bytes) {
    memoryTaken_ += bytes;
    return memoryTaken_ <= mostMemory(in_.size_);
  }

  const Input& in_;
  const RecordType* root_ = nullptr;  // until its object begins
  std::vector<Open> open_;
  size_t skipped_ = 0;  // objects and arrays within a value that no field takes
  size_t memoryTaken_ = 0;
};

template <class Target>
void read(std::string_view text, const Target& target, void* record) {
  // The byte order mark is no JSON. Offsets in error messages count from behind it.
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  Input in(text.data(), text.size());
  Filler filler(in, target, record);
  rapidjson::Reader reader;
  if (const rapidjson::ParseResult result = reader.Parse<rapidjson::kParseNanAndInfFlag>(in, filler); !result)
    throw JsonError(
        "JSON of " + std::string(target.name) + ", byte " + std::to_string(result.Offset()) + ": " +
        (result.Code() == rapidjson::kParseErrorTermination ? "a value does not fit its field, or the memory"
                                                            : rapidjson::GetParseError_En(result.Code())));
}

}  // namespace

std::string toJson(const Field& field, const void* record, JsonStyle style) {
  return written(style, [&]<class Out>(Out& out, bool withSecrets) {
    field.visit(record, ValueWriter<Out>{out, field, withSecrets});
  });
}
std::string toJson(const RecordType& type, const void* record, JsonStyle style) {
  return written(style, [&](auto& out, bool withSecrets) { writeRecord(out, type, record, withSecrets); });
}

void fromJson(std::string_view text, const Field& field, void* record) { read(text, field, record); }
void fromJson(std::string_view text, const RecordType& type, void* record) { read(text, type, record); }

}  // namespace engine
